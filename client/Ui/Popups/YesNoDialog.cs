using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>Asks yes or no, or only wants an OK. It stays until the owner hides it.</summary>
public sealed class YesNoDialog : Component
{
    private readonly List<Action> _yes = [], _no = [];
    private PopupBox _box = null!;

    private void Initialize(Screen screen)
    {
        _box = new(screen, "question") { CanDecline = false };
        _box.Accepted += () => Call(_yes);
        _box.Declined += () => Call(_no);
    }

    public void Show(Action? yesClickHandler, Action? noClickHandler) => Ask("question.yes", "question.no", yesClickHandler, noClickHandler);
    public void Show(Action? okClickHandler) => Ask("clan.button.ok", "", okClickHandler, null);

    public void Show(string captionText, string messageText, Action? yesClickHandler, Action? noClickHandler)
    {
        (_box.Header, _box.Message) = (captionText, messageText);
        Show(yesClickHandler, noClickHandler);
    }

    public void Show(string captionText, string messageText, Action? okClickHandler)
    {
        (_box.Header, _box.Message) = (captionText, messageText);
        Show(okClickHandler);
    }

    public void Show() => _box.Show();
    public void Hide() => _box.Hide();
    public void SetCaptionText(string text) => _box.Header = text;
    public void SetMessageText(string text) => _box.Message = text;
    public void AddYesClickHandler(Action handler) => _yes.Add(handler);
    public void AddNoClickHandler(Action handler) => _no.Add(handler);
    public void AddOkClickHandler(Action handler) => _yes.Add(handler);

    protected override void OnDestroy() => _box.Remove();

    private void Ask(string yes, string no, Action? onYes, Action? onNo)
    {
        (_box.AcceptText, _box.CancelText) = (I18N.Instance.GetString(yes), no == "" ? "" : I18N.Instance.GetString(no));
        _yes.Clear();
        _no.Clear();
        if (onYes != null) _yes.Add(onYes);
        if (onNo != null) _no.Add(onNo);
        Show();
    }

    private static void Call(List<Action> handlers)
    {
        foreach (var handler in handlers.ToArray()) handler();
    }
}
