using Engine;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Whatever can wake this device when the game is closed.</summary>
public interface IPushMessages
{
    /// <summary>On the game's thread; again whenever the service has a new token.</summary>
    event Action<string>? TokenReceived;
}

/// <summary>Players' computers have no such service: the token never comes.</summary>
public sealed class NoPushMessages : IPushMessages
{
    public event Action<string>? TokenReceived { add { } remove { } }
}

/// <summary>Lets the server know how to reach the player while the game is closed.</summary>
public sealed class PushNotifications
{
    private string _token = "";

    public PushNotifications(IPushMessages messages) => messages.TokenReceived += OnTokenReceived;

    public static PushNotifications Instance => Project.Get<PushNotifications>();

    /// <summary>To be called for each account that enters the game.</summary>
    public void UpdateServerToken()
    {
        if (UserAPI.userId == "" || _token == "") return;
        WebRequest.Put(ServerUrl.Http($"users/{UserAPI.userId}/firebase"), new FirebaseToken(_token)).Run(Log.Info, Log.Error);
    }

    private void OnTokenReceived(string token)
    {
        Log.Info("Received firebase token");
        _token = token;
        UpdateServerToken();
    }
}
