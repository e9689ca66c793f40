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
