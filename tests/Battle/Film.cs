/*
 * Records one rectangle of the screen at regular steps and writes the pictures into a single PNG,
 * for looking at a movement with the eye. Of finds the rectangle from two cells, Take lets the
 * battle run and copies the pixels, and Save lays them out in rows. Take may be called several
 * times with different steps before Save, but at least one picture must have been taken.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tests.Battle;

/// <summary>Pictures of one part of the battle while time passes, side by side: "pictures/NAME.png" beside the tests.</summary>
internal sealed class Film(WatchedBattle battle, Rectangle area)
{
    private readonly List<Color[]> _pictures = [];

    /// <summary>The cells from one to the other, with room for what leaps and flies.</summary>
    public static Film Of(WatchedBattle battle, int from, int to, float above = 1.7f)
    {
        var board = battle.View.Arena!.Board;
        Vector3 Place(int cell) => Quillmere.Battle.MovementGrid.ToBoard(battle.View.CellToPosition(cell));
        // The first cell must lie above and to the left of the second on the screen, since their
        // difference becomes the size. The result is cut to the screen, so that Take copies no
        // pixels from beyond its edge.
        var (left, right) = (board.Camera.ToScreen(Place(from) + new Vector3(-.7f, above, 0)), board.Camera.ToScreen(Place(to) + new Vector3(.7f, 0, .8f)));
        return new(battle, Rectangle.Intersect(new(left.ToPoint(), (right - left).ToPoint()), new(0, 0, TestScreen.Width, TestScreen.Height)));
    }

    /// <summary>
    /// Time passes before each picture, so the first one shows the battle after one step and not at
    /// the start.
    /// </summary>
    public Film Take(int pictures, double seconds)
    {
        for (var i = 0; i < pictures; i++)
        {
            battle.Pass(seconds);
            var (size, pixels) = new Eyes(battle.Screen.Window).Look();
            var part = new Color[area.Width * area.Height];
            // The screen is one long array of rows, so each row of the area is copied from its own
            // offset: row y begins at (area.Y + y) * size.X + area.X.
            for (var y = 0; y < area.Height; y++) Array.Copy(pixels, (area.Y + y) * size.X + area.X, part, y * area.Width, area.Width);
            _pictures.Add(part);
        }
        return this;
    }

    public void Save(string name, int columns = 8)
    {
        // Rounds up: nine pictures in eight columns give (9 + 7) / 8 = 2 rows, and the ninth lands
        // in column 0 of row 1.
        var rows = (_pictures.Count + columns - 1) / columns;
        using var strip = new Texture2D(battle.Screen.Window.GraphicsDevice, Math.Min(columns, _pictures.Count) * area.Width, rows * area.Height);
        for (var i = 0; i < _pictures.Count; i++)
            strip.SetData(0, new Rectangle(i % columns * area.Width, i / columns * area.Height, area.Width, area.Height), _pictures[i], 0, _pictures[i].Length);
        var path = Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        strip.SaveAsPng(file, strip.Width, strip.Height);
    }
}
