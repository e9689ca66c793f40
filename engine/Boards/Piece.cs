using Microsoft.Xna.Framework;

namespace Engine.Boards;

/// <summary>How a figure holds itself while its place stays the same: aside or above, leaning, taller, turned, in the ground.</summary>
/// <param name="Lean">As a part of its height, to the right.</param>
/// <param name="Stretch">As a part of its height; 0 is as it was painted.</param>
/// <param name="Nearer">Drawn as if it stood so much closer to the viewer.</param>
/// <param name="Tilt">About its middle, clockwise, in radians.</param>
/// <param name="Turn">About its upright axis: half a turn shows it from behind.</param>
/// <param name="Sunk">The part of it that is in the ground.</param>
public readonly record struct Pose(Vector3 Shift, float Lean = 0, float Stretch = 0, float Nearer = 0, float Tilt = 0, float Turn = 0, float Sunk = 0);

/// <summary>
/// Something that stands on a board. Set <see cref="Place"/> as the rules say, or let it <see cref="Walk"/>: it is shown
/// hopping there, and stirs now and then while it waits. Scenery stands still.
/// </summary>
public sealed class Piece
{
    private const float HopLength = .62f, HopHeight = .16f, Haste = 16, FarthestHop = 3, FallTime = .45f, Shimmer = .4f, CoverGap = .001f;

    private readonly Board _board;
    private readonly Queue<Vector3> _way = [];
    private readonly float _luck;
    private Sprite _sprite;
    private Vector3 _place;
    private Color _tint = Color.White;
    private float _size, _speed, _hop, _fallen;
    private Pose _pose;
    private (Sprite? Sprite, Color Tint) _cover;
    private bool _isVisible = true, _isDown;

    internal Piece(Board board, Sprite sprite, Vector3 place, float size, bool isFigure) =>
        (_board, _sprite, _place, Shown, _size, IsFigure, _luck) = (board, sprite, place, place, size, isFigure, Painting.Noise.Hash((int)(place.X * 13), (int)(place.Z * 29)));

    /// <summary>A figure hops, stirs and throws a shadow; scenery has its shadow painted.</summary>
    public bool IsFigure { get; }
    /// <summary>On its way, and known to the board as such.</summary>
    internal bool IsAwake { get; set; }
    /// <summary>False once it was removed.</summary>
    public bool IsOnBoard { get; internal set; } = true;
    /// <summary>Where it is drawn now.</summary>
    public Vector3 Shown { get; private set; }
    /// <summary>How high above the ground it is drawn, for flying and for being lifted.</summary>
    public float Height { get; set; }
    public bool IsMoving => _way.Count > 0 || Shown != _place || _hop > 0 || _fallen != (_isDown ? 1 : 0);

    /// <summary>It is never lost from sight: of several in one place it is drawn last, and through what hides it it shimmers.</summary>
    public bool IsFirst { get; set; }

    /// <summary>Free for the game: whose picture this is.</summary>
    public object? Tag { get; set; }

    public Sprite Sprite { get => _sprite; set { _sprite = value; _board.Change(); } }
    public float Size { get => _size; set { _size = value; _board.Change(); } }
    public Color Tint { get => _tint; set { _tint = value; _board.Change(); } }
    /// <summary>A second picture over the first, of the same shape: ice, stone, web. Its colour fades it in and out.</summary>
    public (Sprite? Sprite, Color Tint) Cover
    {
        get => _cover;
        set
        {
            if (_cover == value) return;
            _cover = value;
            _board.Change();
        }
    }

    public bool IsVisible { get => _isVisible; set { _isVisible = value; _board.Change(); } }

    public Pose Pose
    {
        get => _pose;
        set
        {
            if (_pose == value) return;
            _pose = value;
            _board.Change();
        }
    }

    /// <summary>It lies on the ground; it falls, and later rises, before everybody's eyes.</summary>
    public bool IsDown
    {
        get => _isDown;
        set
        {
            _isDown = value;
            _board.Wake(this);
        }
    }

    /// <summary>Where it is. A short way is hopped, a long one skipped.</summary>
    public Vector3 Place
    {
        get => _place;
        set
        {
            if (_place == value) return;
            _place = value;
            _board.Wake(this);
        }
    }

    /// <summary>Goes from place to place, so many units a second; replaces the way it was on.</summary>
    public void Walk(IEnumerable<Vector3> way, float speed = 2)
    {
        _way.Clear();
        foreach (var step in way) _way.Enqueue(step);
        _speed = speed;
        _board.Wake(this);
    }

    public void Stop() => _way.Clear();

    /// <summary>Once on the spot, to be noticed.</summary>
    public void Hop()
    {
        if (_hop == 0) _hop = .01f;
        _board.Wake(this);
    }

    /// <summary>Puts it there at once.</summary>
    public void Jump(Vector3 place)
    {
        _way.Clear();
        (_place, Shown, _hop, _fallen) = (place, place, 0, _isDown ? 1 : 0);
        _board.Change();
    }

    /// <summary>Takes it off the board.</summary>
    public void Remove() => _board.Remove(this);

    /// <summary>False when it has come to rest.</summary>
    internal bool Advance(float delta)
    {
        for (var left = _speed * delta; left > 0 && _way.TryPeek(out var next);)
        {
            var way = next - _place;
            var far = way.Length();
            if (far > left) { _place += way * (left / far); break; }
            _place = next;
            _way.Dequeue();
            left -= far;
        }
        var rest = _place - Shown;
        var before = Shown;
        Shown = rest.LengthSquared() is > FarthestHop * FarthestHop or < .00002f ? _place : Shown + rest * (1 - MathF.Exp(-Haste * delta));
        // The hop goes with the way covered; the last one is always finished.
        var moved = (Shown - before).Length();
        var step = moved > 0 ? moved / HopLength : delta * 4;
        _hop = !IsFigure || _hop == 0 && moved == 0 || moved == 0 && _hop + step >= 1 ? 0 : (_hop + step) % 1;
        var fall = delta / FallTime;
        _fallen = _isDown ? Math.Min(1, _fallen + fall) : Math.Max(0, _fallen - fall);
        return IsAwake = IsMoving;
    }

    internal void Draw(BoardBatch batch, float stir)
    {
        if (!IsFigure)
        {
            batch.Stand(_sprite, Shown, _size, _tint);
            return;
        }
        var air = MathF.Sin(_hop * MathF.PI);
        var phase = stir > 0 ? Math.Clamp(stir * 1.8f - _luck * .8f, 0, 1) : 0;
        var swing = MathF.Sin(phase * MathF.Tau) * (1 - phase);
        var at = Shown + _pose.Shift;
        batch.Shadow(_sprite, at with { Y = Shown.Y }, _size, .42f * _tint.A / 255f * (1 - .3f * air) * (1 - _fallen) * (1 - _pose.Sunk));
        at.Y += Height + air * HopHeight * _size;
        // Pressed together when it lands, stretched in the air.
        var tint = Color.Lerp(_tint, new(_tint.R / 2, _tint.G / 2, _tint.B / 2, _tint.A), _fallen);
        float lean = swing * .035f + _pose.Lean, stretch = 1 + _pose.Stretch + (_hop > 0 ? .05f * air - .025f : .012f * swing);
        var wide = MathF.Cos(_pose.Turn);
        batch.Stand(_sprite, at, _size, tint, IsFirst ? .1f : _pose.Nearer, lean, stretch, _fallen * _fallen, _pose.Tilt, wide, _pose.Sunk);
        if (_cover is ({ } cover, { A: > 0 } veil)) batch.Stand(cover, at, _size, veil, _pose.Nearer + CoverGap, lean, stretch, _fallen * _fallen, _pose.Tilt, wide, _pose.Sunk);
        if (IsFirst) batch.Stand(_sprite, at, _size, tint * Shimmer, float.MaxValue / 2, lean, stretch, _fallen * _fallen);
    }
}
