/*
 * Asks a question whose two answers each run a list of handlers. The Show methods that take
 * handlers go through Ask, which sets the button texts, replaces both lists and shows the box;
 * handlers added by the Add methods must therefore come after such a call. Show without arguments
 * opens the box with the texts and handlers it already has.
 */
namespace UI;

/// <summary>Asks yes or no, or only wants an OK. It stays until the owner hides it.</summary>
public sealed class YesNoDialog() : PopupDialog("question")
{
    private readonly List<Action> _yes = [], _no = [];

    /// <summary>
    /// This takes away only the close button of the frame. Escape and a press on the shade still
    /// raise Declined, which runs the _no handlers.
    /// </summary>
    private void Initialize() => Box.CanDecline = false;

    public void Show(Action? yesClickHandler, Action? noClickHandler) => Ask("question.yes", "question.no", yesClickHandler, noClickHandler);
    public void Show(Action? okClickHandler) => Ask("clan.button.ok", "", okClickHandler, null);

    public void Show(string captionText, string messageText, Action? yesClickHandler, Action? noClickHandler)
    {
        (Box.Header, Box.Message) = (captionText, messageText);
        Show(yesClickHandler, noClickHandler);
    }

    public void Show(string captionText, string messageText, Action? okClickHandler)
    {
        (Box.Header, Box.Message) = (captionText, messageText);
        Show(okClickHandler);
    }

    public void Show() => Box.Show();
    public void Hide() => Box.Hide();
    public void SetCaptionText(string text) => Box.Header = text;
    public void SetMessageText(string text) => Box.Message = text;
    public void AddYesClickHandler(Action handler) => _yes.Add(handler);
    public void AddNoClickHandler(Action handler) => _no.Add(handler);
    /// <summary>
    /// OK is the accepting button under another text, so it shares the list with yes.
    /// </summary>
    public void AddOkClickHandler(Action handler) => _yes.Add(handler);

    protected override void Accept() => Call(_yes);
    protected override void Decline() => Call(_no);

    private void Ask(string yes, string no, Action? onYes, Action? onNo)
    {
        (Box.AcceptText, Box.CancelText) = (Say(yes), no == "" ? "" : Say(no));
        _yes.Clear();
        _no.Clear();
        if (onYes != null) _yes.Add(onYes);
        if (onNo != null) _no.Add(onNo);
        Show();
    }

    private static void Call(List<Action> handlers)
    {
        // Goes through a copy, because a handler may ask the next question and so change the list
        // during the loop, which would throw.
        foreach (var handler in handlers.ToArray()) handler();
    }
}
