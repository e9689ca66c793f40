using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>Leads to the social network, which asks the player by means of its own.</summary>
/// <param name="name">Begins the names of its widgets.</param>
public abstract class SocialForm(string name, string title) : AccountForm
{
    private const int Width = 380;
    private WindowFrame? _frame;
    private GameButton _vk = null!;

    protected internal sealed override WindowFrame Frame => _frame ??= Window(title, Column(18,
        Paragraph(Say("start.screen.auth.social.info"), Width).Centred(),
        Button(Say("start.screen.auth.social.vk"), Submit, ButtonStyle.Primary).Named(name + ".vk").As(out _vk).At(Spot.Top)));

    public sealed override void PushWindow() => UIManager.TryToPush(this);
    protected internal sealed override void Accept() => _vk.PressByKey();
    protected abstract void Submit();
}
