using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// What stands around the field: both leaders, the troops to come, whose turn it is and for how long, and the player's
/// buttons. When the time is up it ends the player's turn.
/// </summary>
/// <param name="levelToRetreat">Heroes below this level fight to the end.</param>
public sealed class BattlerUI(int levelToRetreat) : View(ScreenLayer.Scene)
{
    /// <summary>In seconds. Shorter ones would come one after another while the clock stands.</summary>
    private const double LeastTick = .25;
    private const int LongestName = 22, Kept = 20;

    private BattleModel battleModel = null!;
    private BattleStateMachine _input = null!;
    private BattleController _controller = null!;
    private BattlerUILayout _layout = null!;
    private GameLoop _loop = null!;
    private string playerTurnTimerFormat = "", opponentTurnTimerFormat = "";
    private double endTurn;
    /// <summary>Null as long as nobody has told it: then the time goes on as it was.</summary>
    private double? _endOpponentTurn;
    private bool playersTurn;
    /// <summary>The clock has ended this turn. It does so once: without an answer nobody knows whose turn a second order would end.</summary>
    private bool _isTimeUp;
    private (int Left, bool IsPlayers) _shownTime = (-1, false);

    /// <summary>False while the player still watches what has happened.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            ShowOrders();
        }
    } = true;

    /// <summary>Asked again and again: meanwhile the player's time does not run.</summary>
    public Func<bool> IsPaused { private get; set; } = () => false;

    /// <summary>The player wants to see the spells, or to flee.</summary>
    public event Action? SpellbookAsked, RetreatAsked;
    /// <summary>The field is to be seen from above, or as before.</summary>
    public event Action? ViewAsked;

    public Widget SpellbookButton => _layout.Spells;

    private void Initialize(
        BattleModel model, IBattleNetManager battle, BattleStateMachine input, BattleController controller, ICellLights field,
        PictureTable pictures, GameLoop loop)
    {
        (battleModel, _input, _controller, _loop) = (model, input, controller, loop);
        (playerTurnTimerFormat, opponentTurnTimerFormat) = (Say("battler.screen.player.timer"), Say("battler.screen.opponent.timer"));
        var player = battle.BattleState?.PlayerProfile ?? ParticipantProfile.Empty;
        var opponent = battle.BattleState?.OpponentProfile ?? ParticipantProfile.Empty;
        playersTurn = model.PlayerIsActive;
        _layout = new(model.PlayerIsAggressor,
            new(CutString(player.Name), player.Level, pictures[player.Picture]),
            new(CutString(opponent.Name), opponent.Level, pictures[opponent.Picture]),
            new(loop, playersTurn), new(model, pictures), new(
                () => SpellbookAsked?.Invoke(), input.ActivateDefense, input.SwitchTurn, controller.ActivateAI,
                player.Level < levelToRetreat || UserAPI.isSuperHero ? null : () => RetreatAsked?.Invoke(), input.SpellCancelled, () => ViewAsked?.Invoke()));
        _layout.Queue.TroopPointed += id => field.Choice = model.TryGetTroopById(id, out var troop) ? troop.CellIndex : null;
        input.Changed += ShowOrders;
        controller.aiSwitched += ActivateAutoBattle;
        model.onManaUpdated += UpdateMana;
        ActivateAutoBattle(controller.aiActivated);
        UpdateMana();
        UpdateStrength();
        UpdateTimeout(model.Timeout);
        _layout.ShowRound(model.TurnCount);
    }

    protected override Widget Build() => _layout.Root;

    protected override void OnStart()
    {
        Life.Add(Screen.Keyboard.Listen(key =>
        {
            if (key != Keys.Escape || !_input.CanCancel) return false;
            _input.SpellCancelled();
            return true;
        }, ScreenLayer.Scene));
        Run(CountDown(), Pace.Fixed);
    }

    /// <param name="timeOut">What is left of the turn, in milliseconds.</param>
    public void UpdateTimeout(long timeOut)
    {
        (endTurn, _isTimeUp) = (_loop.RealNow + timeOut / 1000, false);
        RefreshTime();
    }

    public void UpdateOpponentTimeout(long timeOut)
    {
        _endOpponentTurn = _loop.RealNow + timeOut / 1000;
        RefreshTime();
    }

    public void SwitchTurn(TurnSwitched info) => _layout.ShowRound(info.turnCount);

    public void ActiveTroopUpdated(ActiveTroopUpdated info)
    {
        playersTurn = info.ActiveParticipantId == battleModel.PlayerId;
        _layout.Turn.SetTurn(playersTurn);
        _layout.Queue.ActiveTroopUpdated(info);
        RefreshTime();
    }

    public void UpdateStrength()
    {
        _layout.Queue.UpdateNumbers();
        var id = battleModel.PlayerId;
        _layout.ShowLeadership(true, battleModel.GetLeadership(id), battleModel.GetMaxLeadership(id));
        _layout.ShowLeadership(false, battleModel.GetOpponentLeadership(id), battleModel.GetOpponentMaxLeadership(id));
    }

    /// <summary>The outcome takes its place.</summary>
    public void Finish() => Object.SetActive(false);

    /// <summary>Escaped only after it was cut, or half a sign would be left.</summary>
    private static string CutString(string name) => Markup.Escape(name.Length > LongestName ? name[..Kept] + "..." : name);

    private void ActivateAutoBattle(bool isOn)
    {
        _layout.Turn.ActivateAutoBattle(isOn);
        ShowOrders();
    }

    private void UpdateMana() => _layout.ShowMana(battleModel.PlayerMana, battleModel.PlayerMaxMana);

    private void ShowOrders() => _layout.ShowOrders(IsOpen && _input.CanAct, IsOpen && _input.CanCast || battleModel.Spells.Count == 0, _input.CanCancel,
        IsOpen && _input.CanCast && battleModel.HasManaForAnySpell(), _controller.aiActivated);

    private IEnumerator CountDown()
    {
        for (var seen = _loop.RealNow; battleModel.BattleResult == null;)
        {
            if (IsPaused()) endTurn += _loop.RealNow - seen;
            seen = _loop.RealNow;
            RefreshTime();
            if (playersTurn && !_isTimeUp && endTurn <= _loop.RealNow)
            {
                _input.SwitchTurn();
                _isTimeUp = _input.State == InputState.CommandSent;
            }
            yield return new Wait(UntilNextSecond());
        }
    }

    private double TimeLeft => (playersTurn ? endTurn : _endOpponentTurn ?? endTurn) - _loop.RealNow;

    private float UntilNextSecond() => (float)Math.Max(LeastTick, TimeLeft - Math.Floor(TimeLeft));

    /// <summary>Once the time has run out the last one stays.</summary>
    private void RefreshTime()
    {
        var timeLeft = (int)Math.Floor(TimeLeft);
        if (timeLeft < 0 || (timeLeft, playersTurn) == _shownTime) return;
        _shownTime = (timeLeft, playersTurn);
        _layout.Turn.ShowTime((playersTurn ? playerTurnTimerFormat : opponentTurnTimerFormat).Fill(timeLeft / 60, timeLeft % 60));
    }
}
