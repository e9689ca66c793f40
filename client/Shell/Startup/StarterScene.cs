using Engine.Scenes;
using QM.SceneManagement;
using QMNet;

namespace Quillmere.Shell;

/// <summary>The first scene: decides where the player goes.</summary>
public sealed class StarterScene : Scene
{
    public const string Id = "Starter";

    protected override void Build(SceneObject root)
    {
        root.Add("settings").Add<GameSettingsInitializer>();
        root.Add("starter").Add<Starter>();
    }
}

/// <summary>
/// Whoever has no account on this device goes straight to the start screen; the account of others is asked for first, and
/// a banned one goes no further.
/// </summary>
public sealed class Starter : Component
{
    private IScenesManager _scenesManager = null!;
    private IErrorHandler _errorHandler = null!;

    /// <summary>Escape works and buttons sound from the moment somebody asks for it.</summary>
    private void Initialize(IScenesManager scenesManager, IErrorHandler errorHandler, ILoader loader, BackButtonHandler back, UI.InterfaceSounds sounds)
    {
        (_scenesManager, _errorHandler) = (scenesManager, errorHandler);
        loader.Enable();
    }

    protected override void OnStart()
    {
        if (!LoginAPI.HasUser)
        {
            _scenesManager.LoadLogin();
            return;
        }
        UserAPI.GetUserState(() =>
        {
            if (AuthChecker.IsAuthResultCorrect(_errorHandler) && !AbstractAuth.LoginFailed) _scenesManager.LoadLogin();
        }, _errorHandler.HandleError);
    }
}
