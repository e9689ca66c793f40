using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Brings opponents together, lets them accept or refuse, and runs their fight.</summary>
internal sealed class Battles(
    BattleNode node, MapNode map, Crowd crowd, Muster muster, Aftermath aftermath, Referee referee, Locations locations, Pulse pulse, PracticeOptions options) : IFeature
{
    private const int Patience = 40;

    /// <summary>Who still reads how battles are fought has so many times longer for each turn.</summary>
    private const int Leisure = 3;

    /// <summary>How long it is remembered that a battle is over, for those who come too late.</summary>
    private const int Memory = 60;

    private readonly List<Encounter> _all = [];

    public void Open(Entrance entrance)
    {
        entrance.Open("GET", "/lookup/battle", call => Get(call) is not null ? new { nodeId = "battle-1" } : null);
        entrance.Socket("/ws/battle", (call, line) =>
        {
            line.About = call.Query("battleId");
            return node.Serve(line);
        }, call =>
        {
            var battle = Get(call);
            if (battle.SideOf(call.Hero) == null || battle.Sign != call.Query("sign"))
                throw new Refusal("battle.stranger", "The hero was not asked to this battle.", 403);
        });
        node.Opened += Rejoin;
        node.Closed += line =>
        {
            // Whoever waits for a duel waits on this line.
            if (Of(line.Hero) is { IsDuel: true } duel && node.Of(line.Hero) == null) Cancel(duel);
        };
        node.On("Battle.Accept", (line, _) => Accept(line.Hero));
        node.On("Battle.Cancel", (line, _) => Cancel(Of(line.Hero)));
        // Both may stand when time is up, and neither after a last poisoned round.
        referee.Ended += battle => Finish(battle, Array.FindAll(battle.Sides, s => !s.IsBeaten) is [var winner] ? winner : null);
    }

    public Encounter? Of(IFigure figure) => _all.Find(e => !e.IsOver && Array.Exists(e.Sides, s => s.Leader == figure));

    public bool IsFree(IFigure figure) => figure.Status == IFigure.AtEase && Of(figure) == null;

    /// <param name="indisputable">The one attacked cannot refuse.</param>
    public void Begin(IFigure aggressor, IFigure defender, bool indisputable = false)
    {
        if (defender is Bot { IsAsleep: true } sleeper) crowd.Wake(sleeper);
        var battle = Arrange(aggressor, defender, isIndisputable: indisputable);
        foreach (var side in battle.Sides)
        {
            crowd.SetStatus(side.Leader, IFigure.Fighting);
            if (side.Leader is Hero hero) map.Send(hero, "Reflection.HeroIsAttacked", battle.Invitation());
        }
    }

    /// <summary>Invites a hero once more to the battle that waits for it, if there is one.</summary>
    public bool Repeat(Hero hero)
    {
        if (Of(hero) is not { Fight: null, IsDuel: false } battle) return false;
        map.Send(hero, "Reflection.HeroIsAttacked", battle.Invitation());
        return true;
    }

    /// <summary>Opens a battle to both, who have some time to come.</summary>
    public Encounter Arrange(IFigure aggressor, IFigure defender, bool isDuel = false, bool isIndisputable = false)
    {
        var battle = new Encounter(muster.Of(aggressor, true), muster.Of(defender, false), locations.Get(aggressor.LocationId).Land, isDuel, isIndisputable);
        foreach (var side in battle.Sides) side.IsSpared = isDuel;
        _all.Add(battle);
        pulse.AfterReal(Patience, () => Cancel(battle));
        return battle;
    }

    public Encounter Get(Call call) => _all.Find(e => e.Id == call.Query("battleId")) ?? throw new Refusal("battle.over", "This battle is over.", 404);

    /// <summary>Somebody who comes back to a running fight sees it as it stands; whoever is too late learns that.</summary>
    private void Rejoin(Line line)
    {
        if (Of(line.Hero) is not { } battle) line.Send("Battle.Cancelled", new { });
        else if (battle.Fight != null) Show(battle, line.Send);
    }

    private void Accept(Hero hero)
    {
        if (Of(hero) is not { Fight: null } battle) return;
        battle.SideOf(hero)!.HasAccepted = true;
        if (!Array.TrueForAll(battle.Sides, s => s.HasAccepted)) return;
        var turnTime = options.TurnTime * (Array.Exists(battle.Sides, s => s.Leader is Hero { IsTutorial: true }) ? Leisure : 1);
        battle.Fight = new Fight(battle.Sides, new(), turnTime, (type, fields) => Tell(battle, type, fields));
        foreach (var side in battle.Sides.Where(_ => battle.IsDuel)) crowd.SetStatus(side.Leader, IFigure.Fighting);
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
        End(battle);
        foreach (var side in battle.Sides) aftermath.Settle(side, battle.Against(side), winner, battle.IsDuel);
    }

    private void End(Encounter battle)
    {
        battle.IsOver = true;
        pulse.AfterReal(Memory, () => _all.Remove(battle));
    }

    /// <summary>Nothing comes of a battle that has not begun.</summary>
    public void Cancel(Encounter? battle)
    {
        if (battle is not { Fight: null, IsOver: false }) return;
        End(battle);
        Tell(battle, "Battle.Cancelled", new { });
        if (battle.IsDuel) return;
        foreach (var side in battle.Sides)
        {
            crowd.SetStatus(side.Leader, IFigure.AtEase);
            if (side.Leader is Hero hero) map.Send(hero, "Reflection.AttackIsCancelled", new { reason = "refused" });
        }
    }

    private void Tell(Encounter battle, string type, object fields)
    {
        foreach (var side in battle.Sides)
            if (side.Leader is Hero hero && node.Of(hero) is { } line && line.About == battle.Id) line.Send(type, fields);
    }
}
