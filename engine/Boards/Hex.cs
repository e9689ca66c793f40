using Microsoft.Xna.Framework;

namespace Engine.Boards;

/// <summary>A field of hexagonal cells, one unit wide; even rows are shifted half a cell to the right.</summary>
public static class Hex
{
    private const float RowStep = .8660254f;

    /// <summary>How large a picture of <see cref="BoardPictures.Cell"/> is laid.</summary>
    public const float Size = 1.1547f;

    public static Vector3 At(int column, int row) => new(column + (row % 2 == 0 ? .75f : .25f), 0, (row + .5f) * RowStep);

    /// <summary>One of the six corners of a cell, seen from its middle; 0 is to the lower right, then clockwise.</summary>
    public static Vector3 Corner(int i)
    {
        var (sin, cos) = MathF.SinCos(MathF.PI / 3 * i + MathF.PI / 6);
        return new Vector3(cos, 0, sin) * (Size / 2);
    }

    /// <summary>The cell whose middle is nearest.</summary>
    public static Point CellOf(Vector3 place)
    {
        var best = default(Point);
        var least = float.MaxValue;
        var row = (int)MathF.Floor(place.Z / RowStep);
        for (var y = row - 1; y <= row + 1; y++)
            for (var x = (int)MathF.Floor(place.X) - 1; x <= place.X + 1; x++)
            {
                var far = Vector3.DistanceSquared(At(x, y), new(place.X, 0, place.Z));
                if (far < least) (best, least) = (new(x, y), far);
            }
        return best;
    }
}
