using Engine.Scenes;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// Shows a board. While the camera rests its picture is kept, and painted anew only where something has changed. With
/// graphics hardware a board at rest lives on: lights glimmer and figures stir. Where the processor has to draw it all, they
/// do so for a moment now and then, and figures that walk by are shown half as often.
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
    private (int Camera, int Ground) _edition;
    private bool _isKept, _isTidy, _moved;

    public int DrawOrder { get; init; }
    public bool Covers => _isKept && board.Land.Area == null;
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
        _moved |= board.Advance(delta);
        var pause = _moved && _isSoftware == false ? 0 : 1.0 / IdleFrames;
        if ((_moved || IsLively) && Now - _drawn > pause) Change();
    }

    public void Draw(GraphicsDevice device)
    {
        _isSoftware ??= SoftwareDrivers.Any(name => device.Adapter.Description?.Contains(name, StringComparison.OrdinalIgnoreCase) == true);
        if (_picture == null || _picture.Bounds.Size != device.Viewport.Bounds.Size)
        {
            _picture?.Dispose();
            _picture = KeptPicture.Make(device);
            _changed = true;
        }
        // Whatever is painted for another reason shows them where they are: their names do too.
        if ((_changed || _moved) && !Gather(device))
        {
            board.Draw(device, device.Viewport.Bounds);
            if (_isTidy) return;
            _isTidy = true;
            Memory.Trim(); // painting has left much behind
            return;
        }
        Keep(device);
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

    /// <summary>Brings the board up to date. False when so much of it moves that to keep its picture would only take time.</summary>
    private bool Gather(GraphicsDevice device)
    {
        _changed = _moved = false;
        // Land that is not everywhere would have to be wiped off first.
        var moves = IsLively || board.Camera.Edition != _edition.Camera || board.Land.Area != null;
        // Lights stand still while not all is painted, so that they neither leap nor show a seam.
        if (moves) _time += (float)Math.Min(Now - _drawn, LongestFrame);
        _drawn = Now;
        board.Gather(device, _time, (float)Math.Clamp((Now - _stirred) / StirTime, 0, 1) % 1);
        moves |= _edition != board.Edition;
        _edition = board.Edition;
        _isKept &= !moves;
        return !moves;
    }

    private void Keep(GraphicsDevice device)
    {
        var changes = _isKept ? board.Compare() : [device.Viewport.Bounds];
        if (changes.Count == 0) return;
        device.SetRenderTarget(_picture);
        if (!_isKept) device.Clear(Color.Transparent);
        for (var i = 0; i < changes.Count; i++) board.Draw(device, changes[i]);
        device.SetRenderTarget(null);
        board.Remember();
        _isKept = true;
    }

    private void Change()
    {
        _changed = true;
        Object.Scene.Host.Loop.Redraw.Request();
    }

    /// <summary>Lights glimmer and figures stir.</summary>
    private bool IsLively => _isSoftware == false || Now - _stirred < StirTime;
    private double Now => Object.Scene.Host.Loop.Now;
}
