using Engine.Scenes;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// Shows a board. While something moves every frame is painted; a board at rest is painted only now and then, when its
/// figures stir for a moment.
/// </summary>
public sealed class BoardView(Board board) : Component, IDrawn
{
    private const float StirTime = .9f, RestTime = 5, LongestFrame = .05f;
    private double _stirred;
    private float _time;

    public int DrawOrder { get; init; }
    public Board Board => board;

    protected internal override void OnCreate()
    {
        _stirred = Now;
        board.Changed += Redraw.Request;
        Redraw.Request();
    }

    protected internal override void OnFrame(float delta)
    {
        var moves = board.Advance(delta);
        if (Now - _stirred > StirTime + RestTime) _stirred = Now;
        if (moves || Now - _stirred < StirTime) Redraw.Request();
    }

    public void Draw(GraphicsDevice device)
    {
        // Light and clouds stand still while nothing is painted, so that they never leap.
        _time += Math.Min(Object.Scene.Host.Loop.Delta, LongestFrame);
        board.Draw(device, _time, (float)Math.Clamp((Now - _stirred) / StirTime, 0, 1) % 1);
    }

    protected internal override void OnDestroy()
    {
        board.Changed -= Redraw.Request;
        board.Dispose();
    }

    private Loop.Redraw Redraw => Object.Scene.Host.Loop.Redraw;
    private double Now => Object.Scene.Host.Loop.Now;
}
