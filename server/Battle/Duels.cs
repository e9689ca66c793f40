/*
 * Lets two heroes fight by agreement, without their having to meet on the map. Request arranges
 * the battle and sends both the same id and sign, with which their clients can join it, look at
 * the opponent's profile or call it off. Accepting and fighting are left to Battles.
 */
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>
/// Heroes measure their strength wherever they are. The request goes to both: the challenger's client joins the battle at
/// once and waits there for the other.
/// </summary>
internal sealed class Duels(Battles battles, EventBus bus, Crowd crowd, Skills skills, Store store, Wanderer wanderer, Commands commands) : IFeature
{
    public void Open(Entrance entrance)
    {
        const string other = "/users/{otherUser}/heroes/{otherHero}";
        entrance.Post($"{other}/duel", call => Request(call.Hero, Other(call)));
        entrance.Get($"{other}/duel-profile", call =>
        {
            // Battles.Get refuses an unknown battle first, so Check has one to compare with. The
            // profile is shown only to somebody taking part in that battle.
            Check(battles.Get(call), call, call.Account);
            return Profile(Other(call));
        });
        // The token stands in the address, as it does for sockets.
        entrance.Open("POST", "/battles/cancel", call =>
        {
            var battle = battles.Get(call);
            Check(battle, call, store.ByToken(call.Query("token")));
            // Cancelling does nothing once the fight has begun, so a late request cannot stop it.
            battles.Cancel(battle);
        });
        commands.Add("duel", "", o => Request(wanderer.Hero!, o.Hero));
    }

    /// <summary>
    /// Needs both the battle's sign and an account that owns one of its heroes. An account of null
    /// fails the comparison with true and is refused like a stranger.
    /// </summary>
    private static void Check(Encounter battle, Call call, Account? account)
    {
        if (battle.Sign != call.Query("sign") || account?.Heroes.Exists(h => battle.SideOf(h) != null) != true)
            throw new Refusal("battle.stranger", "The hero was not asked to this battle.", 403);
    }

    private Hero Other(Call call) => store.FindHero(call.Route("otherUser"), call.Route("otherHero"));

    /// <summary>
    /// All checks come before Arrange, which opens the battle and starts the time after which it
    /// lapses. Nobody's status changes here, so both can go on until the duel is accepted.
    /// </summary>
    private void Request(Hero aggressor, Hero defender)
    {
        if (aggressor == defender || !IsHere(aggressor) || !IsHere(defender)) throw new Refusal("duel.gone", "This hero is not here to fight.");
        if (IsBusy(aggressor) || IsBusy(defender)) throw new Refusal("duel.busy", "One of the two is fighting already.");
        var battle = battles.Arrange(aggressor, defender, true);
        var request = new
        {
            aggressorUserId = store.OwnerOf(aggressor).Id,
            aggressorHeroId = aggressor.Id,
            battleId = battle.Id,
            battle.Sign,
            terrainId = battle.Terrain,
        };
        bus.Send(aggressor, "HeroEvents.DuelRequestAdded", request);
        bus.Send(defender, "HeroEvents.DuelRequestAdded", request);
    }

    /// <summary>
    /// Scripted heroes count as present without a line to the event bus; other heroes need one to
    /// receive the request.
    /// </summary>
    private bool IsHere(Hero hero) => crowd.IsScripted(hero) || bus.Of(hero) != null;

    /// <summary>
    /// A battle still waiting to be accepted counts as well, so a hero has no second request open.
    /// </summary>
    private bool IsBusy(Hero hero) => battles.Of(hero) != null;

    /// <summary>
    /// Unit levels come from the same numbers as the skills, looked up by unit id. A unit without
    /// an entry yields 0 and is shown as level 1.
    /// </summary>
    private object Profile(Hero hero)
    {
        var numbers = skills.Of(hero);
        return new
        {
            hero.Name,
            hero.RaceId,
            hero.ClassId,
            strength = numbers["strength"],
            stamina = numbers["stamina"],
            intellect = numbers["intellect"],
            resistance = numbers["resistance"],
            hero.Level,
            maxMana = numbers["max-mana"],
            troops = hero.Troops.OrderBy(t => t.SlotId)
                .Select(t => new { t.UnitId, t.SlotId, t.Count, level = Math.Max(1, numbers.GetValueOrDefault(t.UnitId)) }),
        };
    }
}
