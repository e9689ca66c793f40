/*
 * Shows a star and a number on a plate; the constructor sets 0, so it starts hidden.
 */
using System.Globalization;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>How many stars something has earned; hidden while there are none.</summary>
public sealed class StarsIndicator : Pile
{
    private readonly RichLabel _textCount;

    public StarsIndicator()
    {
        Widgets.Add(Row(3, Icon("round-star", 16, 0xFFD98A), Text("", TextStyle.Count).As(out _textCount)).On(Skin.Plate, 5, 0));
        SetStarsCount(0);
    }

    public void SetStarsCount(int count)
    {
        Visible = count > 0;
        // Zero or less leaves the old text standing, as it is hidden then.
        if (Visible) _textCount.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
