/*
 * Checks what the chat model keeps, without a window or a server. The first two tests feed
 * ChatData directly; the last puts a ChatNetEmitter between it and a Line whose Sent list shows
 * what would go out. Messages are told apart by their second alone.
 */
using Chat;
using Player;

namespace Tests.Social;

public class ChatModelTests
{
    private const string Odo = "private:u:odo", Maelis = "private:u:maelis";

    [Fact]
    public void What_is_pushed_while_a_chat_loads_is_neither_lost_nor_doubled()
    {
        var data = new ChatData();
        // Nobody has asked for this chat yet, so the message is not kept; it will be part of the
        // history once that is fetched.
        data.AddMessage(Odo, Said(1));
        Assert.Empty(data.GetMessages(Odo));
        data.AwaitMessages(Odo);
        data.AddMessage(Odo, Said(70));
        data.AddMessage(Odo, Said(71));
        // The history 1 to 70 meets the pushed 70 and 71, and 72 follows. 70 counts once, which
        // makes 72 messages, and the last 50 of them are 23 to 72.
        data.SetMessages(Odo, [.. Enumerable.Range(1, 70).Select(Said)]);
        data.AddMessage(Odo, Said(72));
        Assert.Equal(Enumerable.Range(23, 50).Select(Said), data.GetMessages(Odo));
    }

    [Fact]
    public void Letters_count_by_who_sent_them_and_the_newest_stand_last()
    {
        var data = new ChatData();
        data.SetContacts([new(20, Hero("odo")), new(10, Hero("maelis"))], [Hero("ysolde")], [Hero("odo"), Hero("stranger")]);
        foreach (var chat in (string[])[Odo, Maelis, "private:u:ysolde", "clan:c"]) data.SetChatRead(chat, false);
        // Four chats are unread, but only Odo and Maelis count: Ysolde stands in the second list,
        // and the clan's chat holds no letters.
        Assert.Equal(2, data.CountUnreadLetters());
        data.SetChatRead(Odo, true);
        Assert.Equal((1, false), (data.CountUnreadLetters(), data.HasUnreadMessages(Odo)));
        Assert.Equal(["maelis", "odo"], data.ContactList.Select(hero => hero.HeroId));
        data.AddMessage(Maelis, Said(1));
        // A new message moves Maelis behind Odo, though her contact came with the smaller number.
        Assert.Equal(["odo", "maelis"], data.ContactList.Select(hero => hero.HeroId));
        Assert.Equal(["stranger", "odo"], data.Favorites.Select(hero => hero.HeroId));
    }

    [Fact]
    public void A_region_is_chosen_anew_after_a_break_and_fetched_anew_after_another()
    {
        var (data, line) = (new ChatData(), new Line());
        var emitter = new ChatNetEmitter(StandIn.For<IHeroStateHolder>(), line, data, StandIn.For<INotifier>());
        data.Renew();
        Assert.Empty(line.Sent);
        emitter.SelectChat("region:en");
        data.SetMessages("region:en", [Said(1)]);
        emitter.SelectChat(Odo);
        emitter.SelectChat("region:en");
        Assert.True(data.IsValid("region:en"));
        // Emptied so that Assert.Single sees only what Renew sends for the chosen region.
        line.Sent.Clear();
        data.Renew();
        Assert.Contains("\"en\"", Assert.Single(line.Sent));
        data.SetMessages("region:en", [Said(1)]);
        emitter.SelectChat("region:ru");
        emitter.SelectChat("region:en");
        // After Renew the messages serve until the chat is left; coming back to it, they no longer
        // count as valid.
        Assert.False(data.IsValid("region:en"));
    }

    private static ShortHeroProfile Hero(string id) => new("u", id, id);
    /// <summary>
    /// The same second gives an equal message, which lets the test compare whole sequences.
    /// </summary>
    private static MessageData Said(int second) => new("Hello", "u", "odo", "Odo", DateTime.UnixEpoch.AddSeconds(second));
}
