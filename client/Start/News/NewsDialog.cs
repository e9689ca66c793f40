/*
 * Shows one piece of news in a window that is built at the first read of Frame and then reused.
 * Show swaps the text and asks UIManager to open the dialog; the button and Accept both leave it
 * through UIManager.Back.
 */
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>A sheet of parchment with the latest news.</summary>
public sealed class NewsDialog : UIDialog
{
    private const int Width = 520, Height = 320;
    private readonly RichLabel _text = Paragraph("", Width, TextStyle.Ink);
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= Window(Say("update.title"), Column(18,
        new ScrollView(_text) { MaxHeight = Height }.On(Skin.Parchment, 26, 22),
        Button(Say("update.ok"), UIManager.Back, ButtonStyle.Primary).Named("news.ok").At(Spot.Top)));

    public void Show(Message message)
    {
        _text.Text = message.Text;
        UIManager.TryToPush(this);
    }

    protected internal override void Accept() => UIManager.Back();
}
