using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Draws the field: faint lines between the cells, and those that are lit.</summary>
internal sealed class GridMesh
{
    private const float LineWidth = .045f, LineLight = .36f, BorderWidth = .1f;

    /// <summary>Green, red, light red, blue, light blue, gray and yellow, as the rules call them; a later one lies over an earlier one.</summary>
    private static readonly (uint Colour, float Strength)[] Looks =
        [(Tone.Reach, 1), (Tone.Target, 1), (0xFF9050, .7f), (0x4C8CFF, 1), (0x6CA8FF, .55f), (0x9098A0, 1), (Tone.Active, .5f)];

    private Vector3[][] _cells = [];
    private (Vector3 From, Vector3 To)[] _lines = [], _borders = [];
    private Vector3[] _cover = [];

    /// <summary>0 to 1: how bright the whole field flashes.</summary>
    public float Flash { get; set; }

    /// <summary>Every edge once, though most belong to two cells.</summary>
    public void Outline(IEnumerable<Vector3> cells)
    {
        static Point Key(Vector3 middle) => new((int)MathF.Round(middle.X * 100), (int)MathF.Round(middle.Z * 100));
        _lines =
        [
            .. from cell in cells
               from i in Enumerable.Range(0, 6)
               let edge = (From: cell + Hex.Corner(i), To: cell + Hex.Corner(i + 1))
               group edge by Key((edge.From + edge.To) / 2) into same
               select same.First(),
        ];
    }

    /// <param name="cells">As many sets as there are looks.</param>
    public void Light(Vector3[][] cells) => (_cells, _borders, _cover) = (cells, [], []);

    public void Border((Vector3 From, Vector3 To)[] borders) => _borders = borders;
    public void Cover(Vector3[] cells) => _cover = cells;

    public void DrawLines(BoardBatch batch)
    {
        var line = Tone.Xna(Tone.CellLine, LineLight + (1 - LineLight) * Flash);
        foreach (var (from, to) in _lines) batch.Line(from, to, LineWidth, line);
    }

    public void DrawLights(Atlas atlas, BoardBatch batch)
    {
        for (var i = 0; i < _cells.Length; i++)
            Lay(atlas, batch, Looks[i].Colour, Looks[i].Strength, _cells[i]);
        Lay(atlas, batch, Tone.Target, .85f, _cover);
        foreach (var (from, to) in _borders) batch.Line(from, to, BorderWidth, Tone.Xna(Tone.GiltLight));
    }

    private void Lay(Atlas atlas, BoardBatch batch, uint colour, float strength, Vector3[] cells)
    {
        if (cells.Length == 0) return;
        var (sprite, tint) = (atlas.Cell(colour), Color.White * strength);
        foreach (var cell in cells)
        {
            batch.Lay(sprite, cell, Hex.Size, tint);
            if (Flash > 0) batch.Lay(sprite, cell, Hex.Size, (Color.White * Flash) with { A = 0 });
        }
    }
}
