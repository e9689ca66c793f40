/*
 * Tests the shield of a hero without a map: its fading and its colour near the end. The shield
 * gets a bare board, and time moves only through the loop of the project, 20 ms a frame.
 */
using Engine.Boards;
using StrategicalMap;

namespace Tests.Map;

public class ShieldTests
{
    [Fact]
    public void A_shield_renewed_while_it_fades_stays()
    {
        using var game = new TestProject();
        using var board = new Board(new(default, 27), new());
        var shield = new ShieldBehaviour(board);
        void Pass(int frames)
        {
            for (var i = 0; i < frames; i++) Project.Current.Loop.Advance(TimeSpan.FromMilliseconds(20));
        }

        shield.InitAsActivated(5000);
        Assert.Equal(1, shield.Blend);
        shield.ChangeDuration(0);
        // 15 frames are 300 ms, which leaves the fade unfinished; the 50 frames used further down
        // are a whole second and see it through.
        Pass(15);
        var faded = shield.Blend;
        Assert.InRange(faded, .1f, .9f);
        shield.ChangeDuration(8000);
        // The renewal goes on from the blend reached so far, without a jump.
        Assert.Equal(faded, shield.Blend, 3);
        Pass(50);
        shield.ChangeDuration(9000);
        Assert.Equal(1, shield.Blend);
        shield.ChangeDuration(0);
        Pass(50);
        Assert.Equal(0, shield.Blend);
    }

    [Fact]
    public void It_warns_in_its_last_quarter_of_an_hour()
    {
        using var game = new TestProject();
        using var board = new Board(new(default, 27), new());
        var shield = new ShieldBehaviour(board);
        uint Colour(int minutes)
        {
            // The duration is in milliseconds: 14 minutes are 840,000, just under the quarter of
            // an hour at 900,000, and 16 are just over it.
            shield.ChangeDuration(minutes * 60_000L);
            return shield.Colour;
        }
        var calm = Colour(60 * 24);
        Assert.NotEqual(calm, Colour(14));
        Assert.Equal((calm, calm), (Colour(16), Colour(30)));
    }
}
