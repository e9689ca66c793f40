/*
 * Steps through numbered texts, fading from one to the next, until a key yields an empty text;
 * then it loads the login and reports clicks and viewing time. OnStart shows the first text, and
 * clicks and keys lead on through NextMessage.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet.Analytics;

namespace Tutor;

/// <summary>Says one text after another; after the last one the player makes a hero of his own.</summary>
/// <param name="stringPrefix">The keys of the texts are this and their numbers.</param>
public sealed class PostTutorScreen(string stringPrefix) : View(ScreenLayer.Dialogs)
{
    private const float FadeTime = .5f;

    private PostTutorLayout _layout = null!;
    private IScenesManager _scenesManager = null!;
    private ILoader _loader = null!;
    private GameLoop _loop = null!;
    private Routine? _switching;
    private int _msgNum, _clickCount;
    private double _time;

    public void NextMessage()
    {
        // The button's Enabled also marks the end: once it is off, further clicks and keys do
        // nothing, so the login is loaded only once.
        if (!_layout.NextMsgButton.Enabled) return;
        var text = I18N.Instance.GetServerOrClientString($"{stringPrefix}{_msgNum}");
        // A quick click may come in the middle of a fade; without this stop two routines would set
        // the same text and opacity.
        _switching?.Stop();
        _switching = Run(SwitchMessage(text));
        // With texts 0 and 1 present, the third call asks for number 2, gets nothing and goes on
        // to the login.
        if (text != "")
        {
            _msgNum++;
            return;
        }
        _layout.NextMsgButton.Enabled = false;
        _scenesManager.LoadLogin();
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.ViewedPostTutor,
            new(ParamsObj: new Dictionary<string, object> { ["countClick"] = _clickCount, ["timeViewed"] = _loop.Now - _time }));
    }

    protected override Widget Build() => (_layout = new(Click)).Root;

    protected override void OnStart()
    {
        _loader.Disable();
        _time = _loop.Now;
        Listen(key =>
        {
            if (key is Keys.Enter or Keys.Escape or Keys.Space) NextMessage();
            // Other keys are reported as handled too, though they do nothing here.
            return true;
        });
        NextMessage();
    }

    private void Initialize(IScenesManager scenesManager, ILoader loader, GameLoop loop) => (_scenesManager, _loader, _loop) = (scenesManager, loader, loop);

    private void Click()
    {
        // Counts clicks and taps only; the keys and the call in OnStart go straight to
        // NextMessage.
        _clickCount++;
        NextMessage();
    }

    private IEnumerator SwitchMessage(string text)
    {
        if (_msgNum > 0) yield return Fade(1, 0);
        _layout.MsgText.Text = text;
        yield return Fade(0, 1);
    }

    private IEnumerator Fade(float from, float to)
    {
        for (var passed = 0f; passed < FadeTime; passed += _loop.Delta)
        {
            // Linear in time: from 1 to 0, after .25 of .5 seconds, the opacity is .5.
            _layout.MsgText.Opacity = from + (to - from) * passed / FadeTime;
            yield return null;
        }
        // The loop ends before it reaches the full value, so the target is set exactly here.
        _layout.MsgText.Opacity = to;
    }
}
