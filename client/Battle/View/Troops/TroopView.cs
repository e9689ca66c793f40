using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMAudio;
using R3;

namespace Quillmere.Battle;

/// <summary>
/// Moves one troop's card: along a path, at its foe, when it is hurt, when it dies. Kinds that do it in their own way derive
/// from this and replace single steps. Places are in the units of the battle.
/// </summary>
public partial class TroopView : Component
{
    private const float LongestStep = 5, LongestStrike = 5;
    /// <summary>A card stands a little before the middle of its cell, so that the cell is seen behind it.</summary>
    public static readonly Vector3 Foot = new(0, 0, .18f);

    private readonly BattleLooks _looks;
    private readonly ClipPlayer _clips;
    private readonly float _pitch = .8f + .4f * Random.Shared.NextSingle();
    private int _busy, _walk;
    private bool opponentTouched;

    public TroopView(Arena arena, Emitters lights, BattleLooks looks, TroopLook look, Piece piece)
    {
        (Arena, Lights, _looks, Look, Piece) = (arena, lights, looks, look, piece);
        (Material, _clips) = (new(piece), new(arena.Board, piece));
        _clips.Touched += SwordNearTheOpponent;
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

    protected Arena Arena { get; }
    protected Emitters Lights { get; }
    protected TroopLook Look { get; }
    protected double Now => Object.Scene.Host.Loop.Now;

    public float GetManagedAnimationTime(float timing) => timing / Look.OtherSpeed;

    /// <summary>Puts it there at once; a walk under way ends.</summary>
    public void Place(Vector3 position)
    {
        _walk++;
        Position = position;
        Piece.Jump(MovementGrid.ToBoard(position) + Foot);
    }

    public virtual void TurnTo(Vector3 enemyPosition)
    {
        var way = MovementGrid.ToBoardWay((enemyPosition - Position) with { Y = 0 });
        if (way != default) _clips.Ahead = Vector3.Normalize(way);
    }

    /// <summary>The newest walk ends an older one.</summary>
    public virtual IEnumerator MoveByPath(IEnumerable<Vector3> path, bool shouldFly)
    {
        var walk = ++_walk;
        using var busy = Busy();
        yield return BeforeRun(shouldFly);
        foreach (var to in path)
        {
            TurnTo(to);
            for (var began = Now; walk == _walk && Now - began <= LongestStep;)
            {
                var (way, step) = ((to - Position) with { Y = 0 }, Look.Speed * Look.RunSpeed * Object.Scene.Host.Loop.Delta);
                if (way.Length() <= step) break;
                Step(Position + Vector3.Normalize(way) * step);
                yield return null;
            }
            if (walk != _walk) yield break;
            if (to != Position) PlaySound(Sounds.Step, .5f);
            Step(to);
        }
        yield return AfterRun(shouldFly);
    }

    /// <summary>Ends at the moment at which the blow is felt.</summary>
    public IEnumerator Attack(Vector3 enemyPosition, bool ranged, bool criticalHit)
    {
        using var busy = Busy();
        if (criticalHit) yield return Luck();
        TurnTo(enemyPosition);
        opponentTouched = false;
        var clip = ranged ? Look.Shot : Look.Attack;
        Play(clip);
        Run(Sound(ranged ? Sounds.Bow : Sounds.Sword, _looks.Clip(clip)));
        yield return AttackAnimation(enemyPosition, ranged);
        Lights.Play(Look.Strike, MovementGrid.ToBoard(enemyPosition) + Foot + Arena.Board.Camera.Up * (Piece.Size / 2));
    }

    /// <summary>What is left to see of a change of health.</summary>
    /// <param name="damage">Below 0 for a loss.</param>
    public void ShowNumber(long damage, long biomassLeft)
    {
        if (!IsActive || !IsStanding) return;
        BiomassChanged?.Invoke(damage);
        if (damage < 0) Run(biomassLeft > 0 ? Hit() : Die());
    }

    /// <summary>The blow has reached its foe.</summary>
    public void SwordNearTheOpponent() => opponentTouched = true;

    /// <summary>It was dead before anybody looked.</summary>
    public void SetDead()
    {
        IsStanding = false;
        Piece.IsVisible = false;
        Object.SetActive(false);
    }

    protected virtual IEnumerator BeforeRun(bool shouldFly) { yield return null; }
    protected virtual IEnumerator AfterRun(bool shouldFly) { yield return null; }
    protected virtual void PreAttackFx() { }
    protected virtual void AtackFX() { }
    protected virtual void HitFX() { }
    protected virtual void DeathFX() { }

    /// <summary>Ends when the blow lands, or what was shot arrives.</summary>
    protected virtual IEnumerator AttackAnimation(Vector3 enemyPosition, bool ranged)
    {
        PreAttackFx();
        // A clip without a blow must not hold up the battle.
        for (var began = Now; !opponentTouched && Now - began < LongestStrike;) yield return null;
        AtackFX();
        opponentTouched = false;
        if (ranged) yield return new ProjectileFx(Arena, Lights, _looks.Missile(Look.Missile)).Fire(Position, enemyPosition, Object.Scene.Host.Loop);
    }

    protected void Play(string clip) => _clips.Play(_looks.Clip(clip), Now, Look.OtherSpeed);
    protected void PlaySound(string sound, float volume = 1) => Sounds.Play(sound, volume, _pitch, Math.Clamp((Piece.Shown.X - 5) / 8, -1, 1));

    protected IDisposable Busy()
    {
        _busy++;
        return Disposable.Create(() => _busy--);
    }

    protected override void OnStart() => Run(Idle());

    protected override void OnFrame(float delta) => _clips.Advance(Now);
    protected override void OnDestroy() => Piece.Remove();

    private void Step(Vector3 position)
    {
        Position = position;
        Piece.Place = MovementGrid.ToBoard(position) + Foot;
    }
}
