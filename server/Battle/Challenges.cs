using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Who may attack whom on the map, and which bots need no asking.</summary>
internal sealed class Challenges(MapNode map, Crowd crowd, Battles battles, Walking walking, Arrival arrival, Ledger ledger) : IFeature
{
    private const int Reach = 2;

    public void Open(Entrance entrance)
    {
        map.On("Reflection.Challenge", (line, message) => Challenge(line, message.Text("opponentId")));
        walking.Stepped += Tempt;
        // The invitation may have been lost with the line, and the hero would stand there until the battle is called off.
        arrival.Updated += hero => battles.Repeat(hero);
    }

    private void Challenge(Line line, string id)
    {
        var hero = line.Hero;
        // Somebody has attacked the hero in the same moment. A refusal would look as if that battle was off.
        if (battles.Repeat(hero)) return;
        var target = crowd.Find(hero.LocationId, id);
        var refusal = target == null || target == hero ? "gone"
            : target.StepsTo(hero.X, hero.Y) > Reach ? "far"
            : !battles.IsFree(target) || battles.Of(hero) != null || hero.CityId != "" ? "busy"
            : target is Hero { ShieldDuration: > 0 } ? "shield"
            : null;
        if (refusal != null)
        {
            line.Send("Reflection.AttackIsCancelled", new { reason = refusal });
            return;
        }
        if (target is Hero && hero.ShieldDuration > 0)
        {
            // Whoever attacks a hero gives up protection from heroes.
            ledger.Shield(hero, 0);
        }
        battles.Begin(hero, target!);
    }

    private void Tempt(Hero hero)
    {
        if (crowd.IsScripted(hero) || !battles.IsFree(hero)) return;
        var bot = crowd.Bots(hero.LocationId).FirstOrDefault(b =>
            b is { IsAsleep: false, Status: IFigure.AtEase }
            && ((IFigure)b).StepsTo(hero.X, hero.Y) <= b.AttackRadius
            && Random.Shared.Next(100) < b.Aggressiveness);
        if (bot != null) battles.Begin(bot, hero, true);
    }
}
