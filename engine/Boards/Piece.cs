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
    private Vector3 _place;
    private float _speed, _hop, _fallen;
    private bool _isDown;

    internal Piece(Board board, Sprite sprite, Vector3 place, float size, bool isFigure)
    {
        (_board, _place, Shown, IsFigure) = (board, place, place, isFigure);
        (Sprite, Size) = (sprite, size);
        _luck = Painting.Noise.Hash((int)(place.X * 13), (int)(place.Z * 29));
    }

    /// <summary>A figure hops, stirs and throws a shadow; scenery has its shadow painted.</summary>
    public bool IsFigure { get; }
    /// <summary>On its way, and known to the board as such.</summary>
    internal bool IsAwake { get; set; }
    /// <summary>False once it was removed.</summary>
    public bool IsOnBoard { get; internal set; } = true;
    /// <summary>Where it is drawn now.</summary>
    public Vector3 Shown { get; private set; }
    /// <summary>How high above the ground it is drawn, for flying and for being lifted.</summary>
    public float Height { get; set => Show(ref field, value); }
    public bool IsMoving => _way.Count > 0 || Shown != _place || _hop > 0 || _fallen != (_isDown ? 1 : 0);

    /// <summary>It is never lost from sight: of several in one place it is drawn last, and through what hides it it shimmers.</summary>
    public bool IsFirst { get; set; }

    /// <summary>Free for the game: whose picture this is.</summary>
    public object? Tag { get; set; }

    public Sprite Sprite { get; set => Show(ref field, value); }
    public float Size { get; set => Show(ref field, value); }
    public Color Tint { get; set => Show(ref field, value); } = Color.White;
    /// <summary>A second picture over the first, of the same shape: ice, stone, web. Its colour fades it in and out.</summary>
    public (Sprite? Sprite, Color Tint) Cover { get; set => Show(ref field, value); }
    public bool IsVisible { get; set => Show(ref field, value); } = true;
    public Pose Pose { get; set => Show(ref field, value); }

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
            batch.Stand(Sprite, Shown, Size, Tint);
            return;
        }
        var air = MathF.Sin(_hop * MathF.PI);
        var phase = stir > 0 ? Math.Clamp(stir * 1.8f - _luck * .8f, 0, 1) : 0;
        var swing = MathF.Sin(phase * MathF.Tau) * (1 - phase);
        var at = Shown + Pose.Shift;
        batch.Shadow(Sprite, at with { Y = Shown.Y }, Size, .42f * Tint.A / 255f * (1 - .3f * air) * (1 - _fallen) * (1 - Pose.Sunk));
        at.Y += Height + air * HopHeight * Size;
        // Pressed together when it lands, stretched in the air.
        var tint = Color.Lerp(Tint, new(Tint.R / 2, Tint.G / 2, Tint.B / 2, Tint.A), _fallen);
        float lean = swing * .035f + Pose.Lean, stretch = 1 + Pose.Stretch + (_hop > 0 ? .05f * air - .025f : .012f * swing);
        var wide = MathF.Cos(Pose.Turn);
        batch.Stand(Sprite, at, Size, tint, IsFirst ? .1f : Pose.Nearer, lean, stretch, _fallen * _fallen, Pose.Tilt, wide, Pose.Sunk);
        if (Cover is ({ } cover, { A: > 0 } veil))
            batch.Stand(cover, at, Size, veil, Pose.Nearer + CoverGap, lean, stretch, _fallen * _fallen, Pose.Tilt, wide, Pose.Sunk);
        if (IsFirst) batch.Stand(Sprite, at, Size, tint * Shimmer, float.MaxValue / 2, lean, stretch, _fallen * _fallen);
    }

    private void Show<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _board.Change();
    }
}
