using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Brings opponents together, lets them accept or refuse, and runs their fight.</summary>
internal sealed class Battles(BattleNode node, MapNode map, Crowd crowd, Skills skills, Units units, Spells spells, Aftermath aftermath, Referee referee, Pulse pulse) : IFeature
{
    private const int Patience = 40;

    private readonly List<Encounter> _all = [];

    public void Open(Entrance entrance)
    {
        entrance.Open("GET", "/lookup/battle", call => Get(call) is not null ? new { nodeId = "battle-1" } : null);
        entrance.Socket("/ws/battle", (_, line) => node.Serve(line), call =>
        {
            var battle = Get(call);
            if (battle.SideOf(call.Hero) == null || battle.Sign != call.Query("sign"))
                throw new Refusal("battle.stranger", "The hero was not asked to this battle.", 403);
        });
        node.Opened += Rejoin;
        node.Closed += line => aftermath.Leave(line.Hero);
        node.On("Battle.Accept", (line, _) => Accept(line.Hero));
        node.On("Battle.Cancel", (line, _) => Cancel(Of(line.Hero)));
        referee.Ended += battle => Finish(battle, Array.Find(battle.Sides, s => s.IsBeaten) is { } beaten ? battle.Against(beaten) : null);
    }

    public Encounter? Of(IFigure figure) => _all.Find(e => Array.Exists(e.Sides, s => s.Leader == figure));

    /// <param name="indisputable">The one attacked cannot refuse.</param>
    public void Begin(IFigure aggressor, IFigure defender, bool indisputable = false)
    {
        if (defender is Bot { IsAsleep: true } sleeper) crowd.Wake(sleeper);
        var battle = new Encounter(MakeSide(aggressor, true), MakeSide(defender, false), "meadow");
        _all.Add(battle);
        foreach (var side in battle.Sides)
        {
            crowd.SetStatus(side.Leader, IFigure.Fighting);
            if (side.Leader is Hero hero) map.Send(hero, "Reflection.HeroIsAttacked", battle.Invitation(indisputable));
        }
        pulse.AfterReal(Patience, () =>
        {
            if (battle.Fight == null) Cancel(battle);
        });
    }

    private Encounter Get(Call call) => _all.Find(e => e.Id == call.Query("battleId")) ?? throw new Refusal("battle.over", "This battle is over.", 404);

    private Side MakeSide(IFigure leader, bool isAggressor)
    {
        // A bot is as strong as a hero of its level who has learned and wears nothing.
        var hero = leader as Hero ?? new Hero { Id = "", Name = "", RaceId = "", ClassId = "", Level = leader.Level };
        var numbers = skills.Of(hero);
        var isScripted = leader is not Hero || crowd.Scripted.Contains(hero);
        var side = new Side(leader, numbers, spells.Of(leader), isAggressor) { HasAccepted = isScripted, Mana = leader is Hero ? hero.Mana : (int)numbers["max-mana"] };
        side.Fighters.AddRange(leader.Troops.Select((troop, i) => new Fighter(
            side, troop, units.Get(troop.UnitId), (int)Math.Clamp(leader is Hero ? numbers.GetValueOrDefault(troop.UnitId) : leader.Level, 1, Units.Levels), Arena.StartCell(isAggressor, i))));
        return side;
    }

    /// <summary>Somebody who comes back to a running fight sees it as it stands.</summary>
    private void Rejoin(Line line)
    {
        if (Of(line.Hero) is { Fight: not null } battle) Show(battle, line.Send);
    }

    private void Accept(Hero hero)
    {
        if (Of(hero) is not { Fight: null } battle) return;
        battle.SideOf(hero)!.HasAccepted = true;
        if (!Array.TrueForAll(battle.Sides, s => s.HasAccepted)) return;
        battle.Fight = new Fight(battle.Sides, new(), (type, fields) => Tell(battle, type, fields));
        referee.Start(battle);
        Show(battle, (type, fields) => Tell(battle, type, fields));
    }

    private static void Show(Encounter battle, Action<string, object> tell)
    {
        tell("Battle.State", battle.Shown);
        foreach (var (type, fields) in battle.Fight!.Turn) tell(type, fields);
    }

    public void Retreat(Hero hero, bool isSafe)
    {
        if (Of(hero) is not { Fight: not null } battle) throw new Refusal("battle.over", "This battle is over.");
        var side = battle.SideOf(hero)!;
        if (isSafe) aftermath.PaySafeRetreat(side);
        side.HasFled = true;
        Finish(battle, battle.Against(side));
    }

    private void Finish(Encounter battle, Side? winner)
    {
        _all.Remove(battle);
        battle.IsOver = true;
        foreach (var side in battle.Sides) aftermath.Settle(side, battle.Against(side), winner);
    }

    private void Cancel(Encounter? battle)
    {
        if (battle is not { Fight: null } || !_all.Remove(battle)) return;
        Tell(battle, "Battle.Cancelled", new { });
        foreach (var side in battle.Sides)
        {
            crowd.SetStatus(side.Leader, IFigure.AtEase);
            if (side.Leader is Hero hero) map.Send(hero, "Reflection.AttackIsCancelled", new { reason = "refused" });
        }
    }

    private void Tell(Encounter battle, string type, object fields)
    {
        foreach (var side in battle.Sides)
            if (side.Leader is Hero hero) node.Send(hero, type, fields);
    }
}
