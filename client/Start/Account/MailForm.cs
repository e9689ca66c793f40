using Engine.Widgets;
using UI;

namespace StartedScreen;

/// <summary>An e-mail address and its password, which goes out as it was typed: blanks may belong to it.</summary>
public abstract class MailForm : AccountForm
{
    private readonly MailLayout _layout;

    private protected MailForm(MailLayout layout)
    {
        _layout = layout;
        layout.Submit.Click += () => Submit(layout.Email.Text, layout.Password.Text, layout.Repeat.Text);
    }

    protected internal sealed override WindowFrame Frame => _layout.Frame;

    public sealed override void PushWindow()
    {
        UIManager.TryToPush(this);
        _layout.Email.Focus();
    }

    protected internal sealed override void Accept() => _layout.Submit.PressByKey();

    protected internal sealed override void Close()
    {
        base.Close();
        _layout.Forget();
    }

    protected abstract void Submit(string email, string password, string repeated);
}
