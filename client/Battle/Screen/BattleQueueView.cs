using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>The troops to come, in their order; the first one acts now.</summary>
internal sealed class BattleQueueView
{
    /// <summary>As many as there is room for between the leaders.</summary>
    private const int Most = 10;

    private readonly BattleModel battleModel;
    private readonly PictureTable _pictures;
    private readonly Stack _layout = Row(5);

    public BattleQueueView(BattleModel battleModel, PictureTable pictures)
    {
        (this.battleModel, _pictures) = (battleModel, pictures);
        ShowQueue(battleModel.GetActionQueue);
    }

    /// <summary>The pointer rests on this troop, or on none any more.</summary>
    public event Action<string?>? TroopPointed;

    public Widget Widget => _layout;

    public void ActiveTroopUpdated(ActiveTroopUpdated info) => ShowQueue(battleModel.GetActionQueue.SkipWhile(id => id != info.ActiveTroopId));

    private void ShowQueue(IEnumerable<string> queue)
    {
        _layout.Widgets.Clear();
        foreach (var id in queue)
            if (_layout.Widgets.Count < Most &&
                battleModel.TryGetTroopById(id, out var troop)) _layout.Widgets.Add(Element(troop, isFirst: _layout.Widgets.Count == 0));
    }

    private Widget Element(TroopState troop, bool isFirst)
    {
        var (width, height) = isFirst ? (58, 72) : (46, 58);
        var side = troop.OwnerId == battleModel.PlayerId ? Tone.Own : Tone.Enemy;
        var picture = Skin.QueueCard(_pictures["units/" + troop.Model.Parms.typeId], side, isFirst);
        var number = TextStyle.Count with { Size = isFirst ? 16 : 14, Colour = 0xFFFFFF };
        var element = Layers(
            new Drawn(picture, width, height),
            Ui.Text(troop.Model.Number.ToString(CultureInfo.CurrentCulture), number).At(Spot.Bottom, bottom: 2))
            .Tip(Markup.Escape(troop.Model.UnitName)).Named("queue." + troop.TroopId);
        element.MouseEntered += (_, _) => TroopPointed?.Invoke(troop.TroopId);
        element.MouseLeft += (_, _) => TroopPointed?.Invoke(null);
        return element;
    }
}
