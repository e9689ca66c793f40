/*
 * Steps the rotating drum by hand, one sixtieth of a second at a time, and checks which place
 * comes to rest in front. The constructor sets three places with 0 in front before it attaches the
 * handlers, so _heard starts empty and then logs starts and stops in order.
 */
using StartedScreen;

namespace Tests.Start;

public class DrumTests
{
    private const float Frame = 1 / 60f;
    private readonly ControlRotaryController _drum = new();
    private readonly List<string> _heard = [];

    public DrumTests()
    {
        _drum.SetStartPosition(0, 3);
        _drum.OnStart += () => _heard.Add("start");
        _drum.OnStop += position => _heard.Add($"stop {position}");
    }

    private void Rest()
    {
        // Allows ten seconds to stop; the two seconds after that would bring any late event into
        // _heard.
        for (var i = 0; i < 600 && _drum.IsTurning; i++) _drum.Advance(Frame);
        Assert.False(_drum.IsTurning);
        for (var i = 0; i < 120; i++) _drum.Advance(Frame);
    }

    private void Drag(int way, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _drum.OnSwipe((float)way / frames);
            _drum.Advance(Frame);
        }
    }

    /// <summary>
    /// A negative pull leads from 0 to 1, a positive one wraps round to 2.
    /// </summary>
    [Theory]
    [InlineData(-500, 10, "stop 1")] // a slow pull by more than half the way to the next
    [InlineData(-60, 60, "stop 0")]
    [InlineData(500, 10, "stop 2")]
    public void Let_go_it_rests_with_one_place_in_front(int way, int frames, string stop)
    {
        Drag(way, frames);
        _drum.OnUp();
        Rest();
        Assert.Equal(["start", stop], _heard);
        Assert.InRange(_drum.Yaw, 0, 360);
    }

    [Fact]
    public void A_hand_that_rests_before_it_lets_go_throws_nothing()
    {
        Drag(-200, 4);
        // Half a second without movement uses up the swing of the drag, so the drum falls back to
        // 0.
        for (var i = 0; i < 30; i++) _drum.Advance(Frame);
        _drum.OnUp();
        Rest();
        Assert.Equal("stop 0", _heard[^1]);
    }

    [Fact]
    public void Buttons_turn_it_on_also_while_it_turns()
    {
        _drum.Turn(-1);
        _drum.Advance(Frame);
        _drum.Turn(-1);
        Rest();
        // Two steps of -1 from 0 pass 2 and end at 1, with a single start and stop.
        Assert.Equal(["start", "stop 1"], _heard);
        _drum.TurnTo(0);
        Rest();
        Assert.Equal("stop 0", _heard[^1]);
    }

    [Fact]
    public void A_new_stage_ends_what_the_old_one_began()
    {
        _drum.Turn(1);
        _drum.SetStartPosition(2, 5);
        // Setting a new stage in mid-turn reports the stop itself.
        Assert.Equal((false, "stop 2"), (_drum.IsTurning, _heard[^1]));
        _drum.IsBlocked = true;
        Drag(-500, 5);
        _drum.OnUp();
        _drum.Turn(1);
        Assert.Equal((false, 2), (_drum.IsTurning, _drum.Front));
    }
}
