/*
 * Checks the chat of a battle, where players send each other numbered faces. A click only sends
 * the order; the bubble and the rest of the button begin when the server's message comes back,
 * which Say plays.
 */
using Engine.Widgets;

namespace Tests.Battle;

public sealed class TalkTests
{
    private static bool IsSeen(WatchedBattle battle, string id) => battle.Screen.Get<Ghost>(id).IsSeen();

    /// <summary>
    /// The message goes in as raw JSON, so 4 arrives as a number and "7" with its quotes as a
    /// string.
    /// </summary>
    private static void Say(WatchedBattle battle, string who, string message)
    {
        battle.Push("Chat.MessageSubmitted", $$"""{"participantId":{"heroId":"{{who}}"},"message":{{message}} }""");
        battle.Pass(.1);
    }

    [Fact]
    public void A_face_is_seen_when_it_comes_back_and_then_the_button_rests() => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        var button = battle.Screen.Get<GameButton>("battle.chat");
        battle.Screen.Click("battle.chat");
        battle.Screen.Picture("faces");
        battle.Screen.Click("face.4");
        // The order may carry the face as a number or as a string; the replacement makes both look
        // alike.
        Assert.Equal("""{"$type":"Chat.SubmitMessage","message":"4"}""", Assert.Single(battle.Sent).Replace(":4}", ":\"4\"}"));
        Assert.True(button.Enabled && !IsSeen(battle, "bubble.player") && !battle.Screen.Get<GameButton>("face.4").IsSeen());
        Say(battle, "own", "4");
        Assert.True(!button.Enabled && IsSeen(battle, "bubble.player"));
        battle.Pass(1.5);
        Say(battle, "own", "5"); // the older bubble must not take this one away
        battle.Pass(1.5);
        Assert.True(IsSeen(battle, "bubble.player"));
        // By now 3.3 have passed since the second face: its bubble is gone, but the button rests a
        // little longer.
        battle.Pass(1.7);
        Assert.True(!button.Enabled && !IsSeen(battle, "bubble.player"));
        battle.Pass(.5);
        Assert.True(button.Enabled);
    });

    [Theory]
    [InlineData("0", true)]
    [InlineData("\"7\"", true)]
    [InlineData("\"-1\"", false)]
    [InlineData("\"hello\"", false)]
    [InlineData("\"99999999999\"", false)]
    public void Only_numbers_are_faces(string message, bool isFace) => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        Say(battle, "other", message);
        Assert.Equal(isFace, IsSeen(battle, "bubble.opponent"));
        Assert.True(battle.Screen.Get<GameButton>("battle.chat").Enabled);
    });
}
