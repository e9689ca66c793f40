using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>Where a camera stands: what it looks at, from how far, and its turn and tilt in degrees.</summary>
public readonly record struct Viewpoint(Vector3 Target, float Distance, float Yaw, float Pitch)
{
    public static Viewpoint Lerp(Viewpoint from, Viewpoint to, float part) => new(Vector3.Lerp(from.Target, to.Target, part),
        float.Lerp(from.Distance, to.Distance, part), float.Lerp(from.Yaw, to.Yaw, part), float.Lerp(from.Pitch, to.Pitch, part));
}

/// <summary>
/// The one camera of all boards: x to the right, y up, z toward the viewer when it is not turned. One unit is one cell.
/// </summary>
public sealed class Camera(Vector3 target, float distance, float yaw = 0, float pitch = Miniature.BoardPitch, float view = 26)
{
    private const float Near = 1;
    /// <summary>A narrower picture shows more above and below instead of losing its sides.</summary>
    private const float LeastAspect = 16 / 9f;

    private Viewport _viewport = new(0, 0, 1280, 720);
    private Vector3 _target = target;
    private Vector3 _eye, _jolt;
    private float _zoom = 1, _slope;

    /// <summary>Raised by everything that changes what is seen.</summary>
    public event Action? Moved;

    /// <summary>The place in the middle of the view.</summary>
    public Vector3 Target
    {
        get => _target;
        set
        {
            if (Bounds is { } b) value = new(Math.Clamp(value.X, b.Left, b.Right), value.Y, Math.Clamp(value.Z, b.Top, b.Bottom));
            if (_target == value) return;
            _target = value;
            Turn();
        }
    }

    public Viewpoint Viewpoint
    {
        get => new(_target, distance, yaw, pitch);
        set
        {
            if (Viewpoint == value) return;
            (_target, distance, yaw, pitch) = value;
            Turn();
        }
    }

    /// <summary>How far it is thrown off its place, for the trembling of the ground.</summary>
    public Vector3 Jolt
    {
        get => _jolt;
        set
        {
            if (_jolt == value) return;
            _jolt = value;
            Turn();
        }
    }

    /// <summary>1 shows the whole view, <see cref="MostZoom"/> the smallest part of it.</summary>
    public float Zoom
    {
        get => _zoom;
        set
        {
            value = Math.Clamp(value, 1, MostZoom);
            if (_zoom == value) return;
            _zoom = value;
            Turn();
        }
    }

    public float MostZoom { get; init; } = 2;

    /// <summary>The cells that <see cref="Target"/> never leaves.</summary>
    public Rectangle? Bounds { get; set; }

    /// <summary>Grows whenever something else is seen.</summary>
    internal int Edition { get; private set; }
    public float Yaw => yaw;
    public float Pitch => pitch;
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    public Vector3 Forward { get; private set; }
    public Matrix View { get; private set; }
    public Matrix Projection { get; private set; }

    /// <summary>Told before each frame how large the picture is.</summary>
    public void Fit(Viewport viewport)
    {
        if (Forward != default && (viewport.Width, viewport.Height) == (_viewport.Width, _viewport.Height)) return;
        _viewport = viewport;
        Turn();
    }

    /// <summary>Where a place of the board appears, in pixels of the window.</summary>
    public Vector2 ToScreen(Vector3 place)
    {
        var part = ToView(place);
        return new((part.X + 1) / 2 * _viewport.Width, (1 - part.Y) / 2 * _viewport.Height);
    }

    /// <summary>The same from the middle of the view: 1 is its right or upper edge.</summary>
    internal Vector2 ToView(Vector3 place)
    {
        Ready();
        var way = place - _eye;
        var high = Math.Max(Vector3.Dot(way, Forward), Near) * _slope;
        return new(Vector3.Dot(way, Right) / (high * _viewport.AspectRatio), Vector3.Dot(way, Up) / high);
    }

    /// <summary>The place on the ground under a pixel.</summary>
    public Vector3 ToGround(Vector2 pixel)
    {
        Ready();
        var near = _viewport.Unproject(new(pixel, 0), Projection, View, Matrix.Identity);
        var far = _viewport.Unproject(new(pixel, 1), Projection, View, Matrix.Identity);
        // Above the horizon there is no ground; the farthest that is drawn stands in for it.
        return near.Y > far.Y ? Vector3.Lerp(near, far, Math.Min(1, near.Y / (near.Y - far.Y))) : far;
    }

    /// <summary>Pixels that one unit takes at this place.</summary>
    public float PixelsAt(Vector3 place) => (ToScreen(place + Right) - ToScreen(place)).Length();

    /// <summary>Moves the view so that the ground follows the pointer.</summary>
    public void Drag(Vector2 from, Vector2 to) => Target += ToGround(from) - ToGround(to);

    /// <summary>Zooms, while what lies under the pixel stays there.</summary>
    public void ZoomAt(Vector2 pixel, float factor)
    {
        var before = ToGround(pixel);
        Zoom *= factor;
        Target += before - ToGround(pixel);
    }

    /// <summary>Goes a part of the way, quickly when far away and softly at the end.</summary>
    public void Follow(Vector3 place, float delta, float haste = 4)
    {
        var way = place - Target;
        Target = way.LengthSquared() < .0001f ? place : Target + way * (1 - MathF.Exp(-haste * delta));
    }

    /// <summary>The cells of the ground that can be seen, corners included.</summary>
    public Rectangle Footprint()
    {
        float left = float.MaxValue, top = float.MaxValue, right = float.MinValue, bottom = float.MinValue;
        for (var corner = 0; corner < 4; corner++)
        {
            var at = ToGround(new(corner % 2 * _viewport.Width, corner / 2 * _viewport.Height));
            (left, right, top, bottom) = (Math.Min(left, at.X), Math.Max(right, at.X), Math.Min(top, at.Z), Math.Max(bottom, at.Z));
        }
        int x = (int)MathF.Floor(left), z = (int)MathF.Floor(top);
        return new(x, z, (int)MathF.Ceiling(right) - x, (int)MathF.Ceiling(bottom) - z);
    }

    /// <summary>Whether anything can be seen of what stands at a place and is so large.</summary>
    public bool Sees(Vector3 place, float size)
    {
        Ready();
        var way = place - _eye;
        var depth = Vector3.Dot(way, Forward);
        float across = MathF.Abs(Vector3.Dot(way, Right)), up = Vector3.Dot(way, Up), high = depth * _slope;
        return across - size < high * _viewport.AspectRatio && up - size < high && up + size > -high;
    }

    /// <summary>The first place lies closer to the viewer than the second.</summary>
    public bool IsNearer(Vector3 place, Vector3 than) => (place.X - than.X) * Forward.X + (place.Z - than.Z) * Forward.Z < 0;

    private void Ready()
    {
        if (Forward == default) Turn();
    }

    private void Turn()
    {
        float turn = MathHelper.ToRadians(yaw), tilt = MathHelper.ToRadians(pitch);
        var back = new Vector3(MathF.Sin(turn) * MathF.Cos(tilt), MathF.Sin(tilt), MathF.Cos(turn) * MathF.Cos(tilt));
        _eye = _target + _jolt + back * distance;
        _slope = MathF.Tan(MathHelper.ToRadians(view) / _zoom / 2) * Math.Max(1, LeastAspect / _viewport.AspectRatio);
        View = Matrix.CreateLookAt(_eye, _target + _jolt, Vector3.Up);
        Projection = Matrix.CreatePerspectiveFieldOfView(2 * MathF.Atan(_slope), _viewport.AspectRatio, Near, distance * 4);
        Forward = -back;
        Right = new(View.M11, View.M21, View.M31);
        Up = new(View.M12, View.M22, View.M32);
        Edition++;
        Moved?.Invoke();
    }
}
