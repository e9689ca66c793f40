using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Keeps battles going: plays the troops that nobody else plays, and takes turns away from those who let them pass.</summary>
internal sealed class Referee(BattleNode node, Crowd crowd, Pulse pulse, PracticeOptions options) : IService
{
    /// <summary>So long clients show both leaders face to face, while the field behind them is already open.</summary>
    private const double FaceOff = 7;

    /// <summary>Between what one troop did and what the next one of the server does.</summary>
    private const double Pause = .5;

    /// <summary>Clients end a turn themselves when their clock says so. Ending it here at the same time would cost the next troop its turn.</summary>
    private const double Grace = 4;

    public event Action<Encounter>? Ended;

    /// <summary>Whether the server also fights for players.</summary>
    public bool PlaysForAll { get; set; } = options.IsAuto;

    public void Start(Encounter battle)
    {
        battle.Fight!.StartClock(FaceOff);
        Await(battle, FaceOff);
    }

    /// <summary>Goes on from what the active troop has just done.</summary>
    public void Follow(Encounter battle, Deed deed)
    {
        var seconds = deed.Seconds;
        // A spell can fell even the troop that was to act.
        if (!battle.Fight!.IsOver && (deed.EndsTurn || !battle.Fight.Active.IsAlive)) seconds += battle.Fight.HandOver();
        if (battle.Fight.IsOver) Ended?.Invoke(battle);
        else
            Await(battle, seconds);
    }

    private void Await(Encounter battle, double seconds)
    {
        var fight = battle.Fight!;
        var deed = ++battle.Deeds;
        var side = fight.Active.Side;
        side.IsForsaken &= IsAway(side.Leader);
        if (PlaysForAll || side.IsForsaken || IsScripted(side.Leader)) pulse.After(seconds + Pause, () => Act(Tactics.Act));
        else
            pulse.AfterReal((fight.TurnEnd - Clock.Now) / 1000.0 + Grace, () => Act(LetPass));

        void Act(Func<Fight, Deed> act)
        {
            // Somebody may have been quicker.
            if (battle.Deeds == deed && !battle.IsOver) Follow(battle, act(fight));
        }
    }

    /// <summary>Whoever has gone is played for, so that the other side can go on.</summary>
    private Deed LetPass(Fight fight)
    {
        var side = fight.Active.Side;
        side.IsForsaken = IsAway(side.Leader);
        if (side.IsForsaken) return Tactics.Act(fight);
        if (side.Leader is not Hero { IsTutorial: true }) return new(0);
        // It may still be reading how battles are fought.
        fight.StartClock();
        return new(0, false);
    }

    private bool IsScripted(IFigure leader) => leader is not Hero hero || crowd.IsScripted(hero);

    private bool IsAway(IFigure leader) => leader is Hero hero && node.Of(hero) == null;
}
