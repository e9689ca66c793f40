using Microsoft.Xna.Framework.Graphics;

namespace Engine.Scenes;

/// <summary>
/// A component that paints into the window, under the interface. It is asked only while it is active. Nothing is painted
/// while nothing moves: see <see cref="Loop.Redraw"/>.
/// </summary>
public interface IDrawn
{
    /// <summary>The lowest is painted first; equal ones in the order in which they came.</summary>
    int DrawOrder { get; }
    /// <summary>It leaves no pixel of the window as it was. Otherwise that is wiped first, which takes a tenth of a picture's time in software.</summary>
    bool Covers => false;
    void Draw(GraphicsDevice device);
}
