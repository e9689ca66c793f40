namespace QM.SceneManagement;

public static class SceneNames
{
    public const string StartScreen = "StartScreen", UI = "UI", City = "City", StrategicMap = "StrategicMap", Battler = "Battler",
        PostTutorWin = "PostTutorWin", PostTutorLoss = "PostTutorLoss";
}
