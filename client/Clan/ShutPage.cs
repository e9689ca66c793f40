using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>Stands in place of what could not be had, and tells why. It is asked for again when the player turns to the page anew.</summary>
internal sealed class ShutPage : Pile
{
    private const int ReasonWidth = 420;
    private readonly RichLabel _reason = Paragraph("", ReasonWidth, TextStyle.Name).Centred();

    public ShutPage()
    {
        Widgets.Add(Column(14, Icon("padlock", 56, Tone.TextGold).At(Spot.Middle), _reason));
        this.At(Spot.Middle);
    }

    /// <summary>Nothing is shut when there is no reason.</summary>
    public string Reason
    {
        set => (_reason.Text, Visible) = (value, value != "");
    }
}
