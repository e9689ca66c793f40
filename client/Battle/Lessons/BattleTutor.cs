/*
 * Picks the hints for the battle once, in Initialize, and then answers two signals: the input's
 * Changed, through Follow, and OnTurnSwitch. Hints for a round or a troop go through WhenStill,
 * which holds them back until the animations end and lets a newer one replace them; those for a
 * spell's target appear at once. SetHintText shows or hides the line. Without settings for the
 * battle no hint appears.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>
/// Tells in a line what can be done now, and points at it. It follows the player's input: with each troop that waits for an
/// order it looks anew, and what was ordered needs no hint any more.
/// </summary>
public sealed class BattleTutor(Dictionary<string, BattleTutorSettings> settings, BattleView view, ArrowController arrowController) : View(ScreenLayer.Scene)
{
    private const int Width = 286, Leap = 16;
    private const float LeapTime = .3f;

    private readonly RichLabel _hintText = Paragraph("", Width, TextStyle.Ink).Named("tutor.hint");
    private BattleModel model = null!;
    private BattleStateMachine _input = null!;
    private BattleTutorSettings? currentSettings;
    private TroopState? troop;
    private Routine? _waiting, _leap;
    /// <summary>
    /// Starts from the model's TurnCount and is counted on here; the text shows one more.
    /// </summary>
    private int currentTurn;
    /// <summary>The text is about a round and not about a troop.</summary>
    private bool _isAboutTurn;

    private void Initialize(BattleModel battleModel, BattleStateMachine input, IHeroStateHolder heroState)
    {
        (model, _input, currentTurn) = (battleModel, input, battleModel.TurnCount);
        var firstEnemy = model.GetOpponentTroops().FirstOrDefault()?.Model.Parms.typeId;
        currentSettings = settings.GetValueOrDefault(BattleTutorSettings.GetSettingsId(heroState.Identity.IsSuperHero, firstEnemy));
        input.Changed += Follow;
    }

    protected override Widget Build() => new Ghost(Row(10, Icon("open-book", 30, 0x8A4A22), _hintText).On(Skin.Parchment, 16, 12))
        .At(Spot.BottomLeft, left: 74, bottom: 14).Hidden();

    /// <summary>Seen only while there is something to tell.</summary>
    protected override void OnEnable() { }

    public void OnTurnSwitch()
    {
        // Raised even if nothing is said, since GetTurnHintData is asked with it.
        currentTurn++;
        if (currentSettings is not { TurnSwitchHint: not "" and var text }) return;
        // WhenStill clears _isAboutTurn, so the flag must be set after it.
        WhenStill(() => SetHintText(Say(text).Fill(currentTurn + 1)));
        _isAboutTurn = true;
    }

    private void HideHint()
    {
        // A hint still waiting would otherwise appear after the line was hidden.
        _waiting?.Stop();
        _isAboutTurn = false;
        SetHintText("");
        arrowController.SetActive(false);
    }

    /// <summary>
    /// While the opponent acts, a text about the round stays; a hint about a troop goes.
    /// </summary>
    private void Follow()
    {
        if (_input.State == InputState.SelectCell) UpdateUnitSelectHint(model.ActiveTroopId);
        else if (_input.State == InputState.SelectSpellTarget) SpellTargeting(_input.SelectedSpell?.typeId ?? "");
        else if (_input.State != InputState.Opponent || !_isAboutTurn) HideHint();
    }

    private void UpdateUnitSelectHint(string selectedTroopId)
    {
        // The lookup also fills the field that SpellTargeting reads later.
        if (currentSettings == null || !model.TryGetTroopById(selectedTroopId, out troop)) return;
        var state = GetUnitState(troop);
        // A hint for the round goes first, and the troop's own then spends nothing of its Count.
        if (currentSettings.GetTurnHintData(currentTurn) is { } turnHint) WhenStill(() => ShowSpellHint(turnHint));
        else if (currentSettings.GetHintData(troop.Model.Parms.typeId, state) is { Count: > 0 } hint)
        {
            // Spent when it is scheduled, even if a newer hint replaces it before it is seen.
            hint.Count--;
            WhenStill(() =>
            {
                SetHintText(Say("tutor." + hint.HintId));
                if (state is TutorUnitState.CanAttack or TutorUnitState.CanShoot) arrowController.SetEnemyHint(troop);
            });
        }
        else if (!_isAboutTurn) HideHint();
    }

    /// <summary>
    /// Range decides first: from 2 on a troop is judged only as a shooter, so a blocked one gives
    /// ShootBlocked even if it could strike by hand. With Range 1 and nobody to strike it is
    /// CanMove.
    /// </summary>
    private TutorUnitState GetUnitState(TroopState unit)
    {
        int[] opponents = [.. model.GetOpponentCells(model.PlayerId)];
        if (unit.Model.Range >= 2)
            return model.CanShootAndNotBlocked(unit.Model, unit.CellIndex, opponents) ? TutorUnitState.CanShoot : TutorUnitState.ShootBlocked;
        HashSet<int> runnable = [.. model.GetRunnableCells(unit, [.. opponents, .. model.GetParticipantCells(model.PlayerId)])];
        return model.GetMeleeAttackCells(unit.CellIndex, opponents, runnable).Count > 0 ? TutorUnitState.CanAttack : TutorUnitState.CanMove;
    }

    private void ShowSpellHint(TurnHintData hint)
    {
        // Runs after the wait, so the right to cast and the mana are checked as they are then, not
        // when the troop's turn came.
        if (hint.Type != HintType.UseSpell || !_input.CanCast || !model.HasManaForAnySpell()) return;
        SetHintText(Say("tutor." + hint.HintId));
        arrowController.SetSpellBookHint();
    }

    private void SpellTargeting(string spellId)
    {
        // Cleared first, so that a spell without a hint leaves no older one standing.
        HideHint();
        if (troop == null || currentSettings?.GetSpellHintData(spellId) is not { } hint) return;
        if (hint.TargetType == SpellTargetType.Allies) arrowController.SetAllyHint(troop);
        else arrowController.SetEnemyHint(troop);
        SetHintText(Say("tutor.spell." + spellId));
    }

    /// <summary>Whatever still waited is out of date by then.</summary>
    private void WhenStill(Action show)
    {
        _waiting?.Stop();
        _isAboutTurn = false;
        _waiting = Run(Wait());

        IEnumerator Wait()
        {
            while (!view.NoAnimationsPlaying()) yield return null;
            arrowController.SetActive(false);
            show();
        }
    }

    private void SetHintText(string text)
    {
        (_hintText.Text, Widget.Visible) = (text, text != "");
        // A leap stopped midway leaves Top off its place; the next one begins at 0 again.
        _leap?.Stop();
        if (text != "") _leap = Run(ReactivateHint());
    }

    /// <summary>A new text leaps into sight, or it would be overlooked.</summary>
    private IEnumerator ReactivateHint()
    {
        var loop = Object.Scene.Host.Loop;
        // Half a sine wave: after .15 of the .3 seconds part is .5 and Top is -16.
        for (var (began, part) = (loop.Now, 0f); part < 1; part = (float)(loop.Now - began) / LeapTime)
        {
            Widget.Top = (int)(-Leap * MathF.Sin(part * MathF.PI));
            yield return null;
        }
        // The loop ends without writing its last step, so Top is put back here.
        Widget.Top = 0;
    }
}
