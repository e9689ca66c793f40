using Engine.Scenes;
using QM.SceneManagement;
using QMNet;

namespace Quillmere.Shell;

/// <summary>The first scene: decides where the player goes.</summary>
public sealed class StarterScene : Scene
{
    public const string Id = "Starter";

    protected override void Build(SceneObject root) => root.Add("starter").Add<Starter>();
}

/// <summary>
/// Whoever has no account on this device goes straight to the start screen; the account of others is asked for first, and
/// a banned one goes no further.
/// </summary>
public sealed class Starter : Component
{
    private IScenesManager _scenesManager = null!;
    private IErrorHandler _errorHandler = null!;

    /// <summary>The settings take effect, and Escape works, from the moment somebody asks for them.</summary>
    private void Initialize(IScenesManager scenesManager, IErrorHandler errorHandler, ILoader loader, BackButtonHandler back)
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
