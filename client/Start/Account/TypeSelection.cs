using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>By which way somebody signs in or registers.</summary>
/// <param name="name">Begins the names of its widgets.</param>
public sealed class TypeSelection(string name, string title, MailForm mail, SocialForm social) : UIDialog
{
    private const int Width = 300;
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= Window(title, Column(12,
        Button(Say("start.screen.auth.type.mail"), mail.PushWindow, icon: "envelope").Named(name + ".mail").FillWide(),
        Button(Say("start.screen.auth.type.social"), social.PushWindow, icon: "three-friends").Named(name + ".social").FillWide()).Wide(Width));

    public override void PushWindow() => UIManager.TryToPush(this);
}
