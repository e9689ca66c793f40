using QMNet;

namespace Quillmere.Battle;

/// <summary>What the player's next touch means.</summary>
public enum InputState
{
    // In these it waits for the player.
    SelectCell, MultiAttack, SelectSpellTarget, SelectSpellUnit, SelectSpellCell,
    // In these for the server.
    Opponent, CommandSent, SpellCast, ActiveAI, Finished,
    // Through these it only passes.
    Start, CellClicked, Move, Attack, MoveAndAttack, ActivateDefense, Timeout, Error,
}

/// <summary>
/// Turns touches and buttons into orders, one at a time: after each the server has the word. Whatever happens leads on by
/// the table; where that names no way, nothing comes of it.
/// </summary>
public sealed partial class BattleStateMachine
{
    private enum Trigger
    {
        CellSelected, DefenseActivated, TurnEnded, SpellSelected, SpellCancelled, Spelled, SpelledByPlayer,
        TurnSwitched, AiOn, AiOff, AiActivated, ActiveTroopUpdated, Error, Finished,
    }

    private static readonly InputState[] Always = Enum.GetValues<InputState>();
    private static readonly InputState[] Aiming = [InputState.SelectSpellTarget, InputState.SelectSpellUnit, InputState.SelectSpellCell];
    private static readonly InputState[] Choosing = [InputState.SelectCell, InputState.MultiAttack, .. Aiming];

    private static readonly Dictionary<(InputState, Trigger), InputState> Ways = new (Trigger On, InputState To, InputState[] From)[]
    {
        (Trigger.ActiveTroopUpdated, InputState.Start, Always),
        (Trigger.Error, InputState.Error, Always),
        (Trigger.CellSelected, InputState.CellClicked, [InputState.SelectCell]),
        (Trigger.CellSelected, InputState.MoveAndAttack, [InputState.MultiAttack]),
        (Trigger.CellSelected, InputState.SelectSpellCell, [InputState.SelectSpellUnit]),
        (Trigger.CellSelected, InputState.SpellCast, [InputState.SelectSpellTarget, InputState.SelectSpellCell]),
        (Trigger.DefenseActivated, InputState.ActivateDefense, [InputState.SelectCell]),
        // An order under way will end the turn by itself: to end it again would take the next troop's.
        (Trigger.TurnEnded, InputState.Timeout, Choosing),
        (Trigger.SpellSelected, InputState.SelectSpellTarget, [InputState.SelectCell, .. Aiming]),
        (Trigger.SpellCancelled, InputState.Start, [.. Aiming, InputState.MultiAttack, InputState.SpellCast]),
        // After a spell the same troop goes on, and an effect may have changed where it can go.
        (Trigger.Spelled, InputState.Start, [InputState.SelectCell, InputState.SpellCast]),
        // The server may cast, too, when it plays for the player.
        (Trigger.SpelledByPlayer, InputState.Start, [InputState.SelectCell, InputState.SpellCast, InputState.CommandSent]),
        (Trigger.TurnSwitched, InputState.Start, [InputState.SpellCast]),
        (Trigger.AiOn, InputState.ActiveAI, Choosing),
        (Trigger.AiOff, InputState.Start, [InputState.ActiveAI]),
        (Trigger.AiActivated, InputState.CommandSent, [InputState.ActiveAI, .. Choosing]),
        (Trigger.Finished, InputState.Finished, Always),
    }.SelectMany(way => way.From, (way, from) => (From: from, way.On, way.To))
        .Where(way => way.From != InputState.Finished)
        .ToDictionary(way => (way.From, way.On), way => way.To);

    /// <summary>
    /// Seconds until an order without an answer counts as lost. A spell leaves the troop its turn, so nothing is done twice after
    /// it; whatever ends the turn may still be under way for as long as a dead line goes unnoticed.
    /// </summary>
    private const float SpellPatience = 3, Patience = 16;

    private readonly BattleModel battleModel;
    private readonly GridController gridController;
    private readonly IBattleNetManager battle;
    private string SelectedTroopId = "", SelectedSpellId = "";
    private int SelectedCell, _touchedCell;
    /// <summary>From where the troop is to strike when there are several enemies to choose from.</summary>
    private int? moveIndex;
    private float _waited;
    /// <summary>Whoever gives the player the word gives it to the server, which plays for him.</summary>
    private bool _isAuto;

    public BattleStateMachine(BattleModel battleModel, GridController gridController, IBattleNetManager battle)
    {
        (this.battleModel, this.gridController, this.battle) = (battleModel, gridController, battle);
        gridController.cellSelected += CellSelected;
    }

    /// <summary>What the player may do has changed.</summary>
    public event Action? Changed;

    public InputState State { get; private set; } = InputState.Opponent;
    /// <summary>Defence and the end of the turn can be ordered.</summary>
    public bool CanAct => State == InputState.SelectCell;
    /// <summary>The spellbook can be opened.</summary>
    public bool CanCast => CanAct && battleModel is { PlayerCanCast: true, PlayerMana: > 0 };
    /// <summary>A spell looks for its target: it can be cancelled, and nothing else be ordered.</summary>
    public bool IsAiming => Aiming.Contains(State);
    /// <summary>There is something to take back.</summary>
    public bool CanCancel => IsAiming || State == InputState.MultiAttack;
    public SpellInfo? SelectedSpell => battleModel.TryGetSpell(SelectedSpellId, out var spell) ? spell : null;

    /// <summary>Looks anew at whose turn it is.</summary>
    public void ActiveTroopUpdated() => Fire(Trigger.ActiveTroopUpdated);
    public void TurnSwitched() => Fire(Trigger.TurnSwitched);
    /// <param name="isPlayers">His leader has cast; else somebody's spell goes on by itself.</param>
    public void Spelled(bool isPlayers) => Fire(isPlayers ? Trigger.SpelledByPlayer : Trigger.Spelled);
    /// <summary>The server plays for the troop that acts now.</summary>
    public void AiActivated() => Fire(Trigger.AiActivated);
    public void InvalidCommand() => Fire(Trigger.Error);
    public void Finished() => Fire(Trigger.Finished);

    public void ActivateDefense() => Fire(Trigger.DefenseActivated);
    /// <summary>By the player's wish, or because the time is up.</summary>
    public void SwitchTurn() => Fire(Trigger.TurnEnded);
    public void ActivateAi(bool isOn)
    {
        _isAuto = isOn;
        Fire(isOn ? Trigger.AiOn : Trigger.AiOff);
    }

    /// <summary>Also takes back a blow that still looks for its target.</summary>
    public void SpellCancelled() => Fire(Trigger.SpellCancelled);

    public void SpellSelected(string spellId)
    {
        if (!CanAct && !IsAiming) return;
        SelectedSpellId = spellId;
        Fire(Trigger.SpellSelected);
    }

    /// <summary>Time passes; the player must not wait for ever.</summary>
    public void Advance(float delta)
    {
        if (State is not (InputState.SpellCast or InputState.CommandSent)) return;
        if ((_waited += delta) >= (State == InputState.SpellCast ? SpellPatience : Patience)) ActiveTroopUpdated();
    }

    private void CellSelected(int cell, int touched)
    {
        (SelectedCell, _touchedCell) = (cell, touched);
        Fire(Trigger.CellSelected);
    }

    private void Fire(Trigger trigger)
    {
        if (!Ways.TryGetValue((State, trigger), out var next)) return;
        _waited = 0;
        do State = next;
        while ((next = Enter(next)) != State);
        Changed?.Invoke();
    }
}
