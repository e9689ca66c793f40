using Microsoft.Xna.Framework;

namespace Engine.Boards;

/// <summary>A picture of the atlas. Until it is painted it has no size and nothing of it is drawn.</summary>
public sealed class Sprite(string name)
{
    public string Name => name;
    public bool IsReady => Area.Width > 0;
    /// <summary>Where it lies in the texture, in pixels.</summary>
    public Rectangle Area { get; internal set; }
    /// <summary>Where it stands, 0..1 from the left and the top.</summary>
    public Vector2 Foot { get; internal set; }
    /// <summary>In units of the board.</summary>
    public Vector2 Size { get; internal set; }
    /// <summary>What of it is more than air and shadow.</summary>
    internal Outline? Outline { get; set; }
}
