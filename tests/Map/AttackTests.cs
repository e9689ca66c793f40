using Microsoft.Xna.Framework.Input;
using QMNet;
using UI;

namespace Tests.Map;

public class AttackTests
{
    private static readonly string[] Meadow = ["h.........", .. Enumerable.Repeat("..........", 7)];

    private static string[] Said(PlayedMap map) => [.. map.Line.Sent.Select(m => m.Text("$type"))];

    private static void Attack(PlayedMap map, string aggressor, string battle = "b1", bool sure = false) =>
        map.Push("Reflection.HeroIsAttacked", more: $",\"battleId\":\"{battle}\",\"aggressorId\":\"{aggressor}\",\"indisputable\":{(sure ? "true" : "false")}");

    [Theory]
    [InlineData("own", false)]
    [InlineData("maelis", true)]
    public void Some_battles_begin_at_once(string aggressor, bool sure) => PlayedMap.Play(Meadow, map =>
    {
        Attack(map, aggressor, sure: sure);
        Attack(map, aggressor, "b2", sure);
        Assert.Equal(["Battle.Accept"], Said(map));
        Assert.Equal(["battle b1"], map.Line.Calls);
    });

    [Fact]
    public void Another_heros_attack_can_be_answered_and_silence_declines() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Hero", "maelis", more: ",\"name\":\"Maelis\"");
        Attack(map, "maelis");
        Assert.True(map.Screen.Shows("Maelis attacks you!"));
        map.Attacks.AcceptChallenge();
        map.Pass(2);
        Attack(map, "maelis"); // the server has not heard it yet
        map.Pass(2);
        Assert.Equal(["Battle.Accept"], Said(map));

        map.Push("Battle.Cancelled");
        Attack(map, "maelis");
        map.Pass(29 * 50);
        Assert.Single(map.Line.Sent);
        map.Pass(2 * 50);
        Assert.Equal(["Battle.Accept", "Battle.Cancel"], Said(map));
        Assert.Null(map.Attacks.Offer);
    });

    /// <summary>What would be said too late reached the next battle.</summary>
    [Fact]
    public void An_attack_that_is_taken_back_needs_no_answer() => PlayedMap.Play(Meadow, map =>
    {
        Attack(map, "maelis");
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"gone\"");
        map.Attacks.AcceptChallenge();
        map.Pass(31 * 50);
        Assert.Empty(map.Line.Sent);
        Attack(map, "maelis", "b2");
        map.Pass(50);
        Assert.Empty(map.Line.Sent);
        Assert.Equal(["battle b1", "no battle", "battle b2"], map.Line.Calls);
    });

    /// <summary>The question comes unasked: whoever was about to press Enter for something else must not find himself in a battle.</summary>
    [Fact]
    public void An_attack_is_answered_on_purpose() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Hero", "maelis", more: ",\"name\":\"Maelis\"");
        Attack(map, "maelis");
        map.Pass(25 * 50);
        map.Screen.Press(Keys.Enter);
        map.Pass(2);
        Assert.True(map.Screen.Shows("Maelis attacks you!"));
        Assert.Empty(map.Line.Sent);
        map.Screen.Press(Keys.Escape);
        map.Pass(2);
        map.Push("Battle.Cancelled");
        Attack(map, "maelis");
        map.Screen.Click("challenge.accept");
        map.Pass(2);
        Assert.Equal(["Battle.Cancel", "Battle.Accept"], Said(map));
        Assert.False(map.Screen.Shows("Maelis attacks you!"));

        // With the player the question goes; unanswered it would hold the hero until the server loses its patience.
        map.Push("Battle.Cancelled");
        Attack(map, "maelis");
        Project.Current.Scenes.Unload("main");
        map.Screen.Until(() => map.Line.Sent.Count == 3, "the attack is declined");
        Assert.Equal("Battle.Cancel", Said(map)[2]);
    });

    /// <summary>Otherwise the server holds the hero in a battle that the client never joins.</summary>
    [Fact]
    public void An_attack_during_the_loading_is_answered_too() => PlayedMap.Play(Meadow, map =>
    {
        map.Line.LoadStrategicMap();
        Attack(map, "maelis", sure: true);
        Assert.Equal(["Battle.Accept"], Said(map));
        Assert.Equal(["battle b1"], map.Line.Calls);
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"gone\"");

        Attack(map, "maelis", "b2");
        map.Screen.Until(() => map.Line.Waits == false, "the land is there");
        map.Screen.Click("challenge.accept");
        map.Pass(2);
        Assert.Equal(["Battle.Accept", "Battle.Accept"], Said(map));
    });

    /// <summary>The server refuses the player's challenge then, and that must not end the battle he is in.</summary>
    [Fact]
    public void Whoever_attacks_is_attacked_himself_in_the_same_moment() => PlayedMap.Play(Meadow, map =>
    {
        map.Push("Reflection.Bot", "spider", 1, 1, ",\"modelId\":\"spider\"");
        map.Controller.TargetSelected("spider");
        Attack(map, "spider", sure: true);
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"busy\"");
        Attack(map, "spider", "b2", sure: true); // still in the first
        Assert.Equal(["Reflection.Challenge", "Battle.Accept"], Said(map));
        map.Push("Battle.Cancelled");
        Attack(map, "spider", "b3", sure: true);
        Assert.Equal(["battle b1", "battle b3"], map.Line.Calls);
    });

    /// <summary>The server repeats what may have been lost, and says no to a challenge that was sent before: both ended the battle.</summary>
    [Fact]
    public void A_running_battle_hears_no_late_word_of_the_map() => PlayedMap.Play(Meadow, map =>
    {
        Attack(map, "maelis", sure: true);
        map.Line.Begin("b1");
        map.Line.Calls.Clear();
        Attack(map, "maelis", sure: true);
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"busy\"");
        map.Pass(50);
        Assert.Empty(map.Line.Calls);
    });

    /// <summary>
    /// The bus does not say whose end it tells. Taken for the last battle's it leaves the hero waiting, and the next attack is fought
    /// unseen; taken for the attack's it closes the line of a battle that is about to begin.
    /// </summary>
    /// <param name="before">What has happened until the attack; "told" is the bus's word of an end, a number so many seconds.</param>
    /// <param name="owed">How many ends the bus still has to tell of those battles.</param>
    [Theory]
    [InlineData("", 0)]
    [InlineData("first finished told", 0)]
    [InlineData("first finished 50", 1)]
    [InlineData("first told finished", 0)]
    [InlineData("first told first finished", 0)] // the player has come back to it
    [InlineData("first finished second finished", 2)]
    [InlineData("first finished break", 0)]
    [InlineData("first break finished", 0)]
    [InlineData("first break 10 finished", 1)]
    [InlineData("first break first finished", 1)]
    [InlineData("first finished second break 10 finished", 1)]
    [InlineData("first break 10 cancelled", 0)]
    [InlineData("first break 10", 0)]
    [InlineData("first finished 130", 0)]
    [InlineData("first finished 70 second finished told 70", 0)]
    public void The_bus_ends_an_attack_unless_it_still_owes_the_end_of_a_battle(string before, int owed) => PlayedMap.Play(Meadow, map =>
    {
        foreach (var step in before.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (step)
            {
                case "first" or "second": map.Line.Begin(step); break;
                case "finished": map.Push("Battle.Finished"); break;
                case "cancelled": map.Push("Battle.Cancelled"); break;
                case "told": Tell(); break;
                case "break": map.Line.RestoreBus(); break;
                default: map.Pass(Json.TryParse(step)!.GetValue<int>() * 50); break;
            }
        Attack(map, "maelis", sure: true);
        for (var i = 0; i < owed; i++) Tell();
        Assert.Equal(["battle b1"], map.Line.Calls);
        Assert.True(map.Attacks.IsPending && IsWaiting());

        Tell();
        Assert.False(IsWaiting());
        Attack(map, "maelis", "b2");
        Assert.NotNull(map.Attacks.Offer);
        Tell();
        Assert.Null(map.Attacks.Offer);
        Assert.Equal(["battle b1", "no battle", "battle b2", "no battle"], map.Line.Calls);
        Assert.Equal(["Battle.Accept"], Said(map));

        void Tell() => map.Push("HeroEvents.BattleFinished");
        static bool IsWaiting() => UIManager.GetComponent<OuterToggler>()!.IsCovering;
    });

    /// <summary>Taken for that answer, the news would leave the player waiting for a battle that nobody fights.</summary>
    [Fact]
    public void A_challenge_that_is_lost_with_the_line_does_not_answer_for_a_later_attack() => PlayedMap.Play(Meadow, map =>
    {
        map.Controller.TargetSelected("gone");
        map.Line.Lose();
        map.Line.Restore();
        Attack(map, "maelis", sure: true);
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"gone\"");
        Attack(map, "maelis", "b2", sure: true);
        Assert.Equal(["battle b1", "no battle", "battle b2"], map.Line.Calls);
    });

    /// <summary>A click on "Attack" always leads to a battle or to the server's word why not.</summary>
    [Fact]
    public void Whom_nobody_can_reach_is_challenged_too() => PlayedMap.Play(["h...#.....", "....#.....", "....#.....", "....#....."], map =>
    {
        map.Controller.TargetSelected("gone");
        map.Push("Reflection.Bot", "spider", 8, 1, ",\"modelId\":\"spider\"");
        map.Controller.TargetSelected("spider");
        map.Pass(50);
        Assert.Equal(["gone", "spider"], map.Line.Sent.Select(m => m.Text("opponentId")));
    });
}
