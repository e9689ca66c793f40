using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>How large the field of a battle is. The land around it is laid out for one of 10 by 10 and stretched to the others.</summary>
/// <param name="Columns">With the border that nobody enters.</param>
public sealed record ArenaField(int Columns = 10, int Rows = 10)
{
    private const int Usual = 10, Border = 2;
    /// <summary>Nearer than this the troops of the farthest row would stand beneath the queue.</summary>
    private const float Nearest = .85f;
    /// <summary>From beyond it nobody could make out a troop, and the land around would take for ever to paint.</summary>
    private const float Farthest = 4;
    /// <summary>At its sides the window has more room than above and below.</summary>
    private const float Aside = .8f;

    /// <summary>How much farther away one has to stand to see all of it.</summary>
    public float Distance { get; } = Math.Clamp(Math.Max(Aside * (Columns - Border), Rows - Border) / (Usual - Border), Nearest, Farthest);

    private Vector3 Stretch { get; } = new(Columns / (float)Usual, 1, Rows / (float)Usual);

    /// <summary>From the usual field to this one.</summary>
    public Vector3 Place(float x, float z) => new Vector3(x, 0, z) * Stretch;

    /// <summary>From this field to the usual one.</summary>
    public Vector3 Usually(float x, float z) => new Vector3(x, 0, z) / Stretch;

    /// <summary>Shows as much of this field as such a view shows of the usual one.</summary>
    public Viewpoint See(float z, float distance, float pitch = Miniature.BoardPitch) => new(Place(Usual / 2f, z), distance * Distance, 0, pitch);
}
