using Engine.Widgets;
using QMNet;
using QMNet.Analytics;
using UI;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>
/// The account stored on this device cannot be used. Its player may have another way into it; else he begins anew, but only he
/// decides that.
/// </summary>
public sealed class HaveAnAccount(TypeSelection signIn) : UIDialog
{
    private const int Width = 480;
    private readonly RichLabel _reason = Paragraph("", Width);
    private StartScreen _startScreen = null!;
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= Window(Say("account.dialog.title"), Column(16,
        _reason,
        Paragraph(Say("account.dialog.text"), Width),
        Row(12,
            Button(Say("account.dialog.yes"), signIn.PushWindow, ButtonStyle.Primary).Named("account.yes"),
            Button(Say("account.dialog.no"), NoAccount).Named("account.no")).At(Spot.Top)));

    private void Initialize(StartScreen startScreen)
    {
        _startScreen = startScreen;
        startScreen.OnAccountRefused += () => Ask(Say("start.account.refused"));
    }

    /// <param name="reason">Why the stored one is of no use.</param>
    public void Ask(string reason)
    {
        _reason.Text = reason;
        UIManager.TryToPush(this);
    }

    private void NoAccount()
    {
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.AccountDialogResult, new(ParamsObj: new Dictionary<string, object> { ["answer"] = "NoAccount" }));
        Leave();
        _startScreen.SignInAsGuest();
    }
}
