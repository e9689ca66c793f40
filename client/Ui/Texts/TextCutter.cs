using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>Leaves time to read a long label, then shortens it.</summary>
public sealed class TextCutter(RichLabel label, int maxLength = 22, string tail = "...") : Component
{
    private static readonly Wait ReadingTime = new(10);

    protected override void OnEnable() => Run(Cut());

    private IEnumerator Cut()
    {
        yield return ReadingTime;
        // Tags are no letters, and half of one would be shown as text.
        var text = Markup.Plain(label.Text);
        if (text.Length > maxLength) label.Text = Markup.Escape(text[..(maxLength - tail.Length)]) + tail;
    }
}
