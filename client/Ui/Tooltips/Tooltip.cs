using Engine.Widgets;

namespace UI;

/// <summary>The door to the one tooltip for whoever knows a place but no widget.</summary>
public sealed class Tooltip(Screen screen) : ITooltip
{
    /// <summary>Senders are buttons and marks; the tip keeps clear of one of this size.</summary>
    private const int Sender = 40;

    public void ShowInfo(System.Numerics.Vector2 senderPos, string info) =>
        screen.Tips.Show(Ui.Tooltip(info), new((int)senderPos.X - Sender / 2, (int)senderPos.Y - Sender / 2, Sender, Sender));

    public void Hide() => screen.Tips.Hide();
}
