using Engine.Scenes;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// Shows a board. It is painted anew only when it has changed; when only the interface over it has, the last picture is
/// shown again. With graphics hardware a board at rest lives on: lights glimmer and figures stir. Where the processor has
/// to draw it all, they do so for a moment now and then.
/// </summary>
public sealed class BoardView(Board board) : Component, IDrawn
{
    private const float StirTime = .9f, LongestFrame = .05f, BetweenStirs = 5, BetweenStirsInSoftware = 90;
    private const int IdleFrames = 30;
    private static readonly string[] SoftwareDrivers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Basic Render"];

    private RenderTarget2D? _picture;
    private SpriteBatch? _batch;
    private bool? _isSoftware;
    private double _stirred, _drawn;
    private float _time;
    private volatile bool _changed = true;
    private bool _isKept, _isTidy;

    public int DrawOrder { get; init; }
    public Board Board => board;

    protected internal override void OnCreate()
    {
        _stirred = Now;
        board.Changed += Change;
        Change();
    }

    protected internal override void OnEnable() => Change();

    protected internal override void OnFrame(float delta)
    {
        var rest = _isSoftware == false ? BetweenStirs : BetweenStirsInSoftware;
        if (Now - _stirred > StirTime + rest) _stirred = Now;
        var idles = _isSoftware == false || Now - _stirred < StirTime;
        if (board.Advance(delta) || idles && Now - _drawn > 1.0 / IdleFrames) Change();
    }

    public void Draw(GraphicsDevice device)
    {
        _isSoftware ??= SoftwareDrivers.Any(name => device.Adapter.Description?.Contains(name, StringComparison.OrdinalIgnoreCase) == true);
        if (_picture == null || _picture.Bounds.Size != device.Viewport.Bounds.Size)
        {
            _picture?.Dispose();
            _picture = new(device, device.Viewport.Width, device.Viewport.Height);
            _changed = true;
        }
        if (_changed)
        {
            _changed = _isKept = false;
            // Lights stand still while nothing is painted, so that they never leap.
            _time += (float)Math.Min(Now - _drawn, LongestFrame);
            _drawn = Now;
            Paint(device);
            if (_isTidy) return;
            _isTidy = true;
            Memory.Trim(); // painting has left much behind
            return;
        }
        if (!_isKept)
        {
            device.SetRenderTarget(_picture);
            device.Clear(Color.Transparent);
            Paint(device);
            device.SetRenderTarget(null);
            _isKept = true;
        }
        _batch ??= new(device);
        _batch.Begin(blendState: board.Land.Area == null ? BlendState.Opaque : BlendState.AlphaBlend, samplerState: SamplerState.PointClamp);
        _batch.Draw(_picture, Vector2.Zero, Color.White);
        _batch.End();
    }

    protected internal override void OnDestroy()
    {
        board.Changed -= Change;
        board.Dispose();
        _picture?.Dispose();
        _batch?.Dispose();
    }

    private void Paint(GraphicsDevice device) => board.Draw(device, _time, (float)Math.Clamp((Now - _stirred) / StirTime, 0, 1) % 1);

    private void Change()
    {
        _changed = true;
        Object.Scene.Host.Loop.Redraw.Request();
    }

    private double Now => Object.Scene.Host.Loop.Now;
}
