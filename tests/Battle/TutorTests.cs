/*
 * Checks what helps a newcomer in battle: the help page at the start, the hints with their arrow,
 * and the choice of the lesson. The hero given as Legend turns the tutorial on, while "{}" is
 * somebody else. Most tests close the help first, then hand the word to troops and read the hint
 * after a short Pass, because it does not come at once. Which help page is due lies in the stored
 * settings, filled in before the battle is played.
 */
using Engine.Settings;
using Engine.Widgets;
using Quillmere.Battle;

namespace Tests.Battle;

public sealed class TutorTests
{
    private const string Legend = """{"raceId":"super-hero"}""";

    /// <summary>
    /// A hidden label counts as no hint, whatever text it still holds.
    /// </summary>
    private static string Hint(WatchedBattle battle) => battle.Screen.Get<RichLabel>("tutor.hint") is var hint && hint.IsSeen() ? hint.Text : "";
    private static bool Points(WatchedBattle battle) => battle.Screen.Get<Ghost>("tutor.arrow").IsSeen();

    /// <summary>
    /// The count is of switches done, so 1 means that round 2 begins.
    /// </summary>
    private static void Round(WatchedBattle battle) => battle.Push("Battle.TurnSwitched", """{"damageFactor":1,"turnSwitchCount":1}""");

    [Fact]
    public void The_clock_waits_for_who_reads_a_lesson() => WatchedBattle.Play(["Archer 41 type=archer", "spider 46 type=spider"], battle =>
    {
        battle.HandOver("Archer");
        battle.Pass(60);
        Assert.Empty(battle.Sent);
        battle.Screen.Click("help.close");
        // The time spent on reading does not count: 60 went by without an order, and after closing
        // it is still quiet at 20, while at 35 the turn is given up.
        battle.Pass(20);
        Assert.Empty(battle.Sent);
        battle.Pass(15);
        Assert.Equal("{SwitchTurn}", PlayedBattle.Take(battle.Sent));
    }, hero: Legend);

    [Fact]
    public void Hints_are_used_up_and_never_come_after_the_order() => WatchedBattle.Play(
        ["Archer 41 type=archer charges=9", "Knight 61 type=paladin", "spider 46 type=spider"], battle =>
    {
        battle.Screen.Click("help.close");
        battle.HandOver("Archer");
        battle.Pass(.1);
        Assert.StartsWith("Archers strike", Hint(battle));
        Assert.True(Points(battle));
        battle.Screen.Frames(2);
        battle.Screen.Picture("hint");
        // Whoever only looks cannot do what it tells.
        foreach (var opacity in new[] { 0, 1 })
        {
            battle.Screen.Click("battle.info");
            Assert.Equal(opacity, battle.Screen.Get<Ghost>("tutor.arrow").Opacity);
        }
        battle.HandOver("spider");
        battle.Pass(.1);
        Assert.True(Hint(battle) == "" && !Points(battle));

        battle.Push("Battle.TroopMoved", """{"troopId":"spider","cellIndex":44}""");
        battle.HandOver("Knight");
        Assert.Equal("", Hint(battle)); // it waits until nothing moves
        // The order is given while the Knight's hint still waits for the spider's move to end, so
        // the hint must not turn up afterwards.
        battle.Screen.Click("battle.end-turn");
        battle.Rest();
        Assert.True(Hint(battle) == "" && !Points(battle));

        battle.HandOver("Archer");
        battle.Pass(.1);
        // The Archer has had this hint already, and a second turn does not bring it again.
        Assert.Equal("", Hint(battle));
        Round(battle);
        battle.Pass(.1);
        Assert.StartsWith("Round 2", Hint(battle));
        // The hint about the round stays when the enemy gets the word, unlike the one about the
        // Archer above.
        battle.HandOver("spider");
        Assert.StartsWith("Round 2", Hint(battle));
    }, hero: Legend);

    [Fact]
    public void Spells_have_their_round_and_their_target() => WatchedBattle.Play(["Archer 41 type=archer", "troll 46 type=troll"], battle =>
    {
        battle.Screen.Click("help.close");
        battle.Pass(.1);
        battle.HandOver("Archer");
        battle.Pass(.1);
        Assert.True(Hint(battle).StartsWith("You can cast") && Points(battle));
        battle.HandOver("Archer");
        // Once the server has counted a spell of the own hero, the next turn must come without the
        // arrow.
        battle.Push("Battle.SpellCountUpdated", """{"participantId":{"heroId":"own"},"value":1}""");
        battle.HandOver("Archer");
        battle.Pass(.1);
        Assert.False(Points(battle));
    }, hero: Legend);

    [Theory]
    [InlineData(true, "spider", "TutorFirst")]
    [InlineData(true, "troll", "TutorSecond")]
    [InlineData(true, "dragon_dark", "TutorThird")]
    [InlineData(true, "goblin", "Default")]
    [InlineData(true, null, "Default")]
    [InlineData(false, "spider", "Default")]
    public void Each_battle_has_its_lesson(bool isTutorialHero, string? enemy, string lesson)
    {
        Assert.Equal(lesson, BattleTutorSettings.GetSettingsId(isTutorialHero, enemy));
        // The name chosen must also exist among the loaded settings, so renaming it in one place
        // only fails here.
        Assert.Contains(lesson, BattleTutorSettings.Load().Keys);
    }

    /// <summary>The second one is played by somebody else, who must not turn the page.</summary>
    [Theory]
    [InlineData(Legend, 0, "Orders", 1)]
    [InlineData(Legend, 2, "Wits", 3)]
    [InlineData(Legend, 0, "Magic", 2, "a battle that ended unseen")]
    [InlineData(Legend, 3, "", 3)]
    [InlineData("{}", 1, "", 1)]
    public void The_tutorial_shows_another_page_in_each_battle(string hero, int stored, string title, int after, string readIn = "") =>
        WatchedBattle.Play(["Archer 41", "spider 46"], battle =>
    {
        Assert.Equal(title != "", battle.Screen.Shows("To arms!"));
        // No more than one page may show, and with an empty title none of the three.
        foreach (var page in new[] { "Orders", "Magic", "Wits" }) Assert.Equal(page == title, battle.Screen.Shows(page));
        battle.Push("Battle.Finished", """{"status":"win"}""");
        battle.Screen.Frames(2);
        // The stored number counts pages done: 0 shows "Orders" and becomes 1, 2 shows "Wits" and
        // becomes 3, and 3 shows nothing more.
        Assert.Equal(after, Project.Get<StoredSettings>().GetInt("BattleHelpShowed"));
    }, hero: hero, prepare: () =>
    {
        Project.Get<StoredSettings>().Set("BattleHelpShowed", stored);
        // A page read in another battle counts as done even though that battle's end was never
        // seen: with 0 stored, "Magic" is shown instead of "Orders" and 2 is kept.
        Project.Get<StoredSettings>().Set("BattleHelpReadIn", readIn);
    });
}
