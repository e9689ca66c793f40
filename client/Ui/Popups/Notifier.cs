using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Shows notices one after the other at the upper edge of the screen.</summary>
public sealed class Notifier : INotifier
{
    private const float ShowUpTime = 0.4f, ShowTime = 1.5f;
    private const int Hidden = -60, Shown = 18;

    private readonly GameLoop _loop;
    private readonly Queue<string> _messages = new();
    private readonly Widget _panel;
    private readonly RichLabel _text;
    private bool _working;

    public Notifier(Screen screen, GameLoop loop)
    {
        _loop = loop;
        _panel = new Ghost(Text("", TextStyle.Name with { Size = 20, Colour = Engine.Painting.Tone.Text }).As(out _text)).On(Skin.Ribbon, 28, 8).At(Spot.Top).Hidden();
        screen.Layer(ScreenLayer.Notices).Widgets.Add(_panel);
    }

    public void Notify(string message)
    {
        if (string.IsNullOrEmpty(message)) return;
        _messages.Enqueue(message);
        if (!_working) _loop.Routines.Run(ShowAll());
    }

    private IEnumerator ShowAll()
    {
        _working = true;
        while (_messages.TryDequeue(out var message))
        {
            _text.Text = message;
            _panel.Visible = true;
            Sounds.Play(Sounds.Notice);
            yield return Slide(0, 1);
            yield return new Wait(ShowTime);
            yield return Slide(1, 0);
            _panel.Visible = false;
        }
        _working = false;
    }

    private IEnumerator Slide(float from, float to)
    {
        var start = _loop.Now;
        for (float done = 0; done < 1;)
        {
            done = Math.Min(1, (float)(_loop.Now - start) / ShowUpTime);
            var shown = from + (to - from) * done;
            _panel.Opacity = shown;
            _panel.Top = (int)(Hidden + (Shown - Hidden) * shown);
            yield return null;
        }
    }
}
