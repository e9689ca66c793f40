using Engine.Scenes;
using Player;

namespace UI.LevelUp;

/// <summary>Tells the window of new levels what the server tells of the hero.</summary>
public sealed class LvlUpConnector : Component
{
    private void Initialize(IStateController stateController, ISkillsController skillsController)
    {
        var dialog = Object.Get<LvlUpDialog>()!;
        stateController.OnLevelUpped += dialog.OnLvlUp;
        skillsController.OnSkillsUpdated += dialog.OnSkillsUpdated;
    }
}
