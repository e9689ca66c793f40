/*
 * Plays the tutorial from the first enemy to the last on a server started with IsAuto. Each round
 * enters the map anew, meets the waiting bot, follows the invitation into battle and waits for the
 * win. The bus stays open throughout and is read at the end for the outcome.
 */
using Practice;

namespace Tests.Server;

public class LessonTests
{
    [Fact]
    public async Task Tutorial_leads_through_three_battles_against_other_enemies()
    {
        await using var server = await PracticeServer.Start(new(Pace: 200, IsAuto: true));
        await using var player = await Player.Guest(server.Address);
        player.HeroId = await Legend();
        var bus = await player.Bus();
        foreach (var enemy in new[] { "spider", "troll", "dragon_dark" })
        {
            // Two wins do not yet end the tutorial, so the state must still name the same hero.
            Assert.Equal(player.HeroId, await Legend());
            // The map and battle lines close at the end of each round, the battle first, before
            // the next round enters again.
            using var map = (await player.EnterMap()).Map;
            var waiting = await map.Next("Reflection.Bot", m => $"{m["id"]}".StartsWith("lesson", StringComparison.Ordinal));
            Assert.Equal(enemy, $"{waiting["templateId"]}");
            var invitation = await player.Meet(map, $"{waiting["id"]}");
            // The spider was quicker than the challenge, which is answered by the same battle.
            if (enemy == "spider") Assert.Equal($"{invitation["battleId"]}", $"{(await map.Next("Reflection.HeroIsAttacked"))["battleId"]}");
            using var battle = await player.Fight(invitation);
            var state = await battle.Next("Battle.State");
            // Heroes carry a heroId, so the participant without one is the enemy.
            var opponent = state["participants"]!.AsArray().First(p => p!["id"]!["heroId"] == null)!;
            Assert.Equal(enemy, $"{opponent["troops"]![0]!["unit"]!["typeId"]}");
            // The test sends no moves of its own, so the battle must be won without them.
            Assert.Equal("win", $"{(await battle.Next("Battle.Finished"))["status"]}");
        }
        Assert.True((await bus.Next("UserEvents.SuperHeroUpdated"))["isTutorialWin"]!.GetValue<bool>());
        Assert.Equal("", await Legend());

        async Task<string> Legend() => $"{(await player.Send("GET", $"/users/{player.UserId}/state"))["superHeroId"]}";
    }
}
