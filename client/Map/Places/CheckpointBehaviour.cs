/*
 * Keeps the id of the milestone where the hero last checked in and draws a fire on the matching
 * one. A server message sets Checkpoints.Last and raises Changed, upon which each living
 * CheckpointBehaviour compares that id with its own. So the old fire goes out on the same event
 * that lights the new one. Drawing only reads the state left by that comparison.
 */
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMNet;

namespace StrategicalMap;

/// <summary>The milestone where the hero checked in last, in whatever land. It lives with the played hero.</summary>
public sealed class Checkpoints
{
    public Checkpoints(IReflectionNetManager reflection) => reflection.AddPersistentHandler("Reflection.CheckedIn", message =>
    {
        // A missing id or a repeated one stops here, so Changed means that Last really differs.
        if (message.Text("checkpointId") is not { Length: > 0 } id || id == Last) return;
        Last = id;
        Changed?.Invoke();
    });

    public event Action? Changed;
    public string Last { get; private set; } = "";
}

/// <summary>A milestone burns where a beaten hero will wake up.</summary>
public sealed class CheckpointBehaviour(Board board, string id) : Component
{
    private const float Height = .84f, SparkTime = 1.6f;
    private const int Sparks = 18;

    private readonly Sprite _glow = board.Atlas.Glow();
    private Checkpoints _checkpoints = null!;
    private Vector3 _foot;
    private float _size;
    /// <summary>
    /// Minus infinity makes the age of the fire infinite, so a milestone already burning when it is
    /// created throws no sparks.
    /// </summary>
    private double _litAt = double.NegativeInfinity;

    public bool IsOn { get; private set; }

    protected override void OnCreate()
    {
        // The PlacePiece must already be on this object. Place and size are taken once, so the
        // fire would not follow a piece moved later.
        var piece = Object.Get<PlacePiece>()!.Piece;
        (_foot, _size, IsOn) = (piece.Place, piece.Size, _checkpoints.Last == id);
        While(() => _checkpoints.Changed += Turn, () => _checkpoints.Changed -= Turn);
        While(() => board.Drawing += Draw, () => board.Drawing -= Draw);
    }

    private void Initialize(Checkpoints checkpoints) => _checkpoints = checkpoints;

    private void Turn()
    {
        var isOn = _checkpoints.Last == id;
        if (isOn && !IsOn) _litAt = Object.Scene.Host.Loop.Now;
        IsOn = isOn;
        // Keeps frames coming just as long as the sparks fly.
        Object.Scene.Host.Loop.Redraw.For(SparkTime);
        board.Change();
    }

    private void Draw(BoardBatch batch, float time)
    {
        if (!IsOn || !board.Camera.Sees(_foot, 3)) return;
        var fire = _foot + board.Camera.Up * (Height * _size * 1.3f);
        // Swings between .7 and 1, so the strengths derived from it never pass 1.
        var flicker = .85f + .1f * MathF.Sin(time * 9) + .05f * MathF.Sin(time * 23);
        batch.Lay(_glow, _foot, 3.4f, Tone.Light(0xFFB050, .5f * flicker));
        batch.Stand(_glow, fire, 1.5f * flicker, Tone.Light(0xFF9A30, .75f), nearer: .4f);
        batch.Stand(_glow, fire, .55f, Tone.Light(0xFFF0B0, flicker), nearer: .5f);
        // Runs from 0 to 1 in 1.6 seconds: after .8 seconds it is .5 and the sparks are half
        // faded. Their common lift, age * (1.2 - age), peaks at .6 and then sinks.
        var age = (float)(Object.Scene.Host.Loop.Now - _litAt) / SparkTime;
        if (age >= 1) return;
        for (var i = 0; i < Sparks; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sparks + Noise.Hash(i, 4));
            var way = board.Camera.Right * cos * age * (.6f + Noise.Hash(i, 1)) + board.Camera.Up * (sin * .5f * age + age * (1.2f - age));
            batch.Stand(_glow, fire + way, .16f, Tone.Light(0xFFD070, 1 - age), nearer: .6f);
        }
    }
}
