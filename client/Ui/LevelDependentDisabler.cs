using ContentManagers;
using Engine.Scenes;
using Player;

namespace UI;

/// <summary>Shows a widget as soon as the hero may use it, and until then perhaps another in its place.</summary>
public sealed class LevelDependentDisabler(AbstractContentRestrictor restrictor, Widget objectToDisable, Widget? placeHolder = null) : Component
{
    private IHeroStateHolder _heroState = null!;

    private void Initialize(IHeroStateHolder heroState, IStateController stateController)
    {
        _heroState = heroState;
        While(() => stateController.OnLevelUpped += DoAction, () => stateController.OnLevelUpped -= DoAction);
    }

    public bool EnableCondition() => restrictor.IsAvailable(_heroState);

    public void DoAction()
    {
        objectToDisable.Visible = EnableCondition();
        placeHolder?.Visible = !objectToDisable.Visible;
    }

    protected override void OnEnable() => DoAction();
}
