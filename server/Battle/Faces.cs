/*
 * Relays what one leader says during a fight through the battle's field. If the other leader is a
 * scripted hero, a random number from 0 to 5 comes back as its answer after a short delay.
 */
using System.Globalization;
using Practice.Doors;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Opponents make faces at each other, each named by its number. The server's own heroes answer.</summary>
internal sealed class Faces(BattleNode node, Battles battles, Crowd crowd, Pulse pulse) : IFeature
{
    private const int Count = 6, Longest = 200;
    private const double Delay = 2;

    public void Open(Entrance entrance) => node.On("Chat.SubmitMessage", (line, message) =>
    {
        // Without a running fight, or with a text that is empty or over 200 characters, nothing is
        // sent back.
        if (battles.Of(line.Hero) is not { Fight: not null } battle || message.Text("message") is not { Length: > 0 and <= Longest } text) return;
        var side = battle.SideOf(line.Hero)!;
        Show(battle, side, text);
        var other = battle.Against(side);
        if (other.Leader is Hero opponent && crowd.IsScripted(opponent))
            pulse.After(Delay, () => Show(battle, other, Random.Shared.Next(Count).ToString(CultureInfo.InvariantCulture)));
    });

    private static void Show(Encounter battle, Side side, string message)
    {
        // The delayed answer may come due after the battle has ended.
        if (!battle.IsOver) battle.Fight!.Field.Tell("Chat.MessageSubmitted", new { participantId = side.Reference, message });
    }
}
