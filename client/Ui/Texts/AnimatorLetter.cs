using System.Collections;
using Engine.Loop;
using Engine.Widgets;

namespace UI;

/// <summary>Reveals a text letter by letter, after its first line. A label that is not shown keeps it waiting.</summary>
public sealed class AnimatorLetter(RichLabel textElement)
{
    private static readonly Wait LetterTime = new(.03f);
    private Routine? _revealing;
    private string _text = "";

    public bool IsAnimating => _revealing is { IsDone: false };

    /// <param name="onOk">The whole text has appeared by itself.</param>
    public void StartAnimation(string text, Action onOk)
    {
        _revealing?.Stop();
        (_text, textElement.Text) = (text, "");
        _revealing = Engine.Project.Current.Loop.Routines.Run(Reveal(onOk));
    }

    /// <summary>Shows all of it at once.</summary>
    public void StopAnimation()
    {
        if (!IsAnimating) return;
        _revealing!.Stop();
        (textElement.Text, textElement.ShownLetters) = (_text, null);
    }

    private IEnumerator Reveal(Action onOk)
    {
        while (!textElement.IsSeen()) yield return null;
        textElement.Text = _text;
        var letters = textElement.Letters;
        for (var shown = textElement.FirstLineLetters; shown < letters; shown++)
        {
            textElement.ShownLetters = shown;
            yield return LetterTime;
        }
        textElement.ShownLetters = null;
        onOk();
    }
}
