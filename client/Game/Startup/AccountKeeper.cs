using System.Collections;
using Engine.Loop;
using Engine.Settings;
using Engine.Widgets;
using UI;

namespace Quillmere.Shell;

/// <summary>
/// A guest's account exists nowhere but on this device. When it cannot be stored the player hears of it, and it is stored
/// as soon as it can be.
/// </summary>
public sealed class AccountKeeper
{
    private const float Pause = 5;

    private readonly Credentials _credentials;
    private readonly GameLoop _loop;
    private readonly INotifier _notifier;
    private readonly PopupBox _box;
    private Routine? _trying;

    public AccountKeeper(Credentials credentials, Screen screen, GameLoop loop, INotifier notifier)
    {
        (_credentials, _loop, _notifier) = (credentials, loop, notifier);
        _box = new(screen, "account")
        {
            Header = Say("account.unsaved"), AcceptText = Say("warning.defaultaccept"), CancelText = "",
            Message = Say("account.unsaved.info").Fill(Markup.Escape(Path.GetDirectoryName(credentials.Path) ?? "")),
        };
        _box.Accepted += _box.Hide;
        _box.Declined += _box.Hide;
        credentials.WriteFailed += Begin;
    }

    private void Begin()
    {
        if (_trying is { IsDone: false }) return;
        _box.Show();
        _trying = _loop.Routines.Run(TryAgain());
    }

    private IEnumerator TryAgain()
    {
        do yield return new Wait(Pause);
        while (!_credentials.TryWrite());
        _box.Hide();
        _notifier.Notify(Say("account.saved"));
    }
}
