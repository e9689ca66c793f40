/*
 * Reads the "actions" of a server message into objects, one class for each kind that can be seen.
 * Show plays an action on the stage, and GetLogData, where there is one, words it for the log with
 * the help of TroopLog. The two are independent, so an action can be logged without being shown.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// One consequence of an attack, a spell or another deed. The model knows it already when it comes: it waits for the
/// moment at which it is seen.
/// </summary>
public abstract class BattleAction
{
    /// <summary>
    /// A destroyed troop is read as a biomass update too, so death takes the same path as damage.
    /// An unknown type becomes a BulkAction, which does nothing, instead of failing the whole
    /// message.
    /// </summary>
    public static BattleAction Create(JsonNode? json) => json.Text("$type") switch
    {
        "Battle.TroopBiomassUpdated" or "Battle.TroopDestroyed" => new BiomassUpdateAction(json),
        "Battle.TroopCellIndexUpdated" => new SpellTeleportAction(json),
        "Battle.EffectAdded" => new EffectAddedAction(json),
        "Battle.EffectRemoved" => new EffectRemovedAction(json),
        _ => new BulkAction(),
    };

    /// <summary>
    /// Keeps the order of the message and gives one action for each item.
    /// </summary>
    public static BattleAction[] ReadAll(JsonNode? message) => [.. message.Items("actions").Select(Create)];

    public virtual void Show(IBattleStage battleView) { }
}

/// <summary>Nothing that players see.</summary>
public sealed class BulkAction : BattleAction;

public sealed class EffectAddedAction(JsonNode? json) : BattleAction
{
    public BattleEffect effect { get; } = new(json.Child("effect"));

    public override void Show(IBattleStage battleView) => battleView.AddEffect(effect);
    public TroopIdTextTuple GetLogData(BattleModel battleModel) => TroopLog.Tell("battler.log.applyeffect", effect, battleModel);
}

public sealed class EffectRemovedAction(JsonNode? json) : BattleAction
{
    public BattleEffect effect { get; } = new(json.Child("effect"));

    /// <summary>
    /// The id is enough to end it on the stage; the rest of the effect serves the log.
    /// </summary>
    public override void Show(IBattleStage battleView) => battleView.EndEffect(effect.effectId);
    public TroopIdTextTuple GetLogData(BattleModel battleModel) => TroopLog.Tell("battler.log.unapplyeffect", effect, battleModel);
}

public sealed class SpellTeleportAction(JsonNode? json) : BattleAction
{
    /// <summary>
    /// The cell to which the troop is moved.
    /// </summary>
    public int toInd { get; } = json.Int("value");
    public string troopId { get; } = json.Text("troopId");

    public override void Show(IBattleStage battleView) => battleView.PlaceTroop(troopId, toInd);
    public TroopIdTextTuple GetLogData(BattleModel battleModel) => TroopLog.TellTeleport(troopId, battleModel);
}
