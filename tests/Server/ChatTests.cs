/*
 * Checks who hears which chat message and what is kept of it. Messages are sent by players over
 * requests or by the console's say command, and are awaited on each player's bus. Letters builds
 * the id of a private chat and Chats looks up its entry in a player's list. The first test runs
 * two servers one after the other on the same world file, to see what outlives a restart.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class ChatTests
{
    [Fact]
    public async Task Letters_are_named_after_the_other_one_and_answered_and_kept()
    {
        using var file = new WorldFile();
        // Declared outside the first server's block, so that the same player can return to the
        // second one.
        Player guest;
        string chat;
        await using (var server = await PracticeServer.Start(new(DataFile: file, Pace: 50)))
        {
            await using var rowan = await Player.Guest(server.Address, "Rowan");
            await using var hazel = await Player.Guest(server.Address, "Hazel");
            guest = rowan;
            using var bus = await rowan.Bus();
            using var other = await hazel.Bus();
            // The text is sent as a number and must arrive as the text 42.
            await hazel.Send("POST", $"/chats/{Letters(rowan)}?{hazel.Me}", """{"$type":"Chat.SendMessage","text":42}""");
            // One letter is told to both sides, each under the other one's id: the sender finds it
            // under Rowan, the receiver under Hazel.
            var (sent, come) = (await other.Next("ChatStream.Message"), await bus.Next("ChatStream.Message"));
            Assert.Equal((Letters(rowan), Letters(hazel), "42"), ($"{sent["chatId"]}", $"{come["chatId"]}", $"{come["text"]}"));
            chat = Letters(hazel);
            // The count is that of unread letters: one for the receiver, none for the sender.
            Assert.Equal("1", $"{(await Chats(rowan))["count"]}");
            Assert.Equal("0", $"{(await Chats(hazel))["count"]}");
            await rowan.Send("POST", $"/chats/{chat}/read?{rowan.Me}");
            Assert.Equal(chat, $"{(await bus.Next("HeroEvents.MarkedAsRead"))["chatId"]}");

            await rowan.Send("POST", $"{rowan.HeroPath}/blacklist/{hazel.UserId}/{hazel.HeroId}");
            Assert.Equal(hazel.HeroId, $"{(await bus.Next("HeroEvents.BlacklistAdded"))["blockedUser"]!["heroId"]}");
            // Being on Rowan's blacklist shuts Hazel out of the private chat.
            Assert.Equal(403, (await hazel.Ask("POST", $"/chats/{Letters(rowan)}?{hazel.Me}", """{"text":"Why?"}""")).Status);

            await rowan.Send("POST", $"/chats/private:user-odo:hero-odo?{rowan.Me}", """{"text":"Odo?"}""");
            // Rowan's own letter is told on this bus too, so the condition waits for the answer.
            // It has to arrive before the server closes, since it is looked for after the restart.
            await bus.Next("ChatStream.Message", message => $"{message["heroId"]}" == "hero-odo");
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var rowan = guest.Return(server.Address);
            // The chat that was read stays read, while the answer that nobody opened still counts
            // as one.
            Assert.Equal("0", $"{(await Chats(rowan, chat))["count"]}");
            Assert.Equal("1", $"{(await Chats(rowan, "private:user-odo:hero-odo"))["count"]}");
            Assert.Equal("Hazel", $"{(await rowan.Send("GET", $"{rowan.HeroPath}/relations"))["blacklist"]![0]!["name"]}");
        }
    }

    [Fact]
    public async Task Regions_and_clans_hear_only_their_own()
    {
        await using var server = await PracticeServer.Start(new());
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        using var bus = await rowan.Bus();
        using var other = await hazel.Bus();
        await other.Send("""{"$type":"ChatCommand.SetRegion","regionId":"ru"}""");
        // Nothing answers that, so somebody speaks there until she hears him.
        for (var first = other.Next("ChatStream.Message"); !first.IsCompleted; await Task.Delay(10, TestContext.Current.CancellationToken))
            server.Command("say region:ru Odo Алло");
        server.Command("clan join @Hazel");
        await other.Next("HeroEvents.ClanUpdated");
        // The first two name no region, so each goes to that of the player after the @ sign. Rowan
        // hears nothing of what is said in Hazel's region or clan, so the first message on that
        // bus must be Hello.
        server.Command("say region Odo Привет @Hazel");
        server.Command("say region Odo Hello @Rowan");
        server.Command("say clan Ysolde Welcome @Hazel");
        Assert.Equal("Hello", $"{(await bus.Next("ChatStream.Message"))["text"]}");
        // Leftovers of the loop above may still be waiting on the bus and are passed over.
        Assert.Equal("Привет", $"{(await other.Next("ChatStream.Message", message => $"{message["text"]}" != "Алло"))["text"]}");
        Assert.Equal("clan:clan-lucerna", $"{(await other.Next("ChatStream.Message"))["chatId"]}");
        // A chat that exists but is closed to the player gives 400, an unknown one 404.
        Assert.Equal(400, (await rowan.Ask("GET", $"/chats/clan:clan-lucerna?{rowan.Me}")).Status);
        Assert.Equal(404, (await rowan.Ask("GET", $"/chats/nowhere?{rowan.Me}")).Status);
    }

    /// <summary>
    /// Looks only in the first group. Without a chat id it takes the first entry; if none fits,
    /// First throws and the test fails.
    /// </summary>
    private static async Task<JsonNode> Chats(Player player, string? chat = null) =>
        (await player.Send("GET", $"{player.HeroPath}/chats"))["groups"]![0]!["chats"]!.AsArray().First(c => chat == null || $"{c!["chatId"]}" == chat)!;

    /// <summary>
    /// The id names the person written to, so each side of a conversation uses a different one.
    /// </summary>
    private static string Letters(Player player) => $"private:{player.UserId}:{player.HeroId}";
}
