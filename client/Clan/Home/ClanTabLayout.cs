/*
 * Builds the clan tab once in its constructor and afterwards changes the widgets it kept. Three
 * layers lie over each other: the page, the notice that says why it is shut, and the waiting sign;
 * Refresh decides which of them show. Member rows take a path of their own, from
 * MembersList.Changed through ShowRows, while texts, buttons and the filter follow the tab's
 * Changed and the dialog's WaitingChanged through Refresh. The automatic acceptance toggle looks
 * after itself in MakeAutoAccept.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>On the left the clan's colours and what it says of itself, on the right its people.</summary>
internal sealed class ClanTabLayout
{
    /// <summary>
    /// The list gets what the side column and the gap leave over: 314 less than the page width, so
    /// a wider side column narrows the list by as much.
    /// </summary>
    private const int SideWidth = 300, Gap = 14, ListWidth = ClanMainDialog.PageWidth - SideWidth - Gap, Height = ClanMainDialog.PageHeight;
    private const int RowHeight = 46, CheckHeight = 26;

    private readonly ClanTabContent _tab;
    private readonly ClanMainDialog _dialog;
    private readonly Widget _page, _waiting;
    private readonly ShutPage _shut = new();
    private readonly Tiles<ClanMemberItem> _rows;
    private readonly RichLabel _title, _level, _membersCount;
    private readonly GameButton _greet, _take;
    private readonly ClanMemberFilter _filter;

    public ClanTabLayout(ClanTabContent tab, ClanMainDialog dialog, PictureTable pictures)
    {
        (_tab, _dialog) = (tab, dialog);
        _filter = new(tab.MembersList);
        var routines = Engine.Project.Current.Loop.Routines;
        Root = Layers(
            Columns(Gap,
                Column(10,
                    Row(12, Emblem.Of("vertical-banner", Tone.Own, 42), Text("", TextStyle.Name).FillWide().As(out _title)).On(Skin.Banner(Tone.Own), 16, 8).FillWide(),
                    new ClanInfoPanel(tab.Info, SideWidth, Text("", TextStyle.InkSmall).As(out _level)).Root.Fill(),
                    // It keeps its room while it is hidden, or the buttons above would move under the pointer.
                    Layers(MakeAutoAccept()).High(CheckHeight)).Wide(SideWidth).High(Height),
                Column(8,
                    Row(10,
                        Text("", TextStyle.Caption).FillWide().As(out _membersCount),
                        Button(Say("clan.open-profile"), tab.OpenProfile, size: 15).Inside(12, 3, 12, 3).Off().Named("clan.open-profile").As(out var profile)).FillWide(),
                    Layers(
                        new ScrollView(new Tiles<ClanMemberItem>(1, 0, RowHeight, 2, item => new ClanMemberRow(item, tab.MembersList, pictures).Root).As(out _rows)),
                        _filter.Panel.At(Spot.BottomLeft)).Fill(),
                    Row(10,
                        Badged(_filter.Button, out var requests),
                        Space(),
                        Badged(Button("", () => tab.Greetings.Greet(tab.MembersList.SelectedItem), icon: "shaking-hands", size: 17).Single().Named("clan.greet").As(out _greet), out var greetings),
                        Badged(Button("", tab.Greetings.Take, ButtonStyle.Agree, "present", 17).Single().Named("clan.take").As(out _take), out var gifts)).FillWide())
                    .Wide(ListWidth).High(Height)).As(out _page),
            _shut,
            new WaitingSign().At(Spot.Middle).As(out _waiting)).Sized(ClanMainDialog.PageWidth, Height);
        _ = new BadgeView(tab.RequestBadge, requests, routines);
        _ = new BadgeView(tab.GreetBadge, greetings, routines);
        _ = new BadgeView(tab.TakeGreetingsBadge, gifts, routines);
        tab.MembersList.Changed += ShowRows;
        // The profile button is built switched off, since nobody is chosen at first, and a
        // selection that becomes null switches it off again.
        tab.MembersList.OnSelect += chosen => profile.Enabled = chosen != null;
        tab.Changed += Refresh;
        // Closing also releases the filter button. Were it left pressed, the next Refresh would
        // open the panel again, because Offer shows the panel whenever filtering is offered and
        // the button is on.
        tab.Left += _filter.Close;
        dialog.WaitingChanged += Refresh;
        ShowRows();
        Refresh();
    }

    public Widget Root { get; }

    private Toggle MakeAutoAccept()
    {
        var autoAccept = _tab.AutoAccept;
        var toggle = Check(Say("clan.auto-accept.toggle"), changed: autoAccept.SendAutoAcceptSettingsChange).Named("clan.auto-accept");
        autoAccept.Changed += Show;
        // Info is watched too, because the toggle hides while the clan's text is being edited, and
        // autoAccept.Changed is not the event for that.
        _tab.Info.Changed += Show;
        // Sets the first state, as both events tell of later changes.
        Show();
        return toggle;

        void Show()
        {
            toggle.SetValue(autoAccept.IsOn);
            toggle.Opacity = autoAccept.IsUnderWay ? .5f : 1;
            toggle.Visible = autoAccept.IsOffered && !_tab.Info.IsEditing;
        }
    }

    private void ShowRows() => _rows.Update(_tab.MembersList.Shown);

    private void Refresh()
    {
        (_page.Visible, _shut.Reason) = (_tab.IsReady, _tab.Error);
        // Has to follow the line above, for it reads what that has just set: the sign turns when
        // there is neither a page nor a reason.
        _waiting.Visible = !_page.Visible && !_shut.Visible;
        var (clan, isFree) = (_tab.ClanData.Info, !_dialog.Busy.IsBusy);
        _title.Text = Markup.Escape(clan.Title);
        _level.Text = Say("clan.level").Fill(clan.Level);
        _membersCount.Text = _tab.MembersCount;
        _filter.Offer(_tab.CanFilter);
        (_greet.Label!.Text, _greet.Enabled) = (_tab.Greetings.GreetText, isFree);
        (_take.Label!.Text, _take.Enabled) = (_tab.Greetings.TakeText, isFree);
    }
}
