/*
 * Runs boards on a TestScreen and checks what is painted and what is found at a pixel: ground, a
 * walking figure with its sign, a building and repainting in parts; the atlas of pictures is
 * tested without a board. The board tests build a Play, which joins map, camera, board and project
 * and is disposed with the test. Painting goes on while frames run, so tests that need finished
 * pictures wait for them with screen.Until.
 */
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Tests.Boards;

public sealed class BoardTests
{
    private static readonly Figure Wolf = new("wolf-head", Dye.Of(0xFF00FF), 0xFF00FF);

    [Fact]
    public void The_ground_is_right_wherever_the_view_goes() => TestScreen.Run(screen =>
    {
        // West of column 50 there is grass, east of it a sea.
        using var play = new Play(screen, new TerrainMap(100, 100, (x, _) => x < 50 ? Terrain.Grass : Terrain.Water), new(20.5f, 0, 20.5f));
        // The first four targets lie far apart and the last two only one column and one row, so
        // both long jumps and a short step of the view are covered.
        foreach (var place in new[] { new Point(20, 20), new(80, 20), new(58, 70), new(20, 90), new(21, 91) })
        {
            play.Board.Camera.Target = TerrainMap.At(place.X, place.Y);
            foreach (var aside in new[] { -7, 0, 7 })
            {
                var at = TerrainMap.At(place.X + aside, place.Y);
                // Near the shore a pixel may show either side, so places less than 2 from X = 50
                // are left out.
                if (MathF.Abs(at.X - 50) < 2) continue;
                var pixel = play.Board.Camera.ToScreen(at);
                var colour = screen.Pixel(pixel.ToPoint());
                // Comparison binds tighter than ==, so this reads (B > G) == (X > 50): blue must
                // outweigh green in the east and must not in the west.
                Assert.True(colour.B > colour.G == at.X > 50, $"{colour} at {at}");
            }
        }
    });

    [Fact]
    public void A_figure_walks_its_way_with_its_sign_and_is_found_under_the_pointer() => TestScreen.Run(screen =>
    {
        using var play = new Play(screen, new TerrainMap(40, 40, (_, _) => Terrain.Grass), new(20.5f, 0, 20.5f));
        var board = play.Board;
        var signs = play.Project.Scenes.Lasting.Add(new BoardSigns(board));
        var wolf = board.Stand(board.Atlas.Card(Wolf, Tone.Enemy), TerrainMap.At(18, 20));
        var name = signs.Under(wolf, BoardSigns.Plate("Wolf", Tone.Enemy));
        screen.Until(() => wolf.Sprite.IsReady, "the wolf is painted");
        Assert.Same(wolf, board.FigureAt(Belly(board, wolf)));
        // Kept as a point on the screen: the camera stays where it is, so after the walk the same
        // point must be empty.
        var start = Belly(board, wolf);

        wolf.Walk([TerrainMap.At(20, 20), TerrainMap.At(20, 22)], speed: 4);
        // The way is 2 + 2 = 4 cells long. After 25 frames the wolf must be between 19 and 20.5 in
        // X, and after 75 in all it must stand at the end.
        screen.Frames(25);
        Assert.InRange(wolf.Shown.X, 19, 20.5f);
        screen.Frames(50);
        Assert.Equal((TerrainMap.At(20, 22), false), (wolf.Shown, wolf.IsMoving));
        Assert.Null(board.FigureAt(start));
        Assert.Same(wolf, board.FigureAt(Belly(board, wolf)));
        Assert.True(Vector2.Distance(TestScreen.Centre(name).ToVector2(), board.Camera.ToScreen(wolf.Shown)) < 25);

        wolf.Remove();
        screen.Frames(2);
        // Removing the figure must also take its sign off the desktop, though nothing here removes
        // the sign itself.
        Assert.Equal((null, null), (board.FigureAt(Belly(board, wolf)), name.Desktop));
    });

    [Fact]
    public void A_building_is_found_under_its_highest_tower_and_not_beside_it() => TestScreen.Run(screen =>
    {
        using var play = new Play(screen, new TerrainMap(40, 40, (_, _) => Terrain.Grass), new(20.5f, 0, 20.5f));
        var board = play.Board;
        var castle = board.Plant(board.Atlas.Model("city", board.Camera.Pitch), TerrainMap.At(20, 20), 2);
        screen.Until(() => castle.Sprite.IsReady, "the castle is painted");
        var area = board.AreaOf(castle);
        // A row of pixels one twelfth of the height below the top, where only the highest tower
        // should reach.
        var height = area.Top + area.Height / 12;
        var found = Enumerable.Range(area.Left, area.Width).Where(x => board.PieceAt(new(x, height), _ => true) == castle).ToArray();
        // Some pixels must hit the tower, but at most a third of the width; a search by the
        // bounding rectangle alone would find the castle across all of it.
        Assert.InRange(found.Length, 3, area.Width / 3);
        Assert.Null(board.PieceAt(new(found[0], height), piece => piece != castle));
    });

    [Fact]
    public void Painted_in_parts_it_looks_as_if_all_were_painted_anew() => TestScreen.Run(screen =>
    {
        using var play = new Play(screen, new TerrainMap(40, 40, (x, y) => (x + y) % 3 == 0 ? Terrain.Wood : Terrain.Grass), new(20.5f, 0, 20.5f));
        var (board, loop) = (play.Board, play.Project.Loop);
        play.Map.Plant(board);
        // Nine wolves in columns 15 to 23. The first four are later put down, hidden, removed and
        // tinted, one change each, and the other five walk.
        Piece[] pack = [.. Enumerable.Range(15, 9).Select(x => board.Stand(board.Atlas.Card(Wolf, Tone.Enemy), TerrainMap.At(x, 20)))];
        var painting = board.Paint(TestContext.Current.CancellationToken);
        screen.Until(() => painting.IsCompleted && board.IsSettled, "all is painted");
        screen.Frames(60);

        (pack[0].IsDown, pack[1].IsVisible) = (true, false);
        pack[2].Remove();
        pack[3].Tint = Color.Red;
        foreach (var wolf in pack[4..]) wolf.Walk([TerrainMap.At(17, 18), TerrainMap.At(35, 20)], speed: 6);
        for (var look = 0; look < 8; look++)
        {
            screen.Frames(9);
            // Time stands still until both pictures are taken, or the walkers would differ between
            // them.
            loop.Scale = 0;
            var parts = Look();
            var target = board.Camera.Target;
            // A tiny shift of the camera for one frame, then back: the view is the same again, but
            // the next picture has to be painted anew instead of in parts.
            board.Camera.Target += Vector3.UnitX / 100;
            screen.Frames();
            board.Camera.Target = target;
            Assert.True(parts.AsSpan().SequenceEqual(Look()), $"look {look}");
            loop.Scale = 1;
        }

        Color[] Look()
        {
            screen.Frames(2); // the second one shows what is kept
            return new Eyes(screen.Window).Look().Pixels;
        }
    });

    [Fact]
    public void An_atlas_that_grows_keeps_its_pictures() => TestScreen.Run(screen =>
    {
        using var atlas = new Atlas();
        // Colour and size make the key, so the blue squares of 900 to 904 pixels are five separate
        // entries.
        Sprite Square(SKColor colour, int size) =>
            atlas.Get($"{colour} {size}", () => new(Bitmaps.New(size, size, canvas => canvas.Clear(colour)), new(.5f, 1), 1));
        void Upload(Sprite last) => screen.Until(() => atlas.Upload(screen.Window.GraphicsDevice) & last.IsReady, "all is painted");
        var red = Square(SKColors.Red, 64);
        Upload(red);
        // The height with the small red square alone; five blue squares of over 800,000 pixels
        // each must then make the texture grow.
        var height = atlas.Texture!.Height;
        var blues = Enumerable.Range(0, 5).Select(i => Square(SKColors.Blue, 900 + i)).ToList();
        screen.Until(() => atlas.Painted.IsCompleted, "the large ones are painted");
        Upload(blues[^1]);
        Assert.True(atlas.Texture.Height > height);
        foreach (var (sprite, colour) in blues.Select(b => (b, Color.Blue)).Append((red, Color.Red)))
            for (var level = 0; level < 3; level++)
            {
                var pixel = new Color[1];
                // Each mip level halves the coordinates, so the centre of the sprite is shifted
                // right by the level: 32 becomes 16, then 8.
                atlas.Texture.GetData(level, new Rectangle(sprite.Area.Center.X >> level, sprite.Area.Center.Y >> level, 1, 1), pixel, 0, 1);
                Assert.Equal((level, colour), (level, pixel[0]));
            }
    });

    /// <summary>
    /// A point .6 above the foot along the camera's up, so that it falls on the figure's picture
    /// and not on the ground at its edge.
    /// </summary>
    private static Vector2 Belly(Board board, Piece piece) => board.Camera.ToScreen(piece.Shown + board.Camera.Up * .6f);

    private sealed class Play : IDisposable
    {
        public Play(TestScreen screen, TerrainMap map, Vector3 target)
        {
            Map = map;
            // Project is set by its initializer before this body runs, so it can be given to the
            // screen and take the view of the board made here.
            Board = new(new Camera(target, 27, 45), map.Land(Climate.Meadow, 45), detail: 16);
            screen.Play(Project);
            Project.Scenes.Lasting.Add(new BoardView(Board));
            screen.Frames(2);
        }

        public Project Project { get; } = new(_ => { });
        public Board Board { get; }
        public TerrainMap Map { get; }

        public void Dispose() => Project.Dispose();
    }
}
