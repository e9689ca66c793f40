using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>One hero in the list. Once chosen it shows what can be done about it in the place of its level.</summary>
internal sealed class ClanMemberRow
{
    private const int ButtonSize = 32;

    private static readonly Dictionary<string, (string Icon, uint Colour)> Signs = new()
    {
        ["promote"] = ("upgrade", Tone.Good), ["demote"] = ("save-arrow", Tone.TextGold), ["kick"] = ("exit-door", Tone.Bad), ["leave"] = ("exit-door", Tone.Bad),
        ["accept"] = ("check-mark", Tone.Good), ["reject"] = ("cancel", Tone.Bad),
    };

    private readonly ClanMemberItem _item;
    private readonly ClanInfoItem _cells;
    private readonly Stack _buttons;

    public ClanMemberRow(ClanMemberItem item, ClanItemsList list, PictureTable pictures)
    {
        (_item, _cells) = (item, new(pictures));
        var ground = new GameButton(touch => item.IsSelected ? Skin.RowChosen : touch == Touch.Over ? Skin.RowOver : item.IsDark ? null : Skin.RowOdd);
        ground.Click += () => list.SetSelected(item);
        // The buttons lie over the ground, not in it: a click on one of them is none on the row.
        Root = Layers(
            ground.Named($"clan.{item.Data.HeroId}").Fill(),
            new Ghost(_cells.Root).Fill(),
            Row(6).At(Spot.Right, right: ClanInfoItem.Edge).As(out _buttons)).Fill();
        item.Changed += Show;
        Show();
    }

    public Widget Root { get; }

    private void Show()
    {
        _cells.Init(_item.Data, _item.Type == ClanItemType.Request ? Tone.Neutral : Tone.Own);
        _cells.Level.Opacity = _item.ShowsButtons ? 0 : 1;
        _buttons.Visible = _item.ShowsButtons;
        _buttons.Widgets.Clear();
        if (!_item.ShowsButtons) return;
        foreach (var button in _item.Buttons.Where(button => button.IsActive))
            // It appears where the row was clicked just now.
            _buttons.Widgets.Add(RoundButton(Signs[button.Sprite].Icon, ButtonSize, () => button.Action(_item), Say($"clan.tip.{button.Sprite}"), Signs[button.Sprite].Colour)
                .Single().Named($"clan.{button.Sprite}"));
    }
}
