using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>An e-mail address and its password, for signing in or, with the password once more, for registering.</summary>
internal sealed class MailLayout
{
    private const int Width = 380, Eye = 36;

    /// <param name="name">Begins the names of its widgets.</param>
    public MailLayout(string name, string title, string passwordHint, string submit, bool repeats) => Frame = Window(title, Column(12,
        new TextInput { Hint = Say("start.screen.auth.mail.enter-email-hint") }.Named(name + ".email").As(out Email).FillWide(),
        Secret(name + ".password", passwordHint, out Password),
        Secret(name + ".repeat", Say("start.screen.auth.mail.repeat-password-hint"), out Repeat).Hidden(!repeats),
        Button(submit, style: ButtonStyle.Primary).Named(name + ".submit").As(out Submit).At(Spot.Top, top: 6)).Wide(Width));

    public readonly WindowFrame Frame;
    public readonly TextInput Email, Password, Repeat;
    public readonly GameButton Submit;

    /// <summary>Nobody who comes later shall find a password here.</summary>
    public void Forget()
    {
        (Password.Text, Repeat.Text) = ("", "");
        (Password.IsPassword, Repeat.IsPassword) = (true, true);
    }

    private static Stack Secret(string name, string hint, out TextInput input)
    {
        var secret = input = new TextInput { Hint = hint, IsPassword = true }.Named(name).FillWide();
        return Row(8, secret, RoundButton("eyeball", Eye, () => secret.IsPassword = !secret.IsPassword, Say("start.screen.auth.mail.uncover"))
            .Named(name + ".uncover").With(eye => eye.IsPassedBy = true)).FillWide(); // whoever writes on blindly must not uncover it
    }
}
