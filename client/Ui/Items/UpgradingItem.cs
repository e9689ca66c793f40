/*
 * Shows an item inside a ring with the time left and the price of skipping it. Init keeps the
 * ForgingStuff, draws the card, calls SetText once and then hands it to the timer as its callback.
 * SetText renews the texts, the ring and the mark, and reads _forgingStuff, so Init has to store
 * that first.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using Timer = Utils.Timer;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A thing whose enhancement takes its time: a ring fills around it, and what is left of the time can be bought off.</summary>
public sealed class UpgradingItem : Pile, IDisposable
{
    private const int Size = 92, Card = 60;
    private static readonly CardMark Done = new("check-mark", Tone.Good);

    private readonly ItemCard _card = new(Card);
    private readonly Ring _ring = new(Size);
    private readonly RichLabel _timerText, _costText;
    private readonly Timer _timer = new();
    private ForgingStuff? _forgingStuff;

    public UpgradingItem()
    {
        _ring.Widgets.Add(_card.At(Spot.Middle));
        Widgets.Add(Row(12, _ring, Column(2, Text("", TextStyle.Count).As(out _timerText), Text("", TextStyle.Count).As(out _costText))));
    }

    public int WaitingMinutes { get; private set; }
    /// <summary>In crystals, for each whole minute.</summary>
    public int GetPrice() => WaitingMinutes * PremiumAPI.UpgradeRatio;

    public void Init(ForgingStuff forgingStuff, ItemRenderer renderer)
    {
        _forgingStuff = forgingStuff;
        renderer.SetItem(_card, forgingStuff.stuff);
        SetText((float)forgingStuff.timeLeft);
        // With no time left the timer is paused, as it may still be running for the item of an
        // earlier Init.
        if (forgingStuff.timeLeft > 0) _timer.StartTimer((float)forgingStuff.timeLeft, SetText);
        else _timer.PauseTimer();
    }

    public void Dispose() => _timer.Dispose();

    private void SetText(float timeLeft)
    {
        // The cast drops the started minute: 150 seconds give 2, and 59 give 0. It must come
        // before the cost text, because GetPrice multiplies this value.
        WaitingMinutes = (int)(timeLeft / 60);
        _timerText.Text = timeLeft > 0 ? TimeUtils.PrettyPrintSeconds(timeLeft) : Say("crafting.ready-timer");
        _costText.Text = timeLeft > 0 ? $"<sprite=8> {GetPrice()}" : "";
        _ring.Share = (float)_forgingStuff!.Progress;
        _card.Mark = _forgingStuff.Progress >= 1 ? Done : null;
    }
}
