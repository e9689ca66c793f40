/*
 * Translates the server's battle messages into typed events for the screens. The constructor
 * registers a handler for each scene context key; the handler reads what it needs from the JSON
 * node, packs it into a record or a plain value and raises the matching event. Where nobody
 * listens, the fields are not even read, and nothing is kept for later subscribers. The battle
 * model supplies the player's id and, at the end, the result.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// Tells the battle's screens what there is to show. When it speaks, the model knows already; listeners hear it in the
/// order in which they came.
/// </summary>
public sealed class ViewEventListener
{
    private readonly BattleModel battleModel;

    public ViewEventListener(BattleModel battleModel, IBattleNetManager battleNet)
    {
        this.battleModel = battleModel;
        // The lambdas look up the event when a message arrives, not now, so screens may subscribe
        // after this constructor has run.
        battleNet.AddSceneContextHandler("Battle.TurnSwitched", m => turnSwitched?.Invoke(new(m.Float("damageFactor"), m.Int("turnSwitchCount"))));
        battleNet.AddSceneContextHandler("Battle.Attacked", m => troopAttacked?.Invoke(
            new(HeroOf(m), m.Text("agressor"), m.Bool("isFarAttack"), m.Int("targetCellIndex"), BattleAction.ReadAll(m))));
        battleNet.AddSceneContextHandler("Battle.TroopMoved", m => troopMoved?.Invoke(new(HeroOf(m), m.Text("troopId"), m.Int("cellIndex"))));
        battleNet.AddSceneContextHandler("Battle.TroopActed", m => troopActed?.Invoke(new(m.Text("id"), BattleAction.ReadAll(m))));
        // The first four values are all strings, so a swapped pair would still compile; they must
        // follow the order of the record's parameters.
        battleNet.AddSceneContextHandler("Battle.Spelled", m => spelled?.Invoke(new(
            m.Text("id"), m.Text("fxId"), m.Text("spellId"), m.Child("caster").Text("heroId"),
            BattleAction.ReadAll(m), ParticipantOf(m), m.Int("spellLevel"))));
        // The message is ignored: the result comes from the model, which must hold it before this
        // handler runs. The ! checks nothing at run time.
        battleNet.AddSceneContextHandler("Battle.Finished", _ => battleFinished?.Invoke(battleModel.BattleResult!));
        battleNet.AddSceneContextHandler("Battle.InvalidCommand", m => invalidCommand?.Invoke(m.Text("message")));
        battleNet.AddSceneContextHandler("Battle.AIActivated", _ => aiActivated?.Invoke());
        battleNet.AddSceneContextHandler("Battle.DefensiveStanceUpdated", m => defenseUpdated?.Invoke(new(m.Text("troopId"), m.Bool("isDefensive"))));
        battleNet.AddSceneContextHandler("Battle.ActiveTroopUpdated", m => activeTroopUpdated?.Invoke(new(ParticipantOf(m), m.Text("troopId"))));
        battleNet.AddSceneContextHandler("Battle.TimeoutUpdated", TimeoutUpdated);
        battleNet.AddSceneContextHandler("Chat.MessageSubmitted", m => messageSubmitted?.Invoke(new(HeroOf(m), m.Text("message"))));
    }

    public event Action<TroopMoved>? troopMoved;
    public event Action<TroopAttacked>? troopAttacked;
    public event Action<TroopActed>? troopActed;
    public event Action<Spelled>? spelled;
    public event Action<DefensiveStanceUpdate>? defenseUpdated;
    public event Action<TurnSwitched>? turnSwitched;
    public event Action<ActiveTroopUpdated>? activeTroopUpdated;
    /// <summary>What is left of the player's turn, in milliseconds.</summary>
    public event Action<long>? timeoutUpdated;
    /// <summary>The same of the opponent's.</summary>
    public event Action<long>? opponentTimeoutUpdated;
    /// <summary>The server has refused an order, and why.</summary>
    public event Action<string>? invalidCommand;
    public event Action? aiActivated;
    public event Action<NewMessage>? messageSubmitted;
    public event Action<BattleResult>? battleFinished;

    /// <summary>
    /// Any hero id but the player's counts as the opponent's: with PlayerId "a", a message for hero
    /// "b" raises opponentTimeoutUpdated.
    /// </summary>
    private void TimeoutUpdated(JsonNode message) =>
        (HeroOf(message) == battleModel.PlayerId ? timeoutUpdated : opponentTimeoutUpdated)?.Invoke(message.Long("timeout"));

    private static string HeroOf(JsonNode message) => message.Child("participantId").Text("heroId");
    /// <summary>
    /// An empty heroId gives way to botInstanceId, so hero "" with bot "b7" yields "b7"; callers of
    /// HeroOf get the empty string instead.
    /// </summary>
    private static string ParticipantOf(JsonNode message) =>
        HeroOf(message) is { Length: > 0 } hero ? hero : message.Child("participantId").Text("botInstanceId");
}
