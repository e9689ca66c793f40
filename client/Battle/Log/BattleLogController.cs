/*
 * Turns the messages of the battle into lines of Table and shows them in a window that takes the
 * place of the battle view. Each handler looks the troop up in the model, has LogBadges make its
 * badge and adds a line, so Initialize must have run before the first message. The window itself
 * is built only when Frame is first read; from then on the layout listens to Table. Open and Hide
 * switch the window and battleView.IsShown in opposite directions.
 */
using System.Globalization;
using Containers;
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using Skills;
using UI;

namespace Quillmere.Battle;

/// <summary>
/// Writes down every blow, spell, effect and death with its numbers, whether the log is open or not. It covers the field, which
/// is not drawn meanwhile.
/// </summary>
public sealed class BattleLogController(BattleView battleView) : BattleWindow
{
    private BattleModel battleModel = null!;
    private LogBadges _badges = null!;
    private ItemRenderer _renderer = null!;
    private PictureTable _pictures = null!;
    private BattleStateData? battleState;
    private BattleLogLayout? _layout;
    /// <summary>
    /// Set when the battle ends and not cleared in this class, so Open does nothing from then on.
    /// </summary>
    private bool isBattleFinished;

    public BattleLogTable Table { get; } = new();

    /// <summary>
    /// Built at the first reading and then kept, so the leaders' numbers are those that battleState
    /// held at that moment.
    /// </summary>
    protected override WindowFrame Frame => (_layout ??= new(Table, _renderer, GetParticipantsStats(), Hide)).Frame;

    protected override bool CoversAll => true;

    private void Initialize(
        IBattleNetManager battleNet, BattleModel model, ITalentManager talentManager, PictureNames names, ItemRenderer renderer, PictureTable pictures)
    {
        (battleState, battleModel, _renderer, _pictures) = (battleNet.BattleState, model, renderer, pictures);
        // The view is asked anew for each badge, and gives null when it has no such troop.
        _badges = new(model, talentManager, names, id => battleView.Find(id)?.Count);
    }

    public void Open()
    {
        if (isBattleFinished) return;
        Show();
        // Show has to come first: _layout exists only once Frame has been read. The update brings
        // in the lines added while nobody looked, which the layout skips.
        _layout!.Update();
        battleView.IsShown = false;
    }

    public override void Hide()
    {
        // BattleFinished calls this with the log closed as well; then the battle view's IsShown is
        // left as it is.
        if (!IsShowing) return;
        base.Hide();
        battleView.IsShown = true;
    }

    public void BattleFinished(BattleResult _)
    {
        isBattleFinished = true;
        Hide();
    }

    /// <summary>
    /// At most two decimals, and none for a whole number: 1.5 is written with its decimal, 2 as
    /// "2".
    /// </summary>
    public void TurnSwitch(TurnSwitched info) => Table.AddTurnLog(Say("battler.log.turn").Fill(info.damageFactor.ToString("#.##", CultureInfo.CurrentCulture)));

    public void DefensiveStateUpdated(DefensiveStanceUpdate info)
    {
        if (!battleModel.TryGetTroopById(info.troopId, out var troop)) return;
        var name = TroopLog.ToString(troop.OwnerId == battleModel.PlayerId, troop.Model.UnitName);
        Table.AddTextLog(_badges.GetUnitInfo(troop.Model), Say(info.value ? "battler.log.defensive" : "battler.log.undefensive").Fill(name));
    }

    public void AttackHandler(TroopAttacked info)
    {
        // An attacker the model doesn't know gives a null damager, and the damage is still
        // written. Actions of other kinds in an attack leave no line.
        var damager = battleModel.TryGetTroopById(info.troopId, out var attacker) ? _badges.GetUnitInfo(attacker.Model) : null;
        foreach (var action in info.actions.OfType<BiomassUpdateAction>()) AddDamage(damager, action);
    }

    public void Spelled(Spelled info)
    {
        // A spell without consequences gets no line, not even the one that tells of the cast.
        if (info.Actions.Length == 0) return;
        var spell = _badges.GetSkillData(info);
        var caster = SpellLogger.GetCaster(battleModel.PlayerName, battleModel.OpponentName, battleModel.PlayerId, info.ParticipantId);
        // The caster is "" when ParticipantId is empty. Then the cast isn't told, but its
        // consequences still follow under the spell's badge.
        if (caster != "") Table.AddTextLog(spell, SpellLogger.GetCastLog(caster, TroopLog.Spell(SpellLogger.NameOf(info.SpellId))));
        AddActions(spell, info.Actions);
    }

    /// <summary>Nobody has done it.</summary>
    public void TroopActed(TroopActed info) => AddActions(null, info.actions);

    private void AddActions(LogTableUnitData? damager, BattleAction[] actions)
    {
        foreach (var action in actions)
            switch (action)
            {
                case BiomassUpdateAction biomass: AddDamage(damager, biomass); break;
                // An effect with an empty troopId has no troop to make a badge from, so it is
                // passed over here and below.
                case EffectAddedAction { effect.troopId: not "" } added: AddEffect(added.GetLogData(battleModel)); break;
                case EffectRemovedAction { effect.troopId: not "" } removed: AddEffect(removed.GetLogData(battleModel)); break;
                case SpellTeleportAction teleport: AddText(teleport.GetLogData(battleModel), _badges.GetUnitInfo); break;
            }
    }

    /// <summary>
    /// The count comes from the view because the model may already be ahead of what the player
    /// sees.
    /// </summary>
    private void AddEffect(TroopIdTextTuple told) => AddText(told, _badges.GetUnitInfoFromView);

    private void AddText(TroopIdTextTuple told, Func<TroopParams, LogTableUnitData> badge)
    {
        if (told.Text != "" && battleModel.TryGetTroopById(told.TroopId, out var troop)) Table.AddTextLog(badge(troop.Model), told.Text);
    }

    private void AddDamage(LogTableUnitData? damager, BiomassUpdateAction action)
    {
        // Without the target there is neither badge nor line, whatever the action did.
        if (!battleModel.TryGetTroopById(action.troopId, out var target)) return;
        var data = action.GetLogDamageData(battleModel);
        var badge = _badges.GetTargetUnitInfo(target.Model, data);
        Table.AddDamageLog(damager, badge, data);
        // Added after the damage line, so it stands above it in a table that puts the newest
        // first. Both share one badge, with the number from before the blow.
        if (data.IsKilled) AddKilledLog(target.Model.Parms.typeId, badge);
    }

    private void AddKilledLog(string typeId, LogTableUnitData targetInfo)
    {
        var name = TroopLog.ToString(targetInfo.IsBelongsToPlayer, I18N.Instance.GetCase(0, $"units.{typeId}"));
        Table.AddTextLog(targetInfo, Say("battler.log.dead").Fill(name));
    }

    private BattleLogHeroStats[] GetParticipantsStats()
    {
        var (player, opponent) = (battleState?.PlayerProfile ?? ParticipantProfile.Empty, battleState?.OpponentProfile ?? ParticipantProfile.Empty);
        return [Of(player, opponent), Of(opponent, player)];

        // Each leader's power is set against the other's resistance: Stats 0 against the enemy's
        // 1, and 2 against 3, so each profile needs four. The enemy's resistance is negated to
        // become a change: 0.2 gives -0.2, shown as -20.0%.
        BattleLogHeroStats Of(ParticipantProfile hero, ParticipantProfile enemy) => new(hero.Name, hero.Stats[0], enemy.Stats[1], hero.Stats[2], enemy.Stats[3],
            -enemy.PhysResist, -enemy.MagicResist, _pictures[hero.Picture], hero.IsPlayer);
    }
}
