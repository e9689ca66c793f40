/*
 * Checks how touches become taps, swipes, zooms and page turns. Most gesture tests feed a fake
 * Hand to a touch generator and a zoom handler, which write into one list, so the order between
 * the two is checked as well. The page tests drive HorizontalScrollSnap by hand with small time
 * steps. Two tests at the end go through a test screen with a real widget layer and the mouse.
 */
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Tests.Shell;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

public sealed class GestureTests : IDisposable
{
    private readonly Hand _hand = new();
    private readonly List<string> _heard = [];
    private readonly TestScene _scene;

    public GestureTests()
    {
        // Both components read this one Hand, so setting its fields steers them together.
        _scene = TestScene.Open(b => b.RegisterInstance(_hand).As<ITouches>());
        var touches = _scene.Root.Add("touches").Add<TouchEventsGenerator>();
        touches.OnTap += place => _heard.Add($"tap {place.X}");
        touches.OnSwipe += way => _heard.Add($"swipe {way.X}");
        touches.OnUp += () => _heard.Add("up");
        var zoom = _scene.Root.Add("zoom").Add<ZoomHandler>();
        zoom.OnBeginZoom += _ => _heard.Add("begin");
        // Rounded to hide float noise in the comparison.
        zoom.OnZoom += data => _heard.Add($"zoom {data.x} {MathF.Round(data.delta, 2)}");
        zoom.OnEndZoom += () => _heard.Add("end");
        // One frame with no finger down, so that the components are running before the first
        // touch.
        _scene.Frames();
    }

    public void Dispose() => _scene.Dispose();

    /// <summary>
    /// One finger at height 100; "after" is how long this state lasts.
    /// </summary>
    private void Finger(TouchPhase phase, float x, double after = 0.02, int taps = 1) => Fingers(after, new Finger(new(x, 100), default, phase, taps));

    private void Fingers(double after, params Finger[] fingers)
    {
        _hand.All = fingers;
        // Long waits are cut into steps of at most 0.1 seconds, all with the same fingers, so that
        // time passes as in play rather than in one leap.
        for (; after > 0.1; after -= 0.1) _scene.Frames(1, 0.1);
        _scene.Frames(1, after);
        // No frame runs between here and the next call, so successive calls look like one unbroken
        // touch.
        _hand.All = [];
    }

    [Fact]
    public void One_finger_taps_or_swipes()
    {
        Finger(TouchPhase.Began, 300);
        Finger(TouchPhase.Moved, 302);
        Finger(TouchPhase.Ended, 302);
        // Two pixels are no swipe, and the tap is told where the finger lifts.
        Assert.Equal(["tap 302"], _heard);

        // Five pixels are a swipe after two seconds, but not after half a second.
        _heard.Clear();
        Finger(TouchPhase.Began, 300);
        Finger(TouchPhase.Stationary, 300, 0.5);
        Finger(TouchPhase.Moved, 305);
        // At about half a second, five pixels are still held back.
        Assert.Empty(_heard);
        Finger(TouchPhase.Stationary, 305, 1.6);
        Finger(TouchPhase.Moved, 305);
        Finger(TouchPhase.Moved, 315);
        Finger(TouchPhase.Ended, 315);
        // Once two seconds have passed, the first swipe carries the whole way from 300, the second
        // just the ten pixels since. A touch that has swiped ends with "up" and not with a tap.
        Assert.Equal(["swipe 5", "swipe 10", "up"], _heard);
    }

    [Fact]
    public void A_touch_belongs_to_where_it_began()
    {
        // Begins at 190, over the interface, so the whole touch is ignored even when it moves out
        // to 400.
        Finger(TouchPhase.Began, Hand.InterfaceEnds - 10);
        Finger(TouchPhase.Moved, 400);
        Finger(TouchPhase.Ended, 400);
        Assert.Empty(_heard);
        Finger(TouchPhase.Began, 400);
        // The other way round: this touch began on the world and keeps swiping over the interface.
        Finger(TouchPhase.Moved, 50);
        Finger(TouchPhase.Ended, 50);
        // A fresh tap shows that nothing is left over from the touches before.
        Finger(TouchPhase.Began, 400);
        Finger(TouchPhase.Ended, 400);
        Assert.Equal(["swipe -350", "up", "tap 400"], _heard);
    }

    [Fact]
    public void Two_fingers_and_the_wheel_zoom()
    {
        Finger(TouchPhase.Began, 300);
        // The zoom is centred between the fingers, at 350. The second finger moved away by 10
        // pixels, which gives a delta of 1.
        Fingers(0.02, new(new(300, 100), default, TouchPhase.Stationary), new(new(400, 100), new(10, 0), TouchPhase.Moved));
        // The finger that stays behind moves ten pixels, but after a zoom it neither swipes nor
        // taps; just its lifting is told.
        Finger(TouchPhase.Moved, 310);
        Finger(TouchPhase.Ended, 310);
        Assert.Equal(["begin", "zoom 350 1", "end", "up"], _heard);

        _heard.Clear();
        // The second turn of the wheel, at 190, lies over the interface and adds no zoom. Two
        // notches back at 400 give -0.2.
        foreach (var x in new[] { 400, Hand.InterfaceEnds - 10 })
        {
            _hand.Wheel = (-2, new(x, 100));
            _scene.Frames();
        }
        Assert.Equal(["begin", "zoom 400 -0.2", "end"], _heard);
    }

    /// <summary>
    /// Distances are to be read against a page width of 600, where halfway is 300. The drag lasts
    /// frames × 0.02 seconds, so 20 is 0.4 seconds and 40 is 0.8.
    /// </summary>
    [Theory]
    [InlineData(0, -150, 20, 1, "a quick pull turns the page")]
    [InlineData(0, -150, 40, 0, "a slow one must go halfway")]
    [InlineData(0, -350, 40, 1, "and then does")]
    [InlineData(1, 150, 20, 0, "it also turns back")]
    [InlineData(2, -900, 20, 2, "the last page is the last")]
    public void Pages_come_to_rest(int first, float way, int frames, int last, string why)
    {
        var pages = new HorizontalScrollSnap(3, 600);
        // Four seconds in small steps, enough for a page to come to rest.
        void Settle() { for (var i = 0; i < 200; i++) pages.Advance(0.02f); }
        pages.DisplayScreen(first);
        Settle();
        // The pull is split in two with the frames between, so that it has a duration and hence a
        // speed.
        pages.Drag(way / 2);
        for (var i = 0; i < frames; i++) pages.Advance(0.02f);
        pages.Drag(way / 2);
        pages.EndDrag();
        Settle();
        // At rest the position is exactly -600 times the page, and nothing moves any more.
        Assert.True((last, -600f * last, false) == (pages.CurrentScreen(), pages.Position, pages.IsMoving), why);
    }

    [Fact]
    public void Pages_are_stepped_there_and_back_and_a_single_one_stays()
    {
        var pages = new HorizontalScrollSnap(3, 600);
        var seen = new List<int>();
        for (var step = 0; step < 5; step++)
        {
            pages.ChangeScreen();
            for (var i = 0; i < 200; i++) pages.Advance(0.02f);
            seen.Add(pages.CurrentScreen());
        }
        // The step takes no direction: it goes forward to the last page, then turns and comes
        // back.
        Assert.Equal([1, 2, 1, 0, 1], seen);

        var single = new HorizontalScrollSnap(1, 600);
        single.ChangeScreen();
        single.Drag(-300);
        single.EndDrag();
        single.Advance(1);
        // With one page there is nowhere to go, so both the step and a drag of half a page leave
        // it at 0.
        Assert.Equal((0, 0f), (single.CurrentScreen(), single.Position));
    }

    [Fact]
    public void Pages_are_turned_on_the_screen() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        var view = new PagedView(project.Loop, 500, 200, Text("one"), Text("two").At(Spot.Middle), Text("three"));
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(view.Widget.At(Spot.Middle));
        screen.Frames(2);
        // 200 of 500 pixels is less than half, so the page turns because the pull is quick.
        screen.Drag(new(700, 360), new(500, 360));
        screen.Frames(100);
        Assert.Equal(1, view.Snap.CurrentScreen());
        screen.Picture("pages");
        screen.Click("pages.next");
        screen.Frames(100);
        Assert.Equal(2, view.Snap.CurrentScreen());
    });

    [Fact]
    public void The_world_hears_taps_and_swipes_that_begin_on_it() => TestScreen.Run(screen =>
    {
        using var project = new Project(b => b.RegisterType<MouseTouches>().As<ITouches>());
        screen.Play(project);
        project.Scenes.Lasting.Add(new View(ScreenLayer.Hud, Button("Press").Named("press").At(Spot.TopLeft)));
        var gestures = project.Scenes.Lasting.Add(new TouchEventsGenerator());
        var heard = new List<string>();
        gestures.OnTap += at => heard.Add($"tap {at.X} {at.Y}");
        gestures.OnSwipe += way => heard.Add($"swipe {way.X} {way.Y}");
        gestures.OnUp += () => heard.Add("up");
        screen.Frames(2);

        screen.Click(new Point(600, 400));
        Assert.Equal(["tap 600 400"], heard);

        heard.Clear();
        screen.Hold(new(600, 400), () =>
        {
            screen.Point(new Point(700, 410));
            screen.Point(new Point(690, 410));
            // Still frames under a held button add no swipe of length zero.
            screen.Frames(5);
        });
        Assert.Equal(["swipe 100 10", "swipe -10 0", "up"], heard);

        // A trembling hand taps; one that begins on a button means the button.
        heard.Clear();
        screen.Drag(new(600, 400), new(602, 400));
        screen.Drag(TestScreen.Centre(screen.Get<GameButton>("press")), new(800, 400));
        Assert.Equal(["tap 602 400"], heard);
    });

    private sealed class Hand : ITouches
    {
        /// <summary>Everything left of this is covered by widgets.</summary>
        public const int InterfaceEnds = 200;
        /// <summary>
        /// What the components see in the next frame; a test replaces it as a whole.
        /// </summary>
        public Finger[] All = [];
        public ReadOnlySpan<Finger> Fingers => All;
        /// <summary>
        /// The edge itself, 200, already belongs to the world.
        /// </summary>
        public bool IsOverInterface(Vector2 position) => position.X < InterfaceEnds;
        public (float Notches, Vector2 At) Wheel { get; set; }
    }
}
