using System.Collections;
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMAudio;
using R3;

namespace Quillmere.Battle;

/// <summary>
/// Moves one troop's card: along a path, at its foe, when it is hurt, when it dies. How each kind does it is told by its look;
/// what no look can tell derives from this and replaces single steps. Places are in the units of the battle.
/// </summary>
public partial class TroopView : Component
{
    private const float LongestStep = 5, LongestStrike = 5;
    /// <summary>The cosine of 61 degrees: a foe farther aside than this is behind.</summary>
    private const float Aside = .4848f;
    /// <summary>A card stands a little before the middle of its cell, so that the cell is seen behind it.</summary>
    public static readonly Vector3 Foot = new(0, 0, .18f);

    private readonly BattleLooks _looks;
    private readonly Actor _actor;
    private readonly float _pitch = .8f + .4f * Random.Shared.NextSingle();
    private int _busy, _walk;
    private bool opponentTouched;

    public TroopView(Arena arena, Emitters lights, BattleLooks looks, TroopLook look, Piece piece)
    {
        (Arena, Lights, _looks, Look, Piece) = (arena, lights, looks, look, piece);
        (Material, _actor) = (new(piece), new(arena.Board, piece, lights, looks, look, _pitch));
        _actor.Touched += () => opponentTouched = true;
    }

    /// <summary>Its health was seen to change by so much.</summary>
    public event Action<long>? BiomassChanged;

    public Piece Piece { get; }
    public TroopMaterial Material { get; }
    public Vector3 Position { get; private set; }
    /// <summary>False from the moment at which it falls.</summary>
    public bool IsStanding { get; private set; } = true;
    /// <summary>While it walks, strikes, or reels from a blow.</summary>
    public bool IsBusy => _busy > 0;

    /// <summary>The same card in stone, for who turns into it.</summary>
    public Sprite? Stone { private get; init; }

    protected Arena Arena { get; }
    protected Emitters Lights { get; }
    protected TroopLook Look { get; }
    protected double Now => Object.Scene.Host.Loop.Now;
    /// <summary>Grows with each walk and each placing: an older walk ends.</summary>
    protected int Walk { get; private set; }

    public float GetManagedAnimationTime(float timing) => timing / Look.OtherSpeed;

    /// <summary>Puts it there at once; a walk under way ends.</summary>
    public void Place(Vector3 position)
    {
        Walk++;
        Position = position;
        Piece.Jump(MovementGrid.ToBoard(position) + Foot);
    }

    public void TurnTo(Vector3 enemyPosition)
    {
        var way = MovementGrid.ToBoardWay((enemyPosition - Position) with { Y = 0 });
        if (way != default) _actor.Ahead = Vector3.Normalize(way);
    }

    /// <summary>The newest walk ends an older one.</summary>
    public virtual IEnumerator MoveByPath(IEnumerable<Vector3> path, bool shouldFly)
    {
        var walk = _walk = ++Walk;
        using var busy = Busy();
        yield return BeforeRun(shouldFly);
        if (walk != _walk || !IsStanding) yield break;
        if ((shouldFly ? Look.Fly : Look.Run) is { } gait) Play(gait, loops: true);
        var speed = (shouldFly ? Look.FlySpeed : Look.Speed) * Look.RunSpeed;
        foreach (var to in path)
        {
            TurnTo(to);
            for (var began = Now; walk == Walk && Now - began <= LongestStep;)
            {
                var (way, step) = ((to - Position) with { Y = 0 }, speed * Object.Scene.Host.Loop.Delta);
                if (way.Length() <= step) break;
                Step(Position + Vector3.Normalize(way) * step);
                yield return null;
            }
            if (walk != Walk) break;
            if (to != Position && !shouldFly) PlaySound(Sounds.Step, .5f);
            Step(to);
        }
        // Who was only placed somewhere else on the way still has to stop and to land.
        if (walk != _walk || !IsStanding) yield break;
        _actor.End();
        yield return AfterRun(shouldFly);
    }

    /// <summary>Ends at the moment at which the blow is felt.</summary>
    public IEnumerator Attack(Vector3 enemyPosition, bool ranged, bool criticalHit)
    {
        using var busy = Busy();
        if (criticalHit) yield return Luck();
        var deed = ranged ? Look.Shot : IsBehind(enemyPosition) ? Look.Behind ?? Look.Attack : Look.Attack;
        TurnTo(enemyPosition);
        if (deed == Look.Behind) _actor.Ahead = -_actor.Ahead; // its back to the foe, also from now on
        _actor.ToFoe = MovementGrid.ToBoardWay(enemyPosition - Position);
        opponentTouched = false;
        Play(deed);
        // A clip without a blow must not hold up the battle.
        for (var began = Now; !opponentTouched && Now - began < LongestStrike;) yield return null;
        opponentTouched = false;
        if (deed.Missile != null) yield return new ProjectileFx(Arena, Lights, _looks.Missile(deed.Missile)).Fire(Hand, enemyPosition, Object.Scene.Host.Loop);
        if (deed.Strike != null) Lights.Play(deed.Strike, MovementGrid.ToBoard(enemyPosition) + Foot + Arena.Board.Camera.Up * (Piece.Size / 2));
    }

    /// <summary>What is left to see of a change of health.</summary>
    /// <param name="damage">Below 0 for a loss.</param>
    public void ShowNumber(long damage, long biomassLeft)
    {
        if (!IsActive || !IsStanding) return;
        BiomassChanged?.Invoke(damage);
        if (damage < 0) Run(biomassLeft > 0 ? Hit() : Die());
    }

    /// <summary>It was dead before anybody looked.</summary>
    public void SetDead()
    {
        IsStanding = false;
        Piece.IsVisible = false;
        Object.SetActive(false);
    }

    protected void Play(Deed deed, bool loops = false) => _actor.Play(deed, Now, Look.OtherSpeed, loops);
    protected void PlaySound(string sound, float volume = 1) => Emitters.Sound(sound, Piece.Shown, volume, _pitch);
    protected float SecondsOf(Deed? deed) => deed?.Clip == null ? 0 : GetManagedAnimationTime(_looks.Clip(deed.Clip).Seconds);

    protected IDisposable Busy()
    {
        _busy++;
        return Disposable.Create(() => _busy--);
    }

    protected override void OnStart() => Run(Idle());

    protected override void OnFrame(float delta) => _actor.Advance(Now);
    protected override void OnDestroy() => Piece.Remove();

    /// <summary>Below what it shoots with, also in a leap.</summary>
    private Vector3 Hand => MovementGrid.FromBoard(Piece.Place - Foot + Piece.Pose.Shift + new Vector3(0, Piece.Height, 0));

    private bool IsBehind(Vector3 enemyPosition) =>
        MovementGrid.ToBoardWay((enemyPosition - Position) with { Y = 0 }) is var way && Vector3.Dot(way, _actor.Ahead) < Aside * way.Length();

    private void Step(Vector3 position)
    {
        Position = position;
        Piece.Place = MovementGrid.ToBoard(position) + Foot;
    }
}
