/*
 * Times how an open task list is sorted anew when one task is completed. The base class has filled
 * the clan; Take adds the tasks, opens their tab and completes a different one in each round.
 */
using UI;
using UI.Clans;

namespace Tests.Bench;

/// <summary>One of them is done, and jumps to the top while the player looks at them.</summary>
public sealed class ClanTaskOrder() : ClanMeasure("50 open tasks of a clan of 300 members are put in order", 5)
{
    private const int Tasks = 50;

    protected override double Take(TestScreen screen)
    {
        for (var i = 0; i < Tasks; i++) Push(Message("Added", i, false));
        UIManager.Push("clan_quest_tab");
        screen.Rest();
        var tab = UIManager.GetComponent<ClanQuestTab>()!;
        var next = Tasks;
        var taken = Best.Of(20, () =>
        {
            // Counts down from t49 to t30 in 20 rounds, so each round completes a task that was
            // still open, and not the one just moved up.
            next--;
            var time = Time(() => Push(Message("Updated", next, true)));
            Assert.Equal($"t{next:00}", tab.Tasks.First().id);
            return time;
        });
        // The base class looks for "Members: 300" after Take, which needs the info tab.
        UIManager.Close();
        UIManager.Push("clan_info_tab");
        screen.Rest();
        return taken;
    }

    /// <summary>
    /// The spaces between the closing braces matter: two in a row would be read as the end of an
    /// interpolation.
    /// </summary>
    private static string Message(string change, int id, bool isDone) => $$"""
        {"$type":"ClanEvents.ClanTask{{change}}","clanTask":{"id":"t{{id:00}}","groupId":"g{{id:00}}","$type":"Tasks.KillUnitsClanTask","unitId":"goblin",
        "numberOfUnits":100,"killedUnitsCount":50,"isCompleted":{{(isDone ? "true" : "false")}},"contributors":{"h1":20,"h2":30} } }
        """;
}
