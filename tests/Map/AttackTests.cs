using QMNet;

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
        Assert.Equal("Maelis", map.Controller.Offer?.AggressorName);
        map.Controller.AcceptChallenge();
        map.Pass(2);
        Assert.Equal(["Battle.Accept"], Said(map));

        Attack(map, "maelis");
        map.Pass(29 * 50);
        Assert.Single(map.Line.Sent);
        map.Pass(2 * 50);
        Assert.Equal(["Battle.Accept", "Battle.Cancel"], Said(map));
        Assert.Null(map.Controller.Offer);
    });

    /// <summary>What would be said too late reached the next battle.</summary>
    [Fact]
    public void An_attack_that_is_taken_back_needs_no_answer() => PlayedMap.Play(Meadow, map =>
    {
        Attack(map, "maelis");
        map.Push("Reflection.AttackIsCancelled", more: ",\"reason\":\"gone\"");
        map.Controller.AcceptChallenge();
        map.Pass(31 * 50);
        Assert.Empty(map.Line.Sent);
        Attack(map, "maelis", "b2");
        map.Pass(50);
        Assert.Empty(map.Line.Sent);
        Assert.Equal(["battle b1", "battle b2"], map.Line.Calls);
    });
}
