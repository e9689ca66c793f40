using QMNet;
using QMNet.Analytics;
using QMNet.Packets.Battle;
using UI;

namespace Quillmere.Battle;

/// <summary>The orders that concern the battle as a whole: flight, auto-battle, talk.</summary>
public sealed class BattleController(BattleModel battleModel, IBattleNetManager battle, IWarningMessage warningMessage, AutoBattle auto)
{
    /// <summary>So long, in seconds, a turn stays open before the server plays it, so that one can follow.</summary>
    private const float AiPause = .75f;

    private readonly string _battleId = battle.BattleState?.BattleId ?? "";
    private float _rest;

    /// <summary>Auto-battle was switched on or off.</summary>
    public event Action<bool>? aiSwitched;

    /// <summary>The server plays the player's turns.</summary>
    public bool aiActivated => auto.BattleId == _battleId;
    /// <summary>A retreat was ordered and not refused.</summary>
    public bool IsRetreating { get; private set; }

    /// <param name="isSafe">For crystals, and without losses.</param>
    public void Retreat(bool isSafe)
    {
        if (IsRetreating) return; // or it would be paid twice
        if (isSafe && UserAPI.crystals < PremiumAPI.BattleRetreatCost)
        {
            warningMessage.Show(Say("battler.warning.gotobank"), Say("rewardscreen.warning.bank"), Say("cancel"), () => UIManager.Push("bank"));
            return;
        }
        IsRetreating = true;
        battle.SendPacket(new Retreat(isSafe));
        if (isSafe) Purchases.Tell("battle-retreat", PremiumAPI.BattleRetreatCost);
    }

    public void InvalidCommand() => IsRetreating = false;

    public void ActivateAI()
    {
        (auto.BattleId, _rest) = (aiActivated ? null : _battleId, 0);
        aiSwitched?.Invoke(aiActivated);
    }

    public void Send(string msg) => battle.SendPacket(new SubmitMessage(msg));

    /// <summary>Hands the player's turn over once it has been still for a moment, and again if that changes nothing.</summary>
    /// <param name="isStill">Everything that has happened has been shown.</param>
    public void Advance(float delta, bool isStill)
    {
        if (!aiActivated || !isStill || !battleModel.PlayerIsActive || battleModel.BattleResult != null) _rest = 0;
        else if ((_rest += delta) >= AiPause)
        {
            _rest = 0;
            battle.SendPacket(new ActivateAI());
        }
    }
}
