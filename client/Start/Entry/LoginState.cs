using System.Text.Json.Nodes;
using Engine.Scenes;
using Engine.Settings;
using Engine.Widgets;
using QMNet;
using Quillmere;
using StartedScreen;
using Utils.WebRequest;

namespace UI.Login;

/// <summary>
/// What happens when the start screen opens: is this client still welcome, who is the player, which races are there. The
/// questions run side by side, and the screen can be used as soon as its own answer is there.
/// </summary>
public sealed class LoginState(NewUpdateMessage newUpdateMessage, HaveAnAccount haveAnAccount) : Component
{
    private StartScreen _startScreen = null!;
    private IErrorHandler _errorHandler = null!;
    private ILoader _loaderScene = null!;
    private Credentials _credentials = null!;

    private void Initialize(StartScreen startScreen, IErrorHandler errorHandler, ILoader loaderScene, IRaceToClassMap raceToClassMap,
        Credentials credentials)
    {
        (_startScreen, _errorHandler, _loaderScene, _credentials) = (startScreen, errorHandler, loaderScene, credentials);
        raceToClassMap.Init(errorHandler);
    }

    protected override void OnStart()
    {
        CheckClientVersion(OpenWindowUpdate);
        if (UserAPI.RecallUserState()) _startScreen.Init();
        else if (LoginAPI.HasUser)
            UserAPI.GetUserState(
                () => { if (IsAlive) _startScreen.Init(); },
                HandleError,
                () => { if (IsAlive) _startScreen.OfferNewAccount(); });
        // A new guest must not come as a surprise.
        else if (_credentials.BrokenFile is { } file) haveAnAccount.Ask(Say("start.account.unreadable").Fill(Markup.Escape(file)));
        // The server's refusals are worded here, too. Without its texts they are told as it sends them.
        I18N.Instance.Init(null, null);
        _loaderScene.Disable();
    }

    /// <summary>Tells false when the server no longer takes this client, true when there is only a newer one, else nothing.</summary>
    private void CheckClientVersion(Action<bool> handler) =>
        WebRequest.Get(ServerUrl.Http($"clientver")).Run(answer => answer as JsonObject, answer =>
        {
            if (!IsAlive) return;
            var client = answer.Child("client");
            if (VersionOrder.IsBelow(GameVersion.Current, client.Text("compatible"))) handler(false);
            else if (VersionOrder.IsBelow(GameVersion.Current, client.Text("current"))) handler(true);
        }, error => HandleError(I18N.Instance.GetFatalError("2014", error)));

    private void OpenWindowUpdate(bool isCompatible) => newUpdateMessage.ShowUpdateVersion(
        Say(isCompatible ? "settings.new.update-optional" : "settings.new.update"),
        isCompatible, Say("stars.comment.step2.button.GooglePlay"));

    /// <summary>A failure that comes after the screen has gone concerns nobody.</summary>
    private void HandleError(string error)
    {
        if (IsAlive) _errorHandler.HandleError(error);
    }
}
