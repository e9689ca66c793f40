using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>A small panel that narrows the list to members, or to those who ask to join.</summary>
internal sealed class ClanMemberFilter
{
    private readonly ClanItemsList _list;
    private readonly Toggle _onlyHeroes, _onlyRequests;

    public ClanMemberFilter(ClanItemsList list)
    {
        _list = list;
        Button = ToggleButton(Text(Say("filters"), TextStyle.Label with { Size = 17 }), isOpen => Panel!.Visible = isOpen).Inside(22, 7, 22, 7).Named("clan.filters");
        Panel = Column(8,
            Text(Say("clan.filter.members"), TextStyle.Caption),
            MakeToggle("clan.filter.heroes", ClanItemType.Member).As(out _onlyHeroes),
            MakeToggle("clan.filter.requests", ClanItemType.Request).As(out _onlyRequests),
            Ui.Button(Say("clan.filter.reset"), () => list.Filter(ClanItemType.None), size: 16).Named("clan.filter.reset").FillWide()).On(Skin.Panel, 14, 12).Hidden();
        list.Changed += Show;
    }

    public Toggle Button { get; }
    public Widget Panel { get; }

    public void Offer(bool isOffered)
    {
        Button.Visible = isOffered;
        Panel.Visible = isOffered && Button.IsOn;
    }

    public void Close()
    {
        Button.SetValue(false);
        Panel.Visible = false;
    }

    private void Show()
    {
        _onlyHeroes.SetValue(_list.FilteredType == ClanItemType.Member);
        _onlyRequests.SetValue(_list.FilteredType == ClanItemType.Request);
    }

    private Toggle MakeToggle(string text, ClanItemType type) =>
        ToggleButton(Text(Say(text), TextStyle.Label with { Size = 16 }), isOn => _list.Filter(isOn ? type : ClanItemType.None)).FillWide().Named(text);
}
