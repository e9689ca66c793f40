/*
 * Fills the battle model from the state at the start and then turns server messages into calls on
 * it. The constructor runs Init before it registers the handlers, so that updates find troops and
 * player already in place. Handlers pairs message names with small readers, which take ids and
 * values out of the JSON; the model itself decides what they change.
 */
using System.Text.Json.Nodes;
using Containers;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// Keeps the model in step with the server. Screens read the model when they hear of the same messages, so it must be the
/// first to listen: <see cref="BattleModel"/> is only to be had from here.
/// </summary>
public sealed class ModelEventListener
{
    private readonly IStuffFactory stuffFactory;

    public ModelEventListener(IStuffFactory stuffFactory, IBattleNetManager battleNet)
    {
        this.stuffFactory = stuffFactory;
        // The pattern fails on null as well. Then the model stays empty and HasBattle false, which
        // BrokenBattle reads to lead the player back to the map.
        if (battleNet.BattleState is { HasArena: true } state)
        {
            HasBattle = true;
            // The hero's id has to be known before the profiles are joined, because Join compares
            // each participant with it to tell player from opponent. A cell count that does not
            // fit MapWidth throws here, before any handler is registered.
            Model.Init(HeroAPI.HeroId, new BattlerMap(state.BattlerMap, state.MapWidth), state.Effects, state.playerProfiles,
                state.TimeAtStart, state.DamageFactor, state.TurnCount, state.ActiveTroopId, state.ActionQueue);
        }
        // This happens with or without an arena. The table leaves out the common prefix:
        // ManaUpdated is registered as Battle.ManaUpdated.
        foreach (var (name, handler) in Handlers()) battleNet.AddSceneContextHandler("Battle." + name, handler);
    }

    /// <summary>
    /// One instance for the listener's whole life: Init fills it in place, so a reference taken
    /// earlier stays valid.
    /// </summary>
    public BattleModel Model { get; } = new();
    /// <summary>False when the battle was called off meanwhile, or has no ground to stand on.</summary>
    public bool HasBattle { get; }

    /// <summary>
    /// Two messages set the same stance but carry it under different keys:
    /// TroopDefensiveStanceUpdated under value, DefensiveStanceUpdated under isDefensive. Damage
    /// factor and turn count also come separately, with TurnSwitched and TurnSwitchCountUpdated.
    /// </summary>
    private (string, PacketHandler)[] Handlers() =>
    [
        ("SpellCountUpdated", m => Model.SpellCountUpdated(HeroOf(m), m.Int("value"))),
        ("ManaUpdated", m => Model.ManaUpdated(HeroOf(m), m.Int("value"))),
        ("TurnSwitchCountUpdated", m => Model.TurnSwitchCountUpdated(m.Int("value"))),
        ("TimeoutUpdated", TimeoutUpdated),
        ("TurnSwitched", m => Model.DamageFactorUpdated(m.Float("damageFactor"))),
        ("ActiveTroopUpdated", m => Model.ActiveTroopUpdated(HeroOf(m), TroopOf(m))),
        ("QueueUpdated", m => Model.QueueUpdated(m.Items("value").Select(id => id.Text()))),
        ("TroopDefensiveStanceUpdated", m => Model.TroopDefensiveStanceUpdated(TroopOf(m), m.Bool("value"))),
        ("TroopFarAttackCountUpdated", m => Model.TroopFarAttackCountUpdated(TroopOf(m), m.Int("value"))),
        ("TroopDefenseFactorUpdated", m => Model.TroopDefenseFactorUpdated(TroopOf(m), m.Float("value"))),
        ("TroopAttackCountUpdated", m => Model.TroopAttackCountUpdated(TroopOf(m), m.Int("value"))),
        ("DefensiveStanceUpdated", m => Model.TroopDefensiveStanceUpdated(TroopOf(m), m.Bool("isDefensive"))),
        ("TroopInitiativeUpdated", m => Model.TroopInitiativeUpdated(TroopOf(m), m.Int("value"))),
        ("TroopMoveCountUpdated", m => Model.TroopMoveCountUpdated(TroopOf(m), m.Int("value"))),
        ("TroopCellIndexUpdated", m => Model.TroopCellIndexUpdated(TroopOf(m), m.Int("value"))),
        ("TroopBiomassUpdated", m => Model.TroopBiomassUpdated(TroopOf(m), m.Long("value"))),
        ("TroopParamsUpdated", m => Model.TroopParamsUpdated(TroopOf(m), new(m.Child("params")))),
        ("TroopDestroyed", m => Model.TroopDestroyed(TroopOf(m))),
        ("EffectRemoved", m => Model.EffectRemoved(m.Child("effect").Text("effectId"))),
        ("EffectAdded", m => Model.EffectAdded(new(m.Child("effect")))),
        ("Finished", m => Model.Finished(new(m, stuffFactory))),
    ];

    /// <summary>
    /// The model has room for the player's time only, so a message about the other side's clock
    /// must not overwrite it.
    /// </summary>
    private void TimeoutUpdated(JsonNode message)
    {
        if (HeroOf(message) == Model.PlayerId) Model.TimeoutUpdated(message.Long("timeout"));
    }

    /// <summary>Empty for a bot, which is never the player.</summary>
    private static string HeroOf(JsonNode message) => message.Child("participantId").Text("heroId");
    private static string TroopOf(JsonNode message) => message.Text("troopId");
}
