/*
 * Queues notices and shows them one at a time in a single panel that is used again for each.
 * Notify turns a text into a ribbon and passes it to Show, which queues it and starts ShowAll
 * unless that is already running. ShowAll waits while the layer is covered, skips what no longer
 * holds, and then slides the panel in, lets it stand and slides it out.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Shows notices one after the other near the upper edge of the screen.</summary>
public sealed class Notifier : INotifier
{
    private const float ShowUpTime = 0.4f, ShowTime = 1.5f, Glance = .1f;
    private const int Hidden = 44, Shown = 70, Widest = 560;

    private readonly Screen _screen;
    private readonly GameLoop _loop;
    /// <summary>
    /// Holds tells whether the notice is still true; null means that it has no such condition.
    /// </summary>
    private readonly Queue<(Func<Widget> Make, string Sound, Func<bool>? Holds)> _notices = new();
    private readonly Pile _place = Layers();
    private readonly Widget _panel;
    private Routine? _showing;

    public Notifier(Screen screen, GameLoop loop)
    {
        (_screen, _loop) = (screen, loop);
        _panel = new Ghost(_place).At(Spot.Top).Hidden();
        screen.Layer(ScreenLayer.Notices).Widgets.Add(_panel);
    }

    public void Notify(string message, Func<bool>? holds = null)
    {
        // An empty message is dropped here, so it takes no turn in the queue.
        if (string.IsNullOrEmpty(message)) return;
        var style = TextStyle.Name with { Size = 20, Colour = Engine.Painting.Tone.Text };
        Show(() => new RichLabel(style) { Text = message, Wraps = true, MaxWidth = Widest }.Centred().On(Skin.Ribbon, 28, 8), Sounds.Notice, holds);
    }

    /// <summary>A notice of any shape. It is made when its turn has come.</summary>
    public void Show(Func<Widget> make, string sound, Func<bool>? holds = null)
    {
        _notices.Enqueue((make, sound, holds));
        // True for no routine as well as for a finished one. A running one needs no help, since
        // its loop looks at the queue again after each notice.
        if (_showing is not { IsDone: false }) _showing = _loop.Routines.Run(ShowAll());
    }

    private IEnumerator ShowAll()
    {
        yield return null; // what belongs to the same message may follow
        while (_notices.Count > 0)
        {
            // Nobody would read it beneath a loading screen.
            while (_screen.IsCovered(ScreenLayer.Notices)) yield return new Wait(Glance);
            var notice = _notices.Dequeue();
            bool Holds() => notice.Holds?.Invoke() != false;
            // Asked only now, as the notice may have become untrue while it waited.
            if (!Holds()) continue;
            _place.Widgets.Clear();
            _place.Widgets.Add(notice.Make());
            _panel.Visible = true;
            Sounds.Play(notice.Sound);
            yield return Slide(0, 1);
            // A loading screen that comes meanwhile takes nothing of its time.
            for (var seen = 0f; seen < ShowTime && Holds(); seen += _screen.IsCovered(ScreenLayer.Notices) ? 0 : Glance) yield return new Wait(Glance);
            // A notice that stopped being true vanishes at once, without sliding out.
            if (Holds()) yield return Slide(1, 0);
            _panel.Visible = false;
        }
    }

    private IEnumerator Slide(float from, float to)
    {
        var start = _loop.Now;
        for (float done = 0; done < 1;)
        {
            // Cut off at 1, so the last step puts the panel exactly at its end position however
            // late the frame comes.
            done = Math.Min(1, (float)(_loop.Now - start) / ShowUpTime);
            var shown = from + (to - from) * done;
            _panel.Opacity = shown;
            // Halfway in, shown is .5 and the panel stands at 44 + 26 * .5 = 57.
            _panel.Top = (int)(Hidden + (Shown - Hidden) * shown);
            yield return null;
        }
    }
}
