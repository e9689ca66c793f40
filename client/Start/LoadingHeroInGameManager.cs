using QM.SceneManagement;
using QMNet;

namespace StartedScreen;

/// <summary>The last step of every road into the game.</summary>
public interface IGameLoader
{
    /// <summary>
    /// Enters with the hero that is set in <see cref="HeroAPI"/>. Exactly one of the three is called;
    /// <paramref name="onSignedOut"/> when nobody is signed in any more, which is no failure.
    /// </summary>
    void LoadHeroInGame(Action? onEnd, Action<string> onFail, Action? onSignedOut = null);
}

public sealed class LoadingHeroInGameManager(IScenesManager scenesManager) : IGameLoader, IDisposable
{
    private bool _isOver;

    public void LoadHeroInGame(Action? onEnd, Action<string> onFail, Action? onSignedOut = null) => HeroAPI.RequestProfile(
        () => { if (!_isOver) OnProfile(onEnd, onSignedOut); },
        error => { if (!_isOver) onFail(error); });

    /// <summary>The player has left the start screen; nothing shall pull him into the game now.</summary>
    public void Dispose() => _isOver = true;

    private void OnProfile(Action? onComplete, Action? onSignedOut)
    {
        if (AbstractAuth.LoginFailed)
        {
            onSignedOut?.Invoke();
            return;
        }
        PushNotifications.Instance.UpdateServerToken();
        scenesManager.LoadUI();
        onComplete?.Invoke();
    }
}
