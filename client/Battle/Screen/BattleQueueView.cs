/*
 * Shows the coming troops as a row of cards, the acting one larger and in front. The constructor
 * fixes card size and spacing by the number of troops and fills the row. After that, a change of
 * the active troop rebuilds the cards from the model's queue, while UpdateNumbers only refreshes
 * those already there, through the list _shown.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>The troops to come, in their order; the first one acts now.</summary>
internal sealed class BattleQueueView
{
    /// <summary>Between the leaders. Where many fight the cards are smaller, and at last lie over each other.</summary>
    private const int Room = 570, Gap = 5, Many = 12;
    private static readonly Point First = new(58, 72), Usual = new(46, 58), Small = new(38, 48);

    private readonly BattleModel battleModel;
    private readonly PictureTable _pictures;
    private readonly Stack _layout;
    private readonly Point _size;
    private readonly int _most;
    private readonly List<(TroopState Troop, Widget Card, RichLabel Number)> _shown = [];

    public BattleQueueView(BattleModel battleModel, PictureTable pictures)
    {
        (this.battleModel, _pictures) = (battleModel, pictures);
        // Also the limit on cards in ShowQueue; at least 1, so an empty battle still gets a valid
        // layout.
        _most = Math.Max(1, battleModel.Troops().Count);
        _size = _most > Many ? Small : Usual;
        // The gap is what each later card may take of the room beside the first, less its own
        // width, and at most 5. With 8 troops, 512 / 7 - 46 = 27 is cut to 5; with 20, 512 / 19 -
        // 38 = -12, so the cards overlap by 12.
        _layout = Row(Math.Min(Gap, (Room - First.X) / Math.Max(1, _most - 1) - _size.X));
        ShowQueue(battleModel.GetActionQueue);
    }

    /// <summary>The pointer rests on this troop, or on none any more.</summary>
    public event Action<string?>? TroopPointed;

    public Widget Widget => _layout;

    /// <summary>
    /// Drops whatever stands before the active troop; if its id is not in the queue, nothing is
    /// left and the row is empty.
    /// </summary>
    public void ActiveTroopUpdated(ActiveTroopUpdated info) => ShowQueue(battleModel.GetActionQueue.SkipWhile(id => id != info.ActiveTroopId));

    /// <summary>Somebody was hurt, healed or slain before everybody's eyes.</summary>
    public void UpdateNumbers()
    {
        // The slain are only hidden here; their cards stay in the list until the next ShowQueue.
        foreach (var (troop, card, number) in _shown) (number.Text, card.Visible) = (Count(troop), troop.Model.IsAlive);
    }

    private void ShowQueue(IEnumerable<string> queue)
    {
        _layout.Widgets.Clear();
        _shown.Clear();
        // Ids the model does not know are skipped. Being first is judged by the cards already
        // laid, so the first known troop gets the large card.
        foreach (var id in queue)
            if (_layout.Widgets.Count < _most &&
                battleModel.TryGetTroopById(id, out var troop)) _layout.Widgets.Add(Element(troop, isFirst: _layout.Widgets.Count == 0));
    }

    private Widget Element(TroopState troop, bool isFirst)
    {
        var size = isFirst ? First : _size;
        var side = troop.OwnerId == battleModel.PlayerId ? Tone.Own : Tone.Enemy;
        var picture = Skin.QueueCard(_pictures["units/" + troop.Model.Parms.typeId], side, isFirst);
        var number = TextStyle.Count with { Size = isFirst ? 16 : 14, Colour = 0xFFFFFF };
        var element = Layers(
            new Drawn(picture, size.X, size.Y),
            Ui.Text(Count(troop), number).At(Spot.Bottom, bottom: 2).As(out var count))
            .Tip(Markup.Escape(troop.Model.UnitName)).Named("queue." + troop.TroopId);
        element.MouseEntered += (_, _) => TroopPointed?.Invoke(troop.TroopId);
        element.MouseLeft += (_, _) => TroopPointed?.Invoke(null);
        _shown.Add((troop, element, count));
        return element;
    }

    private static string Count(TroopState troop) => troop.Model.Number.ToString(CultureInfo.CurrentCulture);
}
