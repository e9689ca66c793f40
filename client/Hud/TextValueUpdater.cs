using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;

namespace UI;

/// <summary>Shows a value that flashes whenever it changes.</summary>
public sealed class TextValueUpdater(RichLabel valueText, GameLoop loop)
{
    public const uint Gain = 0xA8F060, Loss = 0xFF6A50;
    private const float UpdateTime = 0.9f;

    private Routine? _flash;

    /// <returns>Whether it flashes: neither the first value nor the same one again does.</returns>
    public bool UpdateValue(string newText, uint updateColor = Gain)
    {
        var before = valueText.Text;
        valueText.Text = newText;
        if (before == "" || before == newText) return false;
        _flash?.Stop();
        _flash = loop.Routines.Run(Flash(updateColor));
        return true;
    }

    private IEnumerator Flash(uint updateColor)
    {
        var start = loop.RealNow;
        for (float k; (k = (float)(loop.RealNow - start) / UpdateTime) < 1;)
        {
            valueText.Colour = Tone.Mix(updateColor, valueText.Style.Colour, k * k);
            yield return null;
        }
        // Back to the colour of its style, never to one that was read in the middle of another flash.
        valueText.Colour = null;
    }
}
