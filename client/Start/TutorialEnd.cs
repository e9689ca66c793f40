using Engine.Scenes;
using QM.SceneManagement;
using QMNet;

namespace Quillmere.Start;

/// <summary>
/// The hero of the tutorial rides on after its battle. The player is told so before it is gone, and led to where heroes of
/// one's own are made.
/// </summary>
public sealed class TutorialEnd : Component
{
    private void Initialize(IEventManager events, IWarningMessage warning, IScenesManager scenes) =>
        events.AddPersistentHandler("UserEvents.SuperHeroUpdated", _ =>
        {
            if (UserAPI.isSuperHero)
                warning.Show(Say("start.tutorial.over"), Say("start.tutorial.own"), scenes.LoadLogin);
        });
}
