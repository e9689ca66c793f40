/*
 * Shows the world map with a sign for each land, and a cloud with a padlock over the lands still
 * closed. The constructor lays the picture at the bottom and a pile of signs above it. Refresh
 * empties the pile and fills it again through Add, which picks sign or cloud and leaves the
 * placing to Put. A press on an open land's sign hands its LocationId to the callback given to the
 * constructor.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>The map of the world. Over lands that the hero may not enter yet lie clouds.</summary>
internal sealed class WorldMapView
{
    private const int SignSize = 46, CloudWidth = 190, CloudHeight = 124, HeroLeft = 52;
    private static readonly TextStyle
        Land = new(Face.Title, 19, Tone.ParchmentTitle, Tone.Parchment, true),
        Kind = new(Face.Strong, 13, Tone.ParchmentInk, Tone.Parchment, true);

    /// <summary>Old paint, pale and torn at its edges.</summary>
    private static readonly Painted Cloud = new((canvas, w, h) =>
    {
        foreach (var (colour, down, alpha) in new[] { (0x5A4632u, 7f, 130), (0xE4D6BCu, 0f, 255), (0xFBF2DEu, -6f, 190) })
            for (var i = 0; i < 13; i++)
            {
                // Turning 2.4 radians a puff, near the golden angle, keeps the puffs from lining
                // up in spokes, and the square root spreads them evenly. At h = 124 the first sits
                // in the middle with r about 33, the last far out with r about 24.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                float far = MathF.Sqrt(i / 13f), x = w / 2 + cos * far * w * .3f, y = h / 2 + down + sin * far * h * .24f, r = h * (.27f - .08f * far);
                using var puff = Brushes.Glow(new(x, y), r, (0, Tone.Sk(colour, alpha)), (.7f, Tone.Sk(colour, alpha * 3 / 4)), (1, Tone.Sk(colour, 0)));
                canvas.DrawCircle(x, y, r, puff);
            }
    }) { Spill = 8 };

    private readonly GlobalMap _world;
    private readonly Action<string> _open;
    private readonly Drawn _ground;
    private readonly Pile _signs;
    private readonly int _width, _height;

    /// <param name="open">Shows the chart of a land.</param>
    public WorldMapView(GlobalMap world, int width, int height, Action<string> open)
    {
        (_world, _open, _width, _height) = (world, open, width, height);
        Widget = Layers(new Drawn(null, width, height).As(out _ground), Layers().Fill().As(out _signs)).Sized(width, height);
    }

    public Pile Widget { get; }
    public required Func<Widget> Hero { get; init; }

    public async void Refresh()
    {
        // Clearing first keeps a second call from doubling the signs. They are placed before the
        // await, so they need not wait for the picture, which is fetched only while there is none.
        _signs.Widgets.Clear();
        foreach (var land in _world.Lands) Add(land);
        _ground.Picture ??= await _world.Picture;
    }

    private void Add(WorldLand land)
    {
        var isOpen = _world.IsOpen(land);
        Put(land, isOpen ? Sign(land) : Layers(
            new Drawn(Cloud, CloudWidth, CloudHeight).At(Spot.Middle),
            Column(2,
                Icon("padlock", 20, 0x6E4A2A).At(Spot.Top),
                Text(Say("teleport.lvl-restrictor").Fill(land.Restrictor!.Level), Kind with { Size = 16 }).At(Spot.Top)).At(Spot.Middle))
            .Sized(CloudWidth, CloudHeight).Named($"world.{land.LocationId}.closed"));
        // Put after the land's own sign, the hero comes later in the pile, moved 52 to the left of
        // the land's middle.
        if (_world.IsHeroIn(land)) Put(land, Hero(), -HeroLeft);
    }

    private GameButton Sign(WorldLand land)
    {
        // The coin's lambda captures the variable, not its value, so it may only run once the
        // button is assigned below.
        GameButton sign = null!;
        var coin = new Drawn(null, SignSize, SignSize) { Now = () => Skin.Coin(sign.Touch) };
        sign = new(_ => null)
        {
            Content = Column(0,
                Layers(coin, Icon(land.Icon, SignSize / 2, Tone.TextGold).At(Spot.Middle)).At(Spot.Top),
                Text(land.Name, Land).At(Spot.Top),
                Text(land.Type, Kind).At(Spot.Top)),
        };
        sign.Click += () => _open(land.LocationId);
        return sign.Named($"world.{land.LocationId}");
    }

    private void Put(WorldLand land, Widget sign, int aside = 0)
    {
        // Centring needs the size, so measuring comes first. X and Y are percentages: X = 30 on a
        // map 1000 wide puts a sign 190 wide at 300 - 95 = 205.
        var size = sign.Measure(new(_width, _height));
        _signs.Widgets.Add(sign);
        (sign.Left, sign.Top) = (Math.Max(0, land.X * _width / 100 - size.X / 2 + aside), Math.Max(0, land.Y * _height / 100 - size.Y / 2));
    }
}
