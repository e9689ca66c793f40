using System.Text.Json.Nodes;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;

namespace Tutor;

/// <summary>The hero of the tutorial rides on after its last battle, and a scene of farewell leads the player to a hero of his own.</summary>
public sealed class PostTutorController : Component
{
    /// <summary>Once the tutorial is over nobody wants to hear of its end again.</summary>
    public static void LoadPostTutor(JsonNode message, IScenesManager scenes)
    {
        if (UserAPI.isSuperHero) scenes.LoadPostTutor(message.Bool("isTutorialWin"));
    }

    private void Initialize(IEventManager eventManager, IScenesManager scenes) =>
        eventManager.AddPersistentHandler("UserEvents.SuperHeroUpdated", message => LoadPostTutor(message, scenes));
}

/// <summary>
/// The end was told while the line was broken: the hero that is played is no longer that of the tutorial. Whoever has lost has been
/// led away from the battlefield already, so this one has won.
/// </summary>
public sealed class TutorialCatchUp(IScenesManager scenes) : ICatchUp
{
    public void CatchUp(Action<bool> done)
    {
        if (HeroAPI.IsSuperHero && !UserAPI.isSuperHero) scenes.LoadPostTutor(true);
        else done(true);
    }
}
