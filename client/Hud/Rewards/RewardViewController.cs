/*
 * Turns a reward into cards and lets them fall one after another. Open deals the set once, and
 * ShowDoubleAnimation deals the same reward again with two sets, so Open must come first. Both go
 * through Deal, which builds the cards, locks the layout by IsDealt and starts a routine that
 * unlocks it at the end. Only then can the buttons or keys take the reward.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using QMNet.Analytics;
using QMStore;

namespace UI;

/// <summary>Deals a reward as cards, and once more when it was doubled.</summary>
public sealed class RewardViewController(Action take, Action makeDouble, Busy busy) : View(ScreenLayer.Dialogs)
{
    /// <summary>
    /// These count how often the set is dealt, not a factor on the amounts: 50 gold doubled is two
    /// cards of 50.
    /// </summary>
    private const int SIMPLE_RATE_MULTIPLIER = 1, PAID_RATE_MULTIPLIER = 2;
    /// <summary>Seconds. Many cards are dealt faster, so that nobody has to wait longer than for a hand full.</summary>
    private const float Gap = .1f, LongestDeal = 2, FlipTime = .18f;
    /// <summary>Seconds. A click that was meant for what stood here before must not take the cards away unseen.</summary>
    private const float ShortestLook = .7f;
    private const float FirstSize = 1.5f;

    private RewardLayout _layout = null!;
    private ItemRenderer _renderer = null!;
    private Rewards _reward = null!;
    private Routine? _dealing;

    public void Open(Rewards reward, bool canDouble)
    {
        _reward = reward;
        _layout.ShowDouble(canDouble ? reward.cost : null);
        Deal(SIMPLE_RATE_MULTIPLIER);
    }

    public void ShowDoubleAnimation()
    {
        _layout.ShowDouble(null);
        Deal(PAID_RATE_MULTIPLIER);
    }

    protected override Widget Build() => (_layout = new(take, makeDouble, busy)).Root;

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(key =>
        {
            // The answer is true for both keys even while nothing can be taken yet.
            var isMeant = key is Keys.Escape or Keys.Enter;
            if (isMeant && _layout.CanTake) take();
            return isMeant;
        });
    }

    private void Initialize(ItemRenderer renderer)
    {
        _renderer = renderer;
        // Read for its effect: Build must have set _layout before Open writes to it.
        _ = Widget;
    }

    private void Deal(int times)
    {
        // Cards is lazy and sends analytics as it is walked, so it is walked just once here. A
        // second pass would report again and create other widgets than those on the table.
        Widget[] cards = [.. Cards(times)];
        _layout.ShowCards(cards);
        _layout.IsDealt = false;
        // A deal left running would set IsDealt while the new cards are still falling.
        _dealing?.Stop();
        _dealing = Engine.Project.Current.Loop.Routines.Run(Deal(cards));
    }

    /// <summary>Dominance is never doubled.</summary>
    private IEnumerable<Widget> Cards(int times)
    {
        for (var i = 0; i < times; i++)
        {
            foreach (var thing in _reward.things) yield return RewardLayout.Card(new RewardItem(_renderer, RewardLayout.Face).Init(thing), thing.template.Name);
            foreach (var (id, amount) in _reward.resources)
            {
                // The event takes an int, so 3,000,000,000 is reported as 2,147,483,647; the card
                // keeps the full amount.
                AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CurrencyAccrual,
                    new((int)Math.Clamp(amount, int.MinValue, int.MaxValue), new Dictionary<string, object> { ["name"] = id, ["type"] = "earned" }));
                yield return Resource(id, amount);
            }
            if (_reward.crystals > 0) yield return Resource("crystal", _reward.crystals);
            if (_reward.experience > 0) yield return Resource("experience", _reward.experience);
        }
        if (_reward.dominance > 0) yield return Resource("dominance", _reward.dominance);

        Widget Resource(string id, long amount) =>
            RewardLayout.Card(new RewardItem(_renderer, RewardLayout.Face).Init(id, amount), Equipment.GetTagName(id));
    }

    private IEnumerator Deal(Widget[] cards)
    {
        // Five cards keep the gap of 0.1, while 40 come every 0.05 seconds. Max avoids a division
        // by zero when there are no cards.
        var gap = Math.Min(Gap, LongestDeal / Math.Max(1, cards.Length));
        // Three cards need only 0.48 seconds, so the 0.7 holds; 40 cards take 2.18.
        var (loop, end) = (Engine.Project.Current.Loop, Math.Max(ShortestLook, gap * cards.Length + FlipTime));
        for (var passed = 0f; passed < end; passed += loop.Delta)
        {
            // At 0.25 seconds with a gap of 0.1, the third card has a share of 0.28, and the
            // fourth is below 0 and still unseen.
            for (var i = 0; i < cards.Length; i++) Turn(cards[i], (passed - gap * i) / FlipTime);
            yield return null;
        }
        // A long frame can end the loop before a card has landed, so all are set to their final
        // state.
        foreach (var card in cards) Turn(card, 1);
        _layout.IsDealt = true;
    }

    /// <summary>Each falls onto the table from a little above.</summary>
    private static void Turn(Widget card, float share)
    {
        card.Opacity = share > 0 ? 1 : 0;
        card.Scale = new Vector2(MathHelper.Lerp(FirstSize, 1, Math.Clamp(share, 0, 1)));
    }
}
