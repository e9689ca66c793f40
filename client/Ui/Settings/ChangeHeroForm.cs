using QM.SceneManagement;

namespace UI;

/// <summary>Asks whether to go back to the start screen, where another hero or account can be chosen.</summary>
public sealed class ChangeHeroForm(IScenesManager scenesManager)
{
    public event Action? Changed;
    /// <summary>The player stays.</summary>
    public event Action? onClose;

    public bool IsShown { get; private set; }
    /// <summary>He leaves; the start screen is on its way.</summary>
    public bool IsLeaving { get; private set; }

    public void Show() => Set(true, false);
    public void Hide() => Set(false, false);

    public void Cancel()
    {
        Hide();
        onClose?.Invoke();
    }

    public void DoLogout()
    {
        if (IsLeaving) return;
        Set(true, true);
        scenesManager.LoadLogin();
    }

    private void Set(bool shown, bool leaving)
    {
        (IsShown, IsLeaving) = (shown, leaving);
        Changed?.Invoke();
    }
}
