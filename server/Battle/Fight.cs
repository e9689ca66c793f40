using Practice.Catalogues;

namespace Practice.Battle;

/// <summary>
/// The course of one battle. Troops take turns by initiative; each shoots, or walks to the nearest enemy and strikes.
/// Every change is told twice, as clients expect it: for their state at once, for their eyes within the deed.
/// </summary>
internal sealed class Fight(Side[] sides, int[] obstacles, Action<string, object> tell)
{
    private const int MostTurns = 200;

    private readonly List<Fighter> _queue = [.. sides.SelectMany(s => s.Fighters).OrderByDescending(f => f.Unit.Initiative)];

    public int Turn { get; private set; }

    public IEnumerable<string> Queue => _queue.Select(f => f.Id);

    public Fighter Active => _queue[0];

    public bool IsOver => Array.Exists(sides, s => s.IsBeaten) || Turn >= MostTurns;

    public void Act()
    {
        var fighter = Active;
        var target = Enemies(fighter).MinBy(e => Field.Distance(fighter.Cell, e.Cell))!;
        if (CanShoot(fighter, target)) Strike(fighter, target, true);
        else
        {
            Approach(fighter, target);
            if (Field.Distance(fighter.Cell, target.Cell) == 1) Strike(fighter, target, false);
        }
        PassTurn(fighter);
    }

    private IEnumerable<Fighter> Enemies(Fighter fighter) => sides.First(s => s != fighter.Side).Fighters.Where(f => f.Biomass > 0);

    private static bool CanShoot(Fighter fighter, Fighter target) =>
        fighter.Unit.Far is { } far && fighter.ShotsFired < far.FarCount && Field.Distance(fighter.Cell, target.Cell) is > 1 and var distance && distance <= far.Radius;

    private void Approach(Fighter fighter, Fighter target)
    {
        var taken = sides.SelectMany(s => s.Fighters).Where(f => f.Biomass > 0 && f != fighter).Select(f => f.Cell).Concat(obstacles).ToHashSet();
        var reached = new HashSet<int> { fighter.Cell };
        var edge = new List<int>(reached);
        for (var step = 0; step < fighter.Unit.Speed; step++)
            edge = [.. edge.SelectMany(Field.Around).Where(c => !taken.Contains(c) && reached.Add(c))];
        var cell = reached.MinBy(c => Field.Distance(c, target.Cell));
        if (cell == fighter.Cell) return;
        fighter.Cell = cell;
        tell("Battle.TroopCellIndexUpdated", new { troopId = fighter.Id, value = cell });
        tell("Battle.TroopMoved", new { participantId = fighter.Side.Reference, troopId = fighter.Id, cellIndex = cell });
    }

    private void Strike(Fighter fighter, Fighter target, bool isFar)
    {
        var (physic, magic) = (Damage(fighter, fighter.Unit.Physic), Damage(fighter, fighter.Unit.Magic));
        if (isFar)
        {
            fighter.ShotsFired++;
            tell("Battle.TroopFarAttackCountUpdated", new { troopId = fighter.Id, value = fighter.ShotsFired });
        }
        var before = target.Biomass;
        target.Biomass = Math.Max(0, before - physic - magic);
        var wound = new Dictionary<string, object>
        {
            ["$type"] = "Battle.TroopBiomassUpdated",
            ["troopId"] = target.Id,
            ["value"] = target.Biomass,
            ["info"] = new Dictionary<string, object>
            {
                ["$type"] = "Battle.DamageInfo",
                ["critFactor"] = 1,
                ["physical"] = physic,
                // The wire has it spelled so.
                ["phisycalBlock"] = 0,
                ["magical"] = magic,
                ["magicalBlock"] = 0,
                ["total"] = physic + magic,
                ["troopDefense"] = 1,
                ["troopBiomass"] = before,
            },
        };
        tell("Battle.TroopBiomassUpdated", wound.Where(f => f.Key != "$type").ToDictionary());
        if (target.Biomass == 0)
        {
            tell("Battle.TroopDestroyed", new { troopId = target.Id });
            _queue.Remove(target);
        }
        tell("Battle.Attacked", new { participantId = fighter.Side.Reference, agressor = fighter.Id, targetCellIndex = target.Cell, isFarAttack = isFar, actions = new[] { wound } });
    }

    private static long Damage(Fighter fighter, double[]? range)
    {
        if (range == null) return 0;
        var (least, most) = Units.Damage(range, fighter.Level);
        return (long)Math.Round(fighter.Count * (least + Random.Shared.NextDouble() * (most - least)));
    }

    private void PassTurn(Fighter fighter)
    {
        Turn++;
        _queue.Remove(fighter);
        _queue.Add(fighter);
        if (!IsOver) TellTurn();
    }

    private void TellTurn()
    {
        tell("Battle.TurnSwitchCountUpdated", new { value = Turn });
        tell("Battle.QueueUpdated", new { value = Queue });
        tell("Battle.TurnSwitched", new { damageFactor = 1, turnSwitchCount = Turn });
        tell("Battle.ActiveTroopUpdated", new { participantId = Active.Side.Reference, troopId = Active.Id });
    }
}
