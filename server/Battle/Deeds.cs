/*
 * Carries out a troop's move, attack or defence and says how long clients need to show it. Each
 * deed first asks Steps and Target, which throw a refusal, and only then calls Walk and Strike,
 * which change the fighter and the field and tell the clients. The times of a combined deed are
 * added up.
 */
using Practice.Doors;

namespace Practice.Battle;

/// <summary>Something done in battle.</summary>
/// <param name="Seconds">How long clients take to show it.</param>
/// <param name="EndsTurn">Whether it is another troop's turn then.</param>
internal readonly record struct Deed(double Seconds, bool EndsTurn = true);

/// <summary>What troops can do. The impossible is refused before anything has changed.</summary>
internal sealed class Deeds(Field field, Func<double> damageFactor)
{
    /// <summary>Clients let the longest walk of any troop take so long.</summary>
    private const double LongestWalk = 3;
    /// <summary>
    /// Seconds to show a strike at close quarters, a shot and a change of stance.
    /// </summary>
    private const double Blow = 2.2, Shot = 2.6, Stance = .6;

    public Deed Move(Fighter fighter, int cell) => new(Walk(fighter, cell, Steps(fighter, cell)));

    public Deed Attack(Fighter fighter, int cell) => new(Strike(fighter, Target(fighter, cell, fighter.Cell)));

    /// <summary>
    /// Both checks must precede the walk, or a refused attack would leave the troop moved. The
    /// target is judged from the cell the troop will stand on, not from where it is now.
    /// </summary>
    public Deed MoveAndAttack(Fighter fighter, int moveCell, int attackCell)
    {
        var steps = Steps(fighter, moveCell);
        var target = Target(fighter, attackCell, moveCell);
        return new(Walk(fighter, moveCell, steps) + Strike(fighter, target));
    }

    public Deed Defend(Fighter fighter)
    {
        SetStance(fighter, true);
        return new(Stance);
    }

    /// <summary>
    /// The defence is read after the stance is set, so clients are told the value that holds from
    /// now on.
    /// </summary>
    public void SetStance(Fighter fighter, bool isDefensive)
    {
        fighter.IsDefensive = isDefensive;
        field.Tell("Battle.TroopDefenseFactorUpdated", new { troopId = fighter.Id, value = fighter.Defense });
        field.Tell("Battle.DefensiveStanceUpdated", new { troopId = fighter.Id, isDefensive });
    }

    /// <summary>An enemy at its side keeps a troop from shooting.</summary>
    public bool CanShoot(Fighter fighter, int from) =>
        fighter.Unit.Far is { } far && fighter.ShotsFired < far.FarCount && !field.Enemies(fighter.Side).Any(e => Arena.Distance(from, e.Cell) <= 1);

    private int Steps(Fighter fighter, int cell) =>
        field.Reach(fighter).TryGetValue(cell, out var steps) ? steps : throw new Refusal("battle.cell", "The troop cannot get there.");

    /// <summary>
    /// A neighbouring enemy can be struck by any troop; one farther off needs CanShoot, so
    /// ammunition and enemies beside the firing cell count.
    /// </summary>
    private Fighter Target(Fighter fighter, int cell, int from)
    {
        if (field.At(cell) is not { } target || target.Side == fighter.Side) throw new Refusal("battle.target", "There is no enemy.");
        return Arena.Distance(from, cell) <= 1 || CanShoot(fighter, from) ? target : throw new Refusal("battle.far", "The enemy is out of reach.");
    }

    /// <summary>
    /// The time is the used share of the troop's speed: 2 steps at speed 6 take 3 * 2 / 6 = 1
    /// second.
    /// </summary>
    private double Walk(Fighter fighter, int cell, int steps)
    {
        field.Tell("Battle.TroopMoveCountUpdated", new { troopId = fighter.Id, value = ++fighter.Moves });
        field.Walk(fighter, cell);
        field.Tell("Battle.TroopMoved", new { participantId = fighter.Side.Reference, troopId = fighter.Id, cellIndex = cell });
        return LongestWalk * steps / fighter.Speed;
    }

    /// <summary>
    /// The distance is taken after any walk. Beyond 1 the unit surely has a Far, since Target lets
    /// such an attack through only when CanShoot has found one.
    /// </summary>
    private double Strike(Fighter fighter, Fighter target)
    {
        var distance = Arena.Distance(fighter.Cell, target.Cell);
        var isFar = distance > 1;
        field.Tell("Battle.TroopAttackCountUpdated", new { troopId = fighter.Id, value = ++fighter.Attacks });
        if (isFar) field.Tell("Battle.TroopFarAttackCountUpdated", new { troopId = fighter.Id, value = ++fighter.ShotsFired });
        var wound = Wound.By(fighter, target, damageFactor() * (isFar ? fighter.Unit.Far!.Factor(distance) : 1));
        // The wound comes before the message, because TakeActions collects what Hurt has caused.
        field.Hurt(target, wound);
        field.Tell("Battle.Attacked", new
        {
            participantId = fighter.Side.Reference,
            agressor = fighter.Id,
            targetCellIndex = target.Cell,
            isFarAttack = isFar,
            actions = field.TakeActions(),
        });
        return isFar ? Shot : Blow;
    }
}
