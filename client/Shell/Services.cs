/// <summary>The overlay that covers the screen while a scene loads.</summary>
public interface ILoader
{
    /// <summary>Also while it fades.</summary>
    bool IsShown { get; }
    void Enable();
    void SetText(string text);
    /// <summary>From 0 to 1.</summary>
    void SetLoadProgress(float value);
    void Disable();
}

/// <summary>Where a failure ends from which the game cannot recover.</summary>
public interface IErrorHandler
{
    void HandleError(string text);
}

namespace QM.SceneManagement
{
    /// <summary>Through this every screen switches scenes.</summary>
    public interface IScenesManager
    {
        void LoadScene(string name);
        void LoadPostTutor(bool isWin);
        void LoadLogin();
        void LoadUI();
        void LoadCity();
        void LoadBattler();
        /// <summary>
        /// For whoever belongs to the battle that is shown: leads to where the hero is. Every other wish for a land or a city is in
        /// vain until then; the map that comes shows what has changed meanwhile.
        /// </summary>
        void LeaveBattler();
        void LoadStrategicMap();
        void LoadStrategicMapOrCityScene(string cityId);
    }

    /// <summary>Loads the terrain of one location at a time.</summary>
    public interface ILocationSceneManager
    {
        void LoadLocation(string locId);
        bool IsLocationLoaded { get; }
        void UnloadLocation();
        event Action? onLoaded;
    }
}
