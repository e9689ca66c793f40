using Engine.Widgets;
using static Engine.Widgets.Ui;
using Timer = Utils.Timer;

namespace Quillmere.Battle;

/// <summary>How long the outcome can still be looked at.</summary>
public sealed class BattleResultTimer() : View(ScreenLayer.Popups)
{
    private readonly Timer timer = new();
    private readonly Ring _circle = new(64);
    private readonly RichLabel _text = Ui.Text("", TextStyle.Count with { Size = 14 }).At(Spot.Middle);

    public event Action? OnTimeout;

    /// <param name="timeout">In seconds.</param>
    public void Init(float timeout)
    {
        Object.SetActive(true);
        timer.StartTimer(timeout, left =>
        {
            (_text.Text, _circle.Share) = ($"00:{left:00}", left / timeout);
            if (left <= 0) OnTimeout?.Invoke();
        });
    }

    protected override Widget Build()
    {
        Life.Add(timer);
        _circle.Widgets.Add(_text);
        return _circle.At(Spot.TopRight, top: 16, right: 16);
    }
}
