using Engine.Scenes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>Gives the orders their time: none before the field is there, and the server's turns when all is still.</summary>
/// <param name="isStill">Everything that has happened has been shown.</param>
public sealed class BattleControls(Func<bool> isStill) : Component
{
    private BattleStateMachine _input = null!;
    private BattleController _controller = null!;
    private IBattleNetManager _battle = null!;
    private bool _begun;

    private void Initialize(BattleStateMachine input, BattleController controller, IBattleNetManager battle) =>
        (_input, _controller, _battle) = (input, controller, battle);

    protected override void OnFrame(float delta)
    {
        if (!_begun && _battle.IsReady)
        {
            _begun = true;
            // Unless the first messages have given the word: twice would use up a hint that nobody has read.
            if (_input.State == InputState.Opponent) _input.ActiveTroopUpdated();
        }
        _input.Advance(delta);
        _controller.Advance(delta, isStill());
    }
}
