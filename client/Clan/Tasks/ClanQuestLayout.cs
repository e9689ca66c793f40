/*
 * Lays out the clan's tasks and keeps them in step with ClanQuestTab, which holds the state. Its
 * Changed event runs Refresh, which updates the list through ShowRows and then fills the right
 * side from the selected task, or shows advice when there is none. Clicks on rows and buttons go
 * back to the tab, whose next Changed brings the result here. The time that is left comes by an
 * event of its own.
 */
using Engine.Painting;
using Engine.Widgets;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>The tasks on the left with the time that is left for them; on the right one of them, who works on it, and what it brings.</summary>
internal sealed class ClanQuestLayout
{
    private const int ListWidth = 320, PageWidth = 560, Height = 470, Margin = 20, Gap = 7, TimeHeight = 26, EmblemSize = 180;

    private readonly ClanQuestTab _tab;
    private readonly ItemRenderer _renderer;
    /// <summary>
    /// Rows are kept from one refresh to the next, so a task that stays in the list keeps its
    /// widget.
    /// </summary>
    private readonly Dictionary<ClanTask, ClanQuestItem> _rows = [];
    private readonly Tiles<ClanQuestItem> _list = new(1, 0, ClanQuestItem.High, Gap, row => row.Widget);
    private readonly RichLabel _timerText, _questJournalText;
    private readonly ClanTaskStatisticTable _statisticTable;
    private readonly ScrollView _page;
    private readonly Bar _progress;
    private readonly Widget _loader, _badgesPanel, _emblem;
    private readonly Stack _questReward = Row(8);
    private readonly GameButton _takeRewardButton, _joinClanButton;
    /// <summary>
    /// The task shown at the last refresh, kept only to notice when another one is opened.
    /// </summary>
    private ClanTask? _read;

    public ClanQuestLayout(ClanQuestTab tab, UserClanData userClanData, ItemRenderer renderer)
    {
        (_tab, _renderer, _statisticTable) = (tab, renderer, new(userClanData, PageWidth - 3 * Margin));
        Root = Layers(
            Columns(14,
                Column(8,
                    Text("", TextStyle.Caption).High(TimeHeight).Named("clan-tasks.time").As(out _timerText),
                    Layers(new ScrollView(_list), Emblem.Of("vertical-banner", Tone.Own, EmblemSize).At(Spot.Middle).As(out _emblem)).Fill()).Wide(ListWidth).High(Height),
                Column(10,
                    Layers(new ScrollView(Column(16,
                            Paragraph("", PageWidth - 3 * Margin, TextStyle.Ink).Named("clan-tasks.page").As(out _questJournalText),
                            _statisticTable.Root)).As(out _page))
                        .On(Skin.Parchment, Margin, Margin - 4).Wide(PageWidth).FillHigh(),
                    new Bar(Tone.Experience).FillWide().As(out _progress),
                    Row(12,
                        Text(Say("quests.reward"), TextStyle.Caption), _questReward,
                        Button(Say("quests.take-reward"), tab.TakeReward, ButtonStyle.Agree, "present", 17).Single().Named("clan-tasks.take").As(out _takeRewardButton))
                        .As(out _badgesPanel),
                    Button(Say("clan.button.join"), tab.Join, ButtonStyle.Agree, "vertical-banner", 17).Single().Named("clan-tasks.join").As(out _joinClanButton)).High(Height)),
            new WaitingSign().At(Spot.Middle).As(out _loader));
        tab.Changed += Refresh;
        // The tab raises this right after Changed and again from its timer, so Refresh leaves the
        // time alone.
        tab.TimePassed += left => _timerText.Text = left;
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        var selected = _tab.Selected;
        ShowRows([.. _tab.Tasks], selected);
        _emblem.Visible = selected == null;
        _loader.Visible = _tab.IsLoading || _tab.IsBusy;
        _joinClanButton.Visible = _tab.CanJoin;
        (_badgesPanel.Visible, _progress.Visible) = (selected != null, selected != null);
        // Shut while an order is under way, so a second click cannot ask for the same reward
        // again.
        _takeRewardButton.Enabled = selected is { isCompleted: true } && !_tab.IsBusy;
        // Only another task sends the page back to its top; news of the same one leaves the reader
        // where he was.
        if (_read != selected) _page.Offset = 0;
        _read = selected;
        // Reward and table are emptied before the early return below, or those of the last task
        // would stay when none is left.
        _questReward.Widgets.Clear();
        _statisticTable.Clear();
        _questJournalText.Text = selected?.GetDetailsAsText() ?? (_tab.IsLoading ? "" : _tab.Advice);
        // The rest needs a task. The bar's share is a fraction: status 30 with 120 required fills
        // a quarter of it, and a task that requires nothing fills it whole.
        if (selected == null) return;
        _statisticTable.FillFrom(selected);
        _questReward.Widgets.Add(new RewardItem(_renderer).Init(selected.reward.ImageId, selected.reward.Count));
        (_progress.Share, _progress.Text) = (selected.requires > 0 ? selected.status / (float)selected.requires : 1, selected.GetStatus());
        _progress.Colour = selected.isCompleted ? Tone.Good : Tone.Experience;
    }

    private void ShowRows(ClanTask[] tasks, ClanTask? selected)
    {
        // Except reads the keys lazily, so ToArray settles what has to go before the first row is
        // removed.
        foreach (var gone in _rows.Keys.Except(tasks).ToArray()) _rows.Remove(gone);
        foreach (var task in tasks)
        {
            // Picture and click handler are given once, when the row is made; caption, stage and
            // check mark are read from the task at each Refresh of the row.
            if (!_rows.TryGetValue(task, out var row)) _rows[task] = row = new(task, _tab.PictureOf(task), _tab.OpenQuest);
            row.Refresh(task == selected);
        }
        // The order is that of the tab's tasks, not of the dictionary. The loop above has made a
        // row for each of them, so the lookup finds it.
        _list.Update([.. tasks.Select(task => _rows[task])]);
    }
}
