using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>One cell that stands out from the others.</summary>
internal sealed class CellMarker(uint colour)
{
    /// <summary>On the board; null when it is not shown.</summary>
    public Vector3? Place { get; set; }

    public void Draw(Atlas atlas, BoardBatch batch)
    {
        if (Place is { } at) batch.Lay(atlas.Cell(colour), at, Hex.Size, Color.White);
    }
}
