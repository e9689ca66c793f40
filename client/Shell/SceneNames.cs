using Engine.Scenes;

namespace QM.SceneManagement;

public static class SceneNames
{
    public const string StartScreen = "StartScreen", UI = "UI", City = "City", StrategicMap = "StrategicMap", Battler = "Battler",
        PostTutorWin = "PostTutorWin", PostTutorLoss = "PostTutorLoss";

    /// <summary>For a notice about the battle that is being left: over another one it would seem to speak of that.</summary>
    public static Func<bool> UntilNextBattle(this SceneHost scenes)
    {
        var left = scenes.Find(Battler);
        return () => scenes.Find(Battler) is not { } shown || shown == left;
    }
}
