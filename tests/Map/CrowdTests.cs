/*
 * Drives a map drawn from text through the news a server would send, and checks what becomes of
 * the other heroes and bots on it. A test pushes messages, lets the map run with Pass, Until or
 * Walk, and then reads the crowd entry, its piece and its collider, or the messages sent over the
 * line. Time must pass between news and check wherever walking or loading is involved, because
 * both go on after the message has been taken in.
 */
using System.Text.Json.Nodes;
using Autofac;
using Microsoft.Xna.Framework;
using Player;
using QMNet;
using StrategicalMap;

namespace Tests.Map;

public class CrowdTests
{
    /// <summary>
    /// Ten columns by eight rows. The h puts the player's own hero on cell 0,0, which the tests
    /// rely on when they tap, share its cell or check that it has not moved.
    /// </summary>
    private static readonly string[] Meadow = ["h.........", .. Enumerable.Repeat("..........", 7)];

    [Fact]
    public void Others_come_step_fight_and_go() => PlayedMap.Play(Meadow, map =>
    {
        // Coming and moving do not make an entry in the crowd for an unknown id; only the
        // description in Reflection.Hero does.
        map.Push("Reflection.HeroIsCome", "maelis", 5, 4);
        map.Push("Reflection.CoordinateChanged", "maelis", 5, 4);
        Assert.Null(map.Crowd.Find("maelis"));

        map.Push("Reflection.Hero", "maelis", more: ",\"raceId\":\"elf\",\"classId\":\"mage\",\"name\":\"<b>M\"");
        var maelis = map.Crowd.Find("maelis")!;
        Assert.False(maelis.Piece.IsVisible || maelis.Collider.Enabled);
        // A status alone does not make a hero clickable. It is described by now but has not come,
        // so the collider has to stay off.
        map.Push("Reflection.StatusChanged", "maelis", more: ",\"status\":\"map\"");
        Assert.False(maelis.Collider.Enabled);

        // A hero who comes in the middle of a battle is seen but cannot be clicked until its
        // status turns to map.
        map.Push("Reflection.HeroIsCome", "maelis", 5, 4, ",\"status\":\"battle\",\"shieldDuration\":5000");
        map.Until(() => maelis.Piece.IsVisible);
        Assert.Equal((false, true, HeroStatus.Battle), (maelis.Collider.Enabled, ((HeroBehaviour)maelis).HasShield, maelis.Status));
        map.Push("Reflection.StatusChanged", "maelis", more: ",\"status\":\"map\"");
        Assert.True(maelis.Collider.Enabled);

        // Three steps arrive at once and must be walked one after another. Z falls as the row
        // number grows, so after the pass the hero has to be between row 5 and row 6, not yet at
        // row 7.
        foreach (var y in new[] { 5, 6, 7 }) map.Push("Reflection.CoordinateChanged", "maelis", 5, y);
        map.Pass(40);
        Assert.InRange(maelis.ScenePosition.Z, map.Map.GetScenePosition(5, 6).Z, map.Map.GetScenePosition(5, 5).Z);
        // Out of sight it walks no further, wherever it was going, and comes again without a shield.
        map.Push("Reflection.HeroIsGone", "maelis");
        map.Push("Reflection.HeroIsCome", "maelis", 1, 1);
        map.Pass(100);
        Assert.Equal((map.Map.GetScenePosition(1, 1), false), (maelis.ScenePosition, ((HeroBehaviour)maelis).HasShield));

        map.Push("Reflection.HeroDisconnected", "maelis");
        Assert.Equal((null, false), (map.Crowd.Find("maelis"), maelis.Piece.IsOnBoard));
        // The player's own hero does not listen to such news.
        map.Push("Reflection.CoordinateChanged", x: 4, y: 4);
        // Pushed without an id, the news concerns the own hero. The move to 4,4 and the
        // disconnection leave it on 0,0, while going and coming are heeded and also set the
        // respawn point.
        map.Push("Reflection.HeroDisconnected");
        Assert.Equal(new GridPosition(0, 0), map.Controller.hero!.Position);
        map.Push("Reflection.HeroIsGone");
        map.Push("Reflection.HeroIsCome", x: 3, y: 2);
        Assert.Equal((false, new GridPosition(3, 2)), (map.Controller.hero.IsHidden, map.Locations.HeroRespawnPoint));
    });

    [Fact]
    public void A_click_on_a_name_means_whom_it_names() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Hero", "maelis", more: ",\"raceId\":\"elf\",\"classId\":\"mage\",\"name\":\"Maelis\"");
        map.Push("Reflection.HeroIsCome", "maelis", 5, 4, ",\"status\":\"map\"");
        var (maelis, scouted) = (map.Crowd.Find("maelis")!, 0);
        maelis.scout += _ => scouted++;
        map.Until(() => maelis.Piece.IsVisible);
        map.Screen.Frames(3);
        // The click lands 14 pixels below the point where the piece is shown. It has to count as a
        // click on maelis and not on the ground, so no walk may begin.
        map.Screen.Click(map.Map.Board.Camera.ToScreen(maelis.Piece.Shown).ToPoint() + new Point(0, 14));
        Assert.Equal((1, true), (scouted, map.Controller.Walk!.finishedMoving));
    });

    [Fact]
    public void Bots_fall_lie_and_rise() => PlayedMap.Play(Meadow, map =>
    {
        const string aWolf = ",\"modelId\":\"wolf\",\"templateId\":\"wolf\",\"aggressiveness\":250,\"status\":";
        // The status post-battle lays the wolf down and switches its collider off from the start.
        map.Push("Reflection.Bot", "wolf-1", 6, 6, aWolf + "\"post-battle\"");
        var wolf = map.Crowd.Find("wolf-1")!;
        Assert.Equal((true, false), (wolf.Piece.IsDown, wolf.Collider.Enabled));
        // The step to 6,7 is overtaken by a full description at 1,1. That one must reuse the same
        // entry, raise the wolf and put it exactly on its cell, without the older step pulling it
        // away.
        map.Push("Reflection.BotMoved", "wolf-1", 6, 7);
        map.Push("Reflection.Bot", "wolf-1", 1, 1, aWolf + "\"map\"");
        map.Pass(60);
        Assert.Same(wolf, map.Crowd.Find("wolf-1"));
        Assert.Equal((false, true, map.Map.GetScenePosition(1, 1)), (wolf.Piece.IsDown, wolf.Collider.Enabled, wolf.ScenePosition));
        Assert.True(wolf.Collider.IsChallengeShown);

        // Unlike a hero it is still seen where it was seen last.
        map.Push("Reflection.HeroIsGone", "wolf-1");
        Assert.True(wolf.Piece.IsVisible && wolf.Collider.Enabled && wolf.Collider.IsChallengeShown);
        // A model that is not known falls back to the peasant, so the bot still gets a figure.
        map.Push("Reflection.Bot", "dream", 3, 3, ",\"modelId\":\"no such thing\"");
        Assert.Equal("peasant", map.Crowd.Find("dream")!.Type);
    });

    [Fact]
    public void Quests_mark_whom_they_want_beaten() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Bot", "wolf-1", 6, 6, ",\"modelId\":\"wolf\",\"templateId\":\"wolf\"");
        I18N.Instance.SetServerStrings("bot.bear=Bear");
        map.Push("Reflection.Bot", "bear-1", 3, 3, ",\"modelId\":\"bear\",\"templateId\":\"bear\"");
        var quests = map.Scope.Resolve<IHeroQuests>();
        // The caption appears only because the bear is wanted. Once the update turns the same
        // quest to wolves, the bear loses its name along with the mark.
        quests.AddQuest(JsonNode.Parse("""{"id":"q","task":{"$type":"Quests.KillBotsByTemplateIdTask","templateId":"bear","required":1}}"""));
        Assert.Equal("<sprite=39>Bear", map.Crowd.Find("bear-1")!.Caption);
        quests.UpdateQuestTask(JsonNode.Parse("""{"questId":"q","task":{"$type":"Quests.KillBotsByTemplateIdTask","templateId":"wolf","required":1}}"""));
        Assert.Equal("", map.Crowd.Find("bear-1")!.Caption);
    });

    [Fact]
    public void Who_shares_the_cell_of_the_own_hero_stands_beside_it() => PlayedMap.Play(Meadow, map =>
    {
        foreach (var id in new[] { "wolf", "bear" }) map.Push("Reflection.Bot", id, 0, 0, ",\"modelId\":\"wolf\"");
        map.Pass(2);
        var places = new[] { "own", "wolf", "bear" }.Select(id => map.Crowd.Find(id)!.Piece.Place).ToArray();
        // Each of the three pairs must stand at least .6 apart, so that no piece hides another,
        // and at most 2, so that they still seem to share the cell.
        foreach (var (a, b) in new[] { (0, 1), (0, 2), (1, 2) }) Assert.InRange(Microsoft.Xna.Framework.Vector3.Distance(places[a], places[b]), .6f, 2);
        map.Tap(5, 0);
        map.Walk();
        map.Pass(2);
        // With the own hero gone from the cell, the wolf moves back from its place at the side to
        // the cell's own spot.
        Assert.Equal(map.Map.ToBoard(map.Map.GetScenePosition(0, 0)), map.Crowd.Find("wolf")!.Piece.Place);
    });

    /// <summary>
    /// 25 is the last chance tested at level 0 and 26 already gives 1. Beyond 100 the level stays
    /// at 3, however large the number.
    /// </summary>
    [Theory, InlineData(1, 0), InlineData(25, 0), InlineData(26, 1), InlineData(100, 3), InlineData(1000, 3)]
    public void The_likelier_an_attack_the_fiercer_the_ground(int chance, int level) => Assert.Equal(level, AggressivenessController.Level(chance));

    [Fact]
    public void A_restored_line_finds_the_same_map_and_those_who_are_still_there() => PlayedMap.Play(Meadow, map =>
    {
        var (controller, answer) = (map.Controller, map.Line.Answer);
        foreach (var id in new[] { "wolf", "bear" }) map.Push("Reflection.Bot", id, 6, 6, ",\"modelId\":\"wolf\"");
        map.Tap(5, 0);
        map.Pass(40);
        map.Line.Lose();
        // The walk begun before the loss is brought to its end first, so that the empty way after
        // the next tap shows that no new walk starts while the line is down.
        map.Walk();
        map.Tap(5, 3);
        Assert.Equal("", map.Walk());

        // On restoring, the server names the hero on a new cell and only the wolf. The bear goes
        // unmentioned, so it has to vanish, while the controller itself is kept.
        map.Line.Answer = () =>
        {
            map.Push("Reflection.FullHero", x: 2, y: 1);
            map.Push("Reflection.Bot", "wolf", 7, 7);
        };
        map.Line.Restore();
        map.Pass(200);
        Assert.Same(controller, map.Controller);
        Assert.Equal(map.Map.GetScenePosition(2, 1), controller.hero!.ScenePosition);
        Assert.Equal((true, null), (map.Crowd.Find("wolf")?.Piece.IsOnBoard, map.Crowd.Find("bear")));
        map.Tap(3, 1);
        Assert.Equal("2,1 3,1", map.Walk());

        // Another land cannot be shown by this map.
        map.Line.Lose();
        map.Line.Answer = answer;
        // The usual answer is put back and a location with another id and nine columns replaces
        // the meadow, so restoring has to end in a new controller.
        map.Line.Push(JsonNode.Parse("""{"$type":"World.Location","id":"dale","columns":9,"rows":8}""")!);
        map.Line.Restore();
        map.Screen.Until(() => map.Line.Waits == false && map.Controller != controller, "the other land is there");
    });

    [Fact]
    public void A_map_loaded_anew_leaves_nothing_behind() => PlayedMap.Play(Meadow, map =>
    {
        var board = map.Map.Board;
        map.Push("Reflection.Bot", "wolf", 6, 6, ",\"modelId\":\"wolf\"");
        var (old, pieces) = (map.Controller, board.Pieces.Count);
        map.Push("Reflection.LocationChanged");
        map.Screen.Until(() => map.Line.Waits == false, "the map is back");
        Assert.NotSame(old, map.Controller);
        // The same board outlives the reload. One piece fewer than before means that only the wolf
        // is missing and that the old hero's piece was not left beside the new one.
        Assert.Equal(pieces - 1, board.Pieces.Count);
        Assert.Null(map.Crowd.Find("wolf"));

        map.Push("Reflection.Bot", "wolf", 2, 1, ",\"modelId\":\"wolf\"");
        map.Tap(5, 0);
        map.Walk();
        map.Controller.TargetSelected("wolf");
        map.Walk();
        // A controller that survived the reload would send a challenge of its own, so a second one
        // would betray it.
        Assert.InRange(map.Line.Sent.Count(m => m.Text("$type") == "Reflection.Challenge"), 0, 1);
        Assert.False(old.IsAlive);
    });

    [Fact]
    public void Whoever_hears_news_on_a_chase_stops_and_attacks_nobody_from_afar() => PlayedMap.Play(["h............."], map =>
    {
        map.Push("Reflection.Bot", "wolf", 13, 0, ",\"modelId\":\"wolf\"");
        map.Controller.TargetSelected("wolf");
        map.Pass(20);
        // The journal news comes while the hero is still on its way to the wolf at 13,0. It has to
        // halt by column 9 at the latest, without sending a challenge.
        map.Line.Push(JsonNode.Parse("""
            {"$type":"HeroEvents.QuestJournalUpdatedEx","questId":"q","journalItem":{"journalItemId":"1","$type":"Quests.TextNode","text":"t"} }
            """)!);
        map.Until(() => map.Controller.Walk!.finishedMoving);
        Assert.DoesNotContain(map.Line.Sent, message => message.Text("$type") == "Reflection.Challenge");
        Assert.InRange(map.Controller.hero!.Position.x, 0, 9);
    });
}
