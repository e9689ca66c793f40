using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>One hero in the list. Once chosen it shows what can be done about it in the place of its level.</summary>
internal sealed class ClanMemberRow
{
    private const int Face = 36, RoleWidth = 130, LevelWidth = 118, ButtonSize = 32, Edge = 10;

    private static readonly Dictionary<string, (string Icon, uint Colour)> Signs = new()
    {
        ["promote"] = ("upgrade", Tone.Good), ["demote"] = ("save-arrow", Tone.TextGold), ["kick"] = ("exit-door", Tone.Bad), ["leave"] = ("exit-door", Tone.Bad),
        ["accept"] = ("check-mark", Tone.Good), ["reject"] = ("cancel", Tone.Bad),
    };

    private readonly ClanMemberItem _item;
    private readonly Drawn _portrait;
    private readonly RichLabel _userName, _role, _level;
    private readonly Stack _buttons;
    private readonly PictureTable _pictures;

    public ClanMemberRow(ClanMemberItem item, ClanItemsList list, PictureTable pictures)
    {
        (_item, _pictures) = (item, pictures);
        var ground = new GameButton(touch => item.IsSelected ? Skin.RowChosen : touch == Touch.Over ? Skin.RowOver : item.IsDark ? null : Skin.RowOdd);
        ground.Click += () => list.SetSelected(item);
        // The buttons lie over the ground, not in it: a click on one of them is none on the row.
        Root = Layers(
            ground.Named($"clan.{item.Data.HeroId}").Fill(),
            new Ghost(Row(12,
                new Drawn(null, Face, Face).As(out _portrait),
                Text("", TextStyle.Label with { Size = 18 }).FillWide().As(out _userName),
                Text("", TextStyle.Dim).Wide(RoleWidth).As(out _role),
                Text("", TextStyle.Count).ToRight().Wide(LevelWidth).As(out _level)).Fill()).Inside(Edge, 0, Edge, 0).Fill(),
            Row(6).At(Spot.Right, right: Edge).As(out _buttons)).Fill();
        item.Changed += Show;
        Show();
    }

    public Widget Root { get; }

    private void Show()
    {
        var hero = _item.Data;
        _portrait.Picture = Skin.Portrait(_pictures[$"heroes/{hero.Portrait}"], _item.Type == ClanItemType.Request ? Tone.Neutral : Tone.Own, Face);
        (_userName.Text, _role.Text, _level.Text) = (Markup.Escape(hero.UserName), hero.Role, hero.Level);
        _level.Opacity = _item.ShowsButtons ? 0 : 1;
        _buttons.Visible = _item.ShowsButtons;
        _buttons.Widgets.Clear();
        if (!_item.ShowsButtons) return;
        foreach (var button in _item.Buttons.Where(button => button.IsActive))
            // It appears where the row was clicked just now.
            _buttons.Widgets.Add(RoundButton(Signs[button.Sprite].Icon, ButtonSize, () => button.Action(_item), Say($"clan.tip.{button.Sprite}"), Signs[button.Sprite].Colour)
                .Single().Named($"clan.{button.Sprite}"));
    }
}
