/*
 * Lets a bot sell its troops to a hero for half their price. The "offer" command picks the bot,
 * remembers it in _offers and tells the client; the client's answer removes it again. Accept
 * checks everything anew, because bot and army may have changed in between, and then moves gold,
 * troops and the bot's status.
 */
using Practice.Catalogues;
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Now and then a bot would rather be hired than beaten.</summary>
internal sealed class Diplomacy(MapNode map, Crowd crowd, Commands commands, Ledger ledger, Army army, Units units) : IFeature
{
    private readonly Dictionary<Hero, Bot> _offers = [];

    public void Open(Entrance entrance)
    {
        commands.Add("offer", "", o => Offer(o.Hero));
        map.On("Reflection.AcceptBotArmy", (line, message) => Accept(line, message.Text("botId")));
        map.On("Reflection.RefuseBotArmy", (line, _) => _offers.Remove(line.Hero));
    }

    private void Offer(Hero hero)
    {
        // The nearest bot that is awake and at ease; MinBy gives null when there is none.
        var bot = crowd.Bots(hero.LocationId).Where(b => b is { IsAsleep: false, Status: IFigure.AtEase }).MinBy(b => ((IFigure)b).StepsTo(hero.X, hero.Y))
            ?? throw new Refusal("practice.command", "There is no bot here.");
        if (!HasPlace(hero, bot)) throw new Refusal("practice.command", $"The army of {hero.Name} has no room for {bot.Troops.Count} more troops.");
        _offers[hero] = bot;
        map.Send(hero, "Reflection.Diplomacy", new
        {
            botId = bot.Id,
            army = bot.Troops.Select(t => new { t.UnitId, t.Count, level = 1 }),
            price = new[] { new { resourceId = "gold", count = Price(bot) } },
        });
    }

    private void Accept(Line line, string id)
    {
        // Remove runs first in the check below, so an answer uses up the offer even if it names
        // another bot.
        var hero = line.Hero;
        // The army may have filled up since the offer: nobody pays for troops that cannot come.
        if (!_offers.Remove(hero, out var bot) || bot.Id != id || bot.Status != IFigure.AtEase || !HasPlace(hero, bot)) return;
        // Payment goes first: if Take throws, the troops and the bot stay as they were.
        ledger.Take(hero, "gold", Price(bot), "diplomacy");
        // Zip stops at the shorter side; HasPlace has made sure that there is a slot for each
        // troop.
        ledger.ChangeTroops(hero, [.. bot.Troops.Zip(army.FreeSlots(hero), (troop, slot) => troop with { SlotId = slot })]);
        crowd.SetStatus(bot, IFigure.Beaten);
    }

    private bool HasPlace(Hero hero, Bot bot) => army.FreeSlots(hero).Count() >= bot.Troops.Count;

    /// <summary>
    /// Halved after summing and rounded down: 3 units at 5 gold make 15, so the price is 7.
    /// </summary>
    private int Price(Bot bot) => bot.Troops.Sum(t => t.Count * units.Get(t.UnitId).Price) / 2;
}
