using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// A painted land with what stands on it, under one tilted camera. It can be made and filled on any thread and without a
/// window; <see cref="BoardView"/> shows it.
/// </summary>
public sealed class Board : IDisposable
{
    private static readonly RasterizerState Cut = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    private readonly List<Piece> _pieces = [], _moving = [];
    private readonly GroundSheet _ground;
    private readonly GroundPainter _painter;
    private readonly BoardBatch _batch;
    private readonly Changes _changes = new();

    /// <param name="detail">Pixels painted for each cell of the ground; about as many as a cell has on the screen.</param>
    public Board(Camera camera, Land land, int detail = 64)
    {
        Camera = camera;
        Land = land;
        _ground = new(land, camera, detail, Change);
        _painter = new(_ground);
        _batch = new(Atlas, camera);
        camera.Moved += Change;
        Atlas.Ready += Change;
    }

    /// <summary>Another picture is needed. May be raised on any thread.</summary>
    public event Action? Changed;

    /// <summary>
    /// Asks for what lasts only one picture: marks on the ground, light, sparks. Gets the time in seconds. When what it draws
    /// has become another, call <see cref="Change"/>.
    /// </summary>
    public event Action<BoardBatch, float>? Drawing;

    public Camera Camera { get; }
    public Land Land { get; }
    public Atlas Atlas { get; } = new();
    public IReadOnlyList<Piece> Pieces => _pieces;
    /// <summary>The ground in and around the view is painted as finely as it will be.</summary>
    public bool IsSettled => _ground.IsSettled;
    public bool IsMoving => _moving.Count > 0;

    /// <summary>Paints on all cores what the camera will see first; call it before the board is shown.</summary>
    public async Task Paint(CancellationToken cancelled = default)
    {
        var ground = Task.Run(() => _ground.Prepare(cancelled), cancelled);
        await Atlas.Painted;
        await ground;
    }

    /// <summary>A figure that hops and casts a shadow.</summary>
    public Piece Stand(Sprite sprite, Vector3 place, float size = 1) => Add(new(this, sprite, place, size, true));

    /// <summary>Something that belongs to the land and never moves.</summary>
    public Piece Plant(Sprite sprite, Vector3 place, float size = 1) => Add(new(this, sprite, place, size, false));

    /// <summary>Has the board painted anew.</summary>
    public void Change() => Changed?.Invoke();

    /// <summary>The frontmost figure under a pixel of the window, perhaps only among some.</summary>
    public Piece? FigureAt(Vector2 pixel, Predicate<Piece>? among = null)
    {
        Piece? found = null;
        foreach (var piece in _pieces)
        {
            if (!piece.IsFigure || !piece.IsVisible || !piece.Sprite.IsReady || !AreaOf(piece).Contains(pixel)) continue;
            if ((found == null || !Camera.IsNearer(found.Shown, piece.Shown)) && among?.Invoke(piece) != false) found = piece;
        }
        return found;
    }

    /// <summary>The frontmost among some pieces that is painted at a pixel of the window.</summary>
    public Piece? PieceAt(Vector2 pixel, Predicate<Piece> among)
    {
        Piece? found = null;
        foreach (var piece in _pieces)
            if (among(piece) && IsPainted(piece, pixel) && (found == null || !Camera.IsNearer(found.Shown, piece.Shown))) found = piece;
        return found;
    }

    /// <summary>The pixels of the window on which a piece stands.</summary>
    public Rectangle AreaOf(Piece piece)
    {
        var foot = Camera.ToScreen(piece.Shown);
        var size = piece.Sprite.Size * (Camera.PixelsAt(piece.Shown) * piece.Size);
        return new((foot - size * piece.Sprite.Foot).ToPoint(), size.ToPoint());
    }

    public void Dispose()
    {
        _ground.Dispose();
        _painter.Dispose();
        _batch.Release();
        Atlas.Dispose();
    }

    /// <summary>Lets everything move on; true when the player could see some of it.</summary>
    internal bool Advance(float delta)
    {
        var seen = false;
        for (var i = _moving.Count - 1; i >= 0; i--)
        {
            var piece = _moving[i];
            seen |= IsSeen(piece);
            if (!piece.Advance(delta)) _moving.RemoveAt(i);
            seen |= IsSeen(piece);
        }
        return seen;
    }

    /// <summary>Another one means that all of the picture has changed, not only what stands on the land.</summary>
    internal (int Camera, int Ground) Edition => (Camera.Edition, _ground.Edition);

    /// <summary>Gathers what is to be drawn from now on.</summary>
    /// <param name="stir">How far the figures are in stirring while they wait, 0 to 1.</param>
    internal void Gather(GraphicsDevice device, float time, float stir)
    {
        Camera.Fit(device.Viewport);
        Atlas.Upload(device);
        if (_ground.Update(device)) Change();
        _batch.Begin();
        Drawing?.Invoke(_batch, time);
        foreach (var piece in _pieces)
            if (IsSeen(piece)) piece.Draw(_batch, stir);
        _batch.End();
    }

    /// <summary>Draws what was gathered, as far as it lies within these pixels.</summary>
    internal void Draw(GraphicsDevice device, Rectangle within)
    {
        device.BlendState = Land.Area == null ? BlendState.Opaque : BlendState.AlphaBlend;
        (device.DepthStencilState, device.RasterizerState) = (DepthStencilState.None, Cut);
        device.ScissorRectangle = within;
        _painter.Draw(device, Camera);
        device.BlendState = BlendState.AlphaBlend;
        _batch.Draw(device);
    }

    /// <summary>Where another picture than the last one that was <see cref="Remember">remembered</see> was gathered.</summary>
    internal IReadOnlyList<Rectangle> Compare() => _changes.Find(_batch, Camera);

    internal void Remember() => _changes.Remember(_batch);

    internal void Wake(Piece piece)
    {
        if (!piece.IsAwake) _moving.Add(piece);
        piece.IsAwake = true;
    }

    internal void Remove(Piece piece)
    {
        piece.IsOnBoard = false;
        _pieces.Remove(piece);
        _moving.Remove(piece);
        Change();
    }

    private bool IsPainted(Piece piece, Vector2 pixel)
    {
        var area = AreaOf(piece);
        return piece.IsVisible && piece.Sprite.IsReady && area.Contains(pixel)
            && piece.Sprite.Outline!.Covers((pixel - area.Location.ToVector2()) / area.Size.ToVector2());
    }

    private bool IsSeen(Piece piece) => piece.IsVisible && Camera.Sees(piece.Shown, piece.Size * piece.Sprite.Size.Y);

    private Piece Add(Piece piece)
    {
        _pieces.Add(piece);
        Change();
        return piece;
    }
}
