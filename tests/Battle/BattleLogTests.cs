/*
 * Checks the written log of a battle as the player reads it. The test pushes messages, opens the
 * log with a click and compares the texts of its lines from top to bottom, the newest first. It
 * then ends the battle and makes sure that the log is closed and stays so. Lines gathers the texts
 * by their height on the screen, and IsOpen asks whether the list is seen.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace Tests.Battle;

public sealed class BattleLogTests
{
    private static readonly string[] Troops = ["Archer 41", "Rider 31", "spider 46", "orc 56"];

    /// <summary>
    /// The troop falls from 250 to 170, which is 100 / 1.25 = 80 after the defence.
    /// </summary>
    private const string Blow = """
        {"agressor":"Rider","targetCellIndex":46,"actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"spider","value":170,
         "info":{"troopBiomass":250,"total":100,"physical":120,"phisycalBlock":20,"troopDefense":1.25,"critFactor":2} },{"$type":"Battle.ManaUpdated"}]}
        """;

    /// <summary>
    /// The blow of 400 is more than the 250 the troop has left, so the log must tell a loss of 250,
    /// not 400.
    /// </summary>
    private const string Deadly = """
        {"spellId":"fire","spellLevel":2,"caster":{"heroId":"own"},"participantId":{"heroId":"own"},"actions":[
         {"$type":"Battle.TroopBiomassUpdated","troopId":"orc","value":0,
          "info":{"troopBiomass":250,"total":400,"magical":400,"troopDefense":1,"critFactor":1} },
         {"$type":"Battle.EffectAdded","effect":{"effectId":"e","effectType":"burning","cellIndex":5} }]}
        """;

    /// <summary>
    /// The hero's name is changed to one with a tag in it. The tag must come out in the log as
    /// plain text, not be read as markup.
    /// </summary>
    [Fact]
    public void Every_deed_is_written_down_and_read_from_the_newest_on() => WatchedBattle.Play(Troops, battle =>
    {
        battle.Push("Battle.TurnSwitched", """{"damageFactor":1.25,"turnSwitchCount":1}""");
        battle.Push("Battle.Attacked", Blow);
        battle.Push("Battle.Spelled", """{"spellId":"fire","participantId":{"heroId":"own"}}""");
        // A troop that the battle does not know leaves no line; the expected list has none for
        // this message.
        battle.Push("Battle.Attacked", """{"agressor":"nobody","actions":[{"$type":"Battle.TroopDestroyed","troopId":"nobody"}]}""");
        battle.Push("Battle.Spelled", Deadly);
        battle.Push("Battle.TroopActed", """
            {"id":"Rider","actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"Rider","value":240,
            "info":{"troopBiomass":250,"total":10,"physical":10,"troopDefense":1,"critFactor":1} }]}
            """);
        battle.Screen.Click("battle.log");
        // Pushed while the log is open: the new line must still appear, and at the top.
        battle.Push("Battle.DefensiveStanceUpdated", """{"troopId":"Archer","isDefensive":true}""");
        battle.Screen.Frames(2);
        // The numbers of a blow are physical, magical, total, critical factor if any, defence,
        // final loss and deaths. For Blow that is (120 - 20) / 2 = 50, none, 50, ×2, -20, -80 and
        // -1. A loss from 250 to 240 kills nobody and ends with a dash.
        Assert.Equal(
        [
            "takes a defensive stance", "10 - 10 0 -10 -", "A troop of peasants is wiped out", "- 400 400 0 -250 -3", "<b>Rowan casts", "50 - 50 ×2 -20 -80 -1",
            "A new round begins. Force of blows: ×1.25.",
        ], Lines(battle));
        battle.Screen.Picture("log");

        // The end of the battle closes the open log, and the click after it must not open it
        // again.
        battle.Push("Battle.Finished", """{"status":"win"}""");
        battle.Screen.Frames(2);
        Assert.False(IsOpen(battle));
        battle.Screen.Click("battle.log");
        Assert.False(IsOpen(battle));
    }, more: $$"""{"participants":{{PlayedBattle.StateOf(Troops)["participants"]!.ToJsonString().Replace("Rowan", "<b>Rowan")}}}""");

    private static bool IsOpen(WatchedBattle battle) => battle.Screen.Get<ScrollView>("log.lines").IsSeen();

    /// <summary>Without signs and the counts of the badges.</summary>
    private static string[] Lines(WatchedBattle battle) =>
        [.. battle.Screen.Get<ScrollView>("log.lines").Content!.GetChildren(false).OrderBy(line => line.ToGlobal(Point.Zero).Y)
            .Select(line => string.Join(' ', line.GetChildren(true).OfType<RichLabel>()
                .Select(label => Markup.Plain(label.Text).Replace("\n", " ").Trim()).Where(text => text is not ("" or ['x', ..]))))];
}
