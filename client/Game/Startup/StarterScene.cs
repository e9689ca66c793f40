using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using QMNet.Authorization;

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
    private const float Patience = 5;

    private IScenesManager _scenesManager = null!;
    private IErrorHandler _errorHandler = null!;
    private AuthConfig _server = null!;
    private bool _isDecided;

    /// <summary>Escape works, buttons sound and the account is looked after from the moment somebody asks for it.</summary>
    private void Initialize(IScenesManager scenesManager, IErrorHandler errorHandler, ILoader loader, AuthConfig server,
        BackButtonHandler back, UI.InterfaceSounds sounds, AccountKeeper keeper)
    {
        (_scenesManager, _errorHandler, _server) = (scenesManager, errorHandler, server);
        loader.Enable();
    }

    protected override void OnStart()
    {
        // The game can go on, but on a server that the player has not chosen.
        if (_server.BrokenFile is { } connection)
        {
            _errorHandler.HandleError(Say("start.connection.unreadable").Fill(connection));
            return;
        }
        if (!LoginAPI.HasUser)
        {
            _scenesManager.LoadLogin();
            return;
        }
        Run(LoseNoTime());
        UserAPI.GetUserState(() =>
        {
            if (!Decide() || !AuthChecker.IsAuthResultCorrect(_errorHandler) || AbstractAuth.LoginFailed) return;
            UserAPI.KeepUserState();
            _scenesManager.LoadLogin();
        }, error =>
        {
            if (Decide()) _errorHandler.HandleError(error);
        }, onUnknown: LeadOn); // there he is asked what to do
    }

    /// <summary>A server that keeps silent is waited for on the start screen, which has settings and a way out.</summary>
    private IEnumerator LoseNoTime()
    {
        yield return new Wait(Patience);
        LeadOn();
    }

    private void LeadOn()
    {
        if (Decide()) _scenesManager.LoadLogin();
    }

    /// <summary>Only what happens first, the answer or the end of patience, decides where the player goes.</summary>
    private bool Decide()
    {
        var isFirst = !_isDecided;
        _isDecided = true;
        return isFirst;
    }
}
