/*
 * Rebuilds a battle from the messages of the server and checks each against what the earlier ones
 * have told. Of reads the opening state and goes on to the first active troop; after that a test
 * calls Until, which hands each message to Take before it returns the one waited for. Take changes
 * the troops, effects and rounds, and asserts the order of messages with the help of two records
 * of what has come since the last turn and round. A message after the end of the battle fails.
 */
using System.Text.Json.Nodes;

namespace Tests.Server;

/// <summary>What a client knows of a battle. It takes the server's messages one by one and fails at the first that contradicts the others.</summary>
internal sealed class BattleCopy
{
    private readonly Player.Socket _line;
    /// <summary>
    /// Holds both sides, and keeps destroyed troops with a biomass of 0, so whoever lists troops
    /// has to leave these out.
    /// </summary>
    private readonly Dictionary<string, Troop> _troops = [];
    /// <summary>
    /// The troops that were active in the present round; emptied when the round changes.
    /// </summary>
    private readonly HashSet<string> _hadTurn = [];
    /// <summary>
    /// The types of the messages since the last change of the active troop, in the order of their
    /// coming.
    /// </summary>
    private readonly List<string> _sinceTurn = [];

    private BattleCopy(Player.Socket line, JsonNode state, string hero)
    {
        _line = line;
        Me = state["participants"]!.AsArray().First(p => Text(p!["id"]!, "heroId") == hero)!;
        foreach (var side in state["participants"]!.AsArray())
            foreach (var troop in side!["troops"]!.AsArray())
                _troops.Add(Text(troop!, "id"), new(Text(side["id"]!, "heroId") == hero, Number(troop!, "biomass"), (int)Number(troop!, "cellIndex")));
        // The place in the list is the cell and a code other than 0 blocks it: a 1 at index 34
        // makes cell 34 a rock.
        Rocks = [.. state["arena"]!["obstacles"]!.AsArray().Select((code, cell) => (code, cell)).Where(c => c.code!.GetValue<int>() != 0).Select(c => c.cell)];
        Active = Text(state, "activeTroopId");
    }

    /// <summary>
    /// Biomass and cell are declared again below, because the properties that a record makes by
    /// itself cannot be set after its creation.
    /// </summary>
    public sealed record Troop(bool IsOwn, long Biomass, int Cell)
    {
        public long Biomass { get; set; } = Biomass;

        public int Cell { get; set; } = Cell;
    }

    /// <summary>The player's side as it was at the beginning.</summary>
    public JsonNode Me { get; }

    /// <summary>What spells have left on the field.</summary>
    public HashSet<string> Effects { get; } = [];

    public int[] Rocks { get; }

    public string Active { get; private set; }

    public Troop ActiveTroop => _troops[Active];

    public IReadOnlyDictionary<string, Troop> Troops => _troops;

    public int Rounds { get; private set; }

    /// <summary>
    /// Null as long as the battle goes on.
    /// </summary>
    public JsonNode? Result { get; private set; }

    public IEnumerable<Troop> Enemies => _troops.Values.Where(t => !t.IsOwn && t.Biomass > 0);

    /// <summary>
    /// The tens are one coordinate and the units the other, both from 1 to 8: 34 is on the field,
    /// 40 and 19 are not. A destroyed troop no longer holds its cell.
    /// </summary>
    public bool IsFree(int cell) =>
        cell / 10 is > 0 and < 9 && cell % 10 is > 0 and < 9 && !Rocks.Contains(cell) && _troops.Values.All(t => t.Biomass == 0 || t.Cell != cell);

    /// <summary>
    /// A constructor cannot await, so the copy is made here. It is handed out once a troop is
    /// active, when ActiveTroop has been checked to be alive.
    /// </summary>
    public static async Task<BattleCopy> Of(Player.Socket line, string hero)
    {
        var copy = new BattleCopy(line, await line.Next("Battle.State"), hero);
        await copy.Until("Battle.ActiveTroopUpdated");
        return copy;
    }

    /// <summary>Takes messages up to one of these.</summary>
    public async Task<JsonNode> Until(params string[] types)
    {
        // Null from the line means that it was closed.
        while (await _line.Text() is { } text)
        {
            var message = JsonNode.Parse(text)!;
            // Taken before its type is compared, so the copy already includes the message that the
            // caller gets.
            Take(message);
            if (types.Contains(Text(message, "$type"))) return message;
        }
        throw new InvalidOperationException($"The line was closed before {string.Join(" or ", types)} came.");
    }

    /// <summary>
    /// A missing key gives an empty text, whereas Number throws for it.
    /// </summary>
    private static string Text(JsonNode node, string key) => $"{node[key]}";

    private static long Number(JsonNode node, string key) => node[key]!.GetValue<long>();

    private void Take(JsonNode message)
    {
        var type = Text(message, "$type");
        Assert.Null(Result);
        switch (type)
        {
            case "Battle.TroopBiomassUpdated":
                _troops[Text(message, "troopId")].Biomass = Number(message, "value");
                break;
            case "Battle.TroopDestroyed":
                // The loss must have been told before the destruction.
                Assert.Equal(0, _troops[Text(message, "troopId")].Biomass);
                break;
            case "Battle.TroopCellIndexUpdated":
                // Asked before the troop is moved in the copy, so a move to the cell where it
                // already stands fails too.
                Assert.True(IsFree((int)Number(message, "value")));
                _troops[Text(message, "troopId")].Cell = (int)Number(message, "value");
                break;
            case "Battle.TroopMoved":
                // The new cell has to come first; this message then repeats it.
                Assert.Equal(_troops[Text(message, "troopId")].Cell, Number(message, "cellIndex"));
                break;
            case "Battle.Attacked" or "Battle.Spelled":
                // What is shown later is known already.
                foreach (var action in message["actions"]!.AsArray().Where(a => Text(a!, "$type") == "Battle.TroopBiomassUpdated"))
                {
                    Assert.Equal(_troops[Text(action!, "troopId")].Biomass, Number(action!, "value"));
                    // The product is 0 as soon as one factor is, so one check covers both.
                    Assert.True(action!["info"]!["critFactor"]!.GetValue<double>() * action["info"]!["troopDefense"]!.GetValue<double>() > 0);
                }
                break;
            case "Battle.TurnSwitched":
                // The first switch must carry 1, the next 2: a skipped or repeated round fails.
                Assert.Equal(++Rounds, Number(message, "turnSwitchCount"));
                Assert.Contains("Battle.TurnSwitchCountUpdated", _sinceTurn);
                // Whoever is still alive must have had a turn; those destroyed before theirs are
                // excused. The record is emptied after this check, or the next round would find
                // everybody in it.
                Assert.Empty(_troops.Where(t => t.Value.Biomass > 0).Select(t => t.Key).Except(_hadTurn));
                _hadTurn.Clear();
                break;
            case "Battle.ActiveTroopUpdated":
                Active = Text(message, "troopId");
                // Add gives false for a troop that is already in the set.
                Assert.True(_hadTurn.Add(Active), "A troop had two turns in a round.");
                Assert.True(ActiveTroop.Biomass > 0);
                // The queue and then the time limit must come directly before the new active
                // troop, with nothing between them.
                Assert.Equal(["Battle.QueueUpdated", "Battle.TimeoutUpdated"], _sinceTurn.TakeLast(2));
                _sinceTurn.Clear();
                break;
            case "Battle.EffectAdded":
                // An effect may not be added twice without being removed, nor removed when it is
                // not there.
                Assert.True(Effects.Add(Text(message["effect"]!, "effectId")));
                break;
            case "Battle.EffectRemoved":
                Assert.True(Effects.Remove(Text(message["effect"]!, "effectId")));
                break;
            case "Battle.Finished":
                Result = message;
                break;
        }
        // Types without a case of their own are noted too, as the checks of order need them. The
        // change of the active troop is left out, so that the list starts empty after it.
        if (type != "Battle.ActiveTroopUpdated") _sinceTurn.Add(type);
    }
}
