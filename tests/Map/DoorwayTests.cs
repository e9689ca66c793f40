using Autofac;
using Player;
using StrategicalMap;
using UI;

namespace Tests.Map;

/// <summary>Nobody may be shut up in a place that he believes to have left, or never entered.</summary>
public class DoorwayTests
{
    private const string Entered = """{"$type":"HeroEvents.CityEntered","locationId":"vale","cityId":"arch"}""", Left = """{"$type":"Reflection.LeaveCity"}""";

    [Fact]
    public void Whoever_is_let_in_when_nobody_waits_any_more_is_led_out()
    {
        using var game = new TestProject(install: builder => builder.RegisterType<ComponentRegistry>().SingleInstance());
        var (line, doorway) = Make();
        var inside = 0;
        doorway.Enter("arch", () => inside++);
        line.Push(Entered);
        Assert.Equal((1, 1), (inside, line.Sent.Count));

        // The consent comes after the refusal, so the callback must not run again and the hero is
        // sent out at once.
        doorway.Enter("arch", () => inside++);
        line.Push("""{"$type":"Reflection.CityEnteringCanceled","reason":"far"}""");
        line.Push(Entered);
        Assert.Equal((1, Left), (inside, line.Sent.Last()));

        line.Sent.Clear();
        doorway.Enter("arch", () => inside++);
        line.Lose();
        // Here the consent finds the line down. The count stays at 1, the request alone, until the
        // line is up and LeaveCity can follow.
        line.Push(Entered);
        Pass();
        Assert.Equal((1, 1), (inside, line.Sent.Count));
        line.IsUp = true;
        Pass();
        Assert.Equal((1, Left), (inside, line.Sent.Last()));
    }

    /// <summary>
    /// With no news the delayed departure is sent once. Word that the city was left or a location
    /// entered makes it needless, so nothing is sent.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("""{"$type":"HeroEvents.CityLeft"}""", 0)]
    [InlineData("""{"$type":"HeroEvents.LocationEntered","locationId":"fen"}""", 0)]
    public void Who_leaves_while_the_line_is_down_leaves_later_unless_he_has_gone_already(string meanwhile, int expected)
    {
        using var game = new TestProject(install: builder => builder.RegisterType<ComponentRegistry>().SingleInstance());
        var (line, doorway) = Make();
        line.Push(Entered);
        line.Lose();
        doorway.Leave();
        Pass();
        if (meanwhile != "") line.Push(meanwhile);
        Pass();
        line.IsUp = true;
        Pass();
        Assert.Equal(expected, line.Sent.Count);
    }

    /// <summary>
    /// Needs a TestProject made beforehand, because the doorway runs on the loop of the current
    /// project.
    /// </summary>
    private static (Line, Doorway) Make()
    {
        var line = new Line();
        var state = new HeroStateHolder();
        return (line, new(line, new StateController(line, state), state, Project.Current.Loop));
    }

    private static void Pass()
    {
        for (var i = 0; i < 3; i++) Project.Current.Loop.Advance(TimeSpan.FromMilliseconds(20));
    }
}
