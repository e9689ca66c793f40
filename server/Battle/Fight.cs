using Practice.Saves;

namespace Practice.Battle;

/// <summary>The order of a battle: in each round every troop has one turn, the quickest first.</summary>
internal sealed class Fight
{
    private const int MostRounds = 30, PatientRounds = 4;

    private readonly long _turnTime;
    private List<Fighter> _waiting;

    /// <param name="turnTime">Seconds, as players are told.</param>
    public Fight(Side[] sides, Arena arena, double turnTime, Action<string, object> tell)
    {
        _turnTime = (long)(turnTime * 1000);
        Field = new(sides, arena, tell);
        Deeds = new(Field, () => DamageFactor);
        Casting = new(Field);
        // A lesson covers the field at first: nobody strikes before its reader has begun.
        _waiting = [.. NextRound().OrderByDescending(f => f.Side.Leader is Hero { IsTutorial: true })];
    }

    public Field Field { get; }

    public Deeds Deeds { get; }

    public Casting Casting { get; }

    /// <summary>How many rounds are over.</summary>
    public int Round { get; private set; }

    /// <summary>When the turn is taken from whoever has it, by the clock.</summary>
    public long TurnEnd { get; private set; }

    public Fighter Active => _waiting[0];

    public bool IsOver => Array.Exists(Field.Sides, s => s.IsBeaten) || Round >= MostRounds;

    /// <summary>Blows grow heavier when a battle will not end.</summary>
    public double DamageFactor => 1 + .2 * Math.Max(0, Round - PatientRounds);

    /// <summary>Who is next, this round and then in the following one.</summary>
    public IEnumerable<string> Queue => _waiting.Where(f => f.IsAlive).Concat(NextRound().Except(_waiting)).Select(f => f.Id);

    public long TimeLeft => Math.Clamp(TurnEnd - Clock.Now, 0, _turnTime);

    /// <summary>Whose turn it is. Clients read the rest of what they know when the last of these comes.</summary>
    public IEnumerable<(string Type, object Fields)> Turn =>
    [
        ("Battle.QueueUpdated", new { value = Queue }),
        ("Battle.TimeoutUpdated", new { participantId = Active.Side.Reference, timeout = TimeLeft }),
        ("Battle.ActiveTroopUpdated", new { participantId = Active.Side.Reference, troopId = Active.Id }),
    ];

    /// <param name="delay">Seconds until players can do anything.</param>
    public void StartClock(double delay = 0) => TurnEnd = Clock.Now + _turnTime + (long)(delay * 1000);

    /// <returns>How many seconds there is something to see before the next troop can act.</returns>
    public double HandOver()
    {
        var seconds = 0.0;
        _waiting.RemoveAt(0);
        _waiting.RemoveAll(f => !f.IsAlive);
        if (_waiting.Count == 0) seconds = EndRound();
        if (IsOver) return seconds;
        if (Active.IsDefensive) Deeds.SetStance(Active, false);
        StartClock();
        foreach (var (type, fields) in Turn) Field.Tell(type, fields);
        return seconds;
    }

    private List<Fighter> NextRound() => [.. Field.Living.OrderByDescending(f => f.Unit.Initiative)];

    private double EndRound()
    {
        var seconds = Casting.Wear();
        Round++;
        Field.Tell("Battle.TurnSwitchCountUpdated", new { value = Round });
        foreach (var fighter in Field.Living)
        {
            if (fighter.Attacks > 0) Field.Tell("Battle.TroopAttackCountUpdated", new { troopId = fighter.Id, value = fighter.Attacks = 0 });
            if (fighter.Moves > 0) Field.Tell("Battle.TroopMoveCountUpdated", new { troopId = fighter.Id, value = fighter.Moves = 0 });
        }
        foreach (var side in Field.Sides.Where(s => s.SpellsCast > 0))
            Field.Tell("Battle.SpellCountUpdated", new { participantId = side.Reference, value = side.SpellsCast = 0 });
        Field.Tell("Battle.TurnSwitched", new { damageFactor = DamageFactor, turnSwitchCount = Round });
        _waiting = NextRound();
        return seconds;
    }
}
