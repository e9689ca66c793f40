/*
 * Tests how the hero walks and chases, and what the server is told of it. A tap or TargetSelected
 * sets the goal, time is passed, and PlayedMap.Walk returns the cells sent until the hero rests.
 * The server's side is pushed by hand: bots that move, steps that are cancelled, heroes that
 * leave.
 */
using QMNet;
using StrategicalMap;

namespace Tests.Map;

public class WalkTests
{
    /// <summary>
    /// A field of 12 by 12 open cells with the hero at (6,5).
    /// </summary>
    private static readonly string[] Meadow = [.. Enumerable.Repeat(new string('.', 12), 5), "......h.....", .. Enumerable.Repeat(new string('.', 12), 6)];

    [Fact]
    public void A_tap_leads_there_and_each_cell_is_told_once() => PlayedMap.Play(
    [
        "..........",
        "..........",
        "..........",
        "...h#.....",
        "....#.....",
        ".o..#.....",
        "..........",
    ], map =>
    {
        map.Tap(5, 3);
        // The wall fills column 4 from row 3 to 5, so the way leads over row 2. The cell the hero
        // starts from is told too.
        Assert.Equal("3,3 3,2 4,2 5,2 5,3", map.Walk());
        Assert.Equal((new GridPosition(5, 3), new GridPosition(5, 3)), (map.Locations.HeroRespawnPoint, map.Controller.hero!.Position));
        Assert.Equal(map.Map.GetScenePosition(5, 3), map.Controller.hero.ScenePosition);

        // The city cannot be entered on foot: the hero goes beside it.
        map.Tap(1, 5);
        Assert.EndsWith(" 2,4", map.Walk());
        // Its roofs hide the ground behind it.
        map.Tap(2, 4);
        Assert.Equal("", map.Walk());
    });

    [Fact]
    public void A_new_goal_is_planned_from_the_last_cell_told() => PlayedMap.Play(Meadow, map =>
    {
        map.Tap(9, 5);
        map.Until(() => map.Locations.HeroRespawnPoint == new GridPosition(7, 5));
        map.Tap(7, 7);
        // The first way told 6,5 and 7,5. The second starts at the last of these, not where the
        // hero is seen, and so tells 7,5 once more.
        Assert.Equal("6,5 7,5 7,5 7,6 7,7", map.Walk());
    });

    [Fact]
    public void Who_is_put_back_in_the_middle_of_a_step_says_nothing_more() => PlayedMap.Play(Meadow, map =>
    {
        map.Tap(9, 5);
        map.Until(() => map.Locations.HeroRespawnPoint == new GridPosition(7, 5));
        // These few steps bring the hero between two cells, so the cancelling comes while a step
        // is under way.
        map.Pass(3);
        map.Push("Reflection.MoveIsCancelled", x: 5, y: 4);
        Assert.Equal("6,5 7,5", map.Walk());
        map.Pass(50);
        // Both the cell in the books and the place in the scene must go back, or the next way
        // would start from the wrong one.
        Assert.Equal((new GridPosition(5, 4), map.Map.GetScenePosition(5, 4)), (map.Locations.HeroRespawnPoint, map.Controller.hero!.ScenePosition));

        // The same goal may be tried again.
        map.Tap(9, 5);
        Assert.EndsWith("9,5", map.Walk());
    });

    [Fact]
    public void A_bot_is_chased_however_quick_it_is_and_challenged_once() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Bot", "wolf", 10, 8, ",\"modelId\":\"wolf\"");
        map.Controller.TargetSelected("wolf");
        // The loop ends with the first challenge or after 200 rounds; in the latter case the
        // assertion at the end finds none and fails.
        for (var i = 0; i < 200 && map.Line.Sent.All(m => m.Text("$type") != "Reflection.Challenge"); i++)
        {
            // It runs to and fro, four steps for one of the hero's.
            map.Push("Reflection.BotMoved", "wolf", 10 + i % 2, 8);
            map.Pass(7);
        }
        // More time passes so that a second challenge would have the chance to show up.
        map.Pass(100);
        Assert.Equal("wolf", Assert.Single(map.Line.Sent, m => m.Text("$type") == "Reflection.Challenge").Text("opponentId"));
    });

    [Fact]
    public void After_a_chase_the_earlier_goal_can_be_tapped_again() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Bot", "wolf", 1, 10, ",\"modelId\":\"wolf\"");
        map.Tap(9, 5);
        map.Pass(20);
        map.Controller.TargetSelected("wolf");
        map.Pass(20);
        // Where it is put anew, it is followed too.
        map.Push("Reflection.Bot", "wolf", 0, 1);
        map.Pass(150);
        // The hero set out from row 5, and the wolf was first at row 10, so a smaller y proves
        // that the new place at (0,1) is being followed.
        Assert.True(map.Controller.hero!.Position.y < 5);
        map.Tap(9, 5);
        Assert.EndsWith("9,5", map.Walk());
    });

    [Fact]
    public void Whose_target_leaves_the_chase_ends() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Hero", "maelis", more: ",\"raceId\":\"elf\",\"classId\":\"mage\",\"name\":\"Maelis\"");
        map.Push("Reflection.HeroIsCome", "maelis", 11, 11);
        map.Controller.TargetSelected("maelis");
        map.Pass(30);
        map.Push("Reflection.HeroDisconnected", "maelis");
        // Walk also empties Sent, so the last assertion covers just the time after the hero came
        // to rest.
        map.Walk();
        map.Pass(50);
        Assert.Empty(map.Line.Sent);
    });
}
