/*
 * Turns the state of TakenQuest into widgets and sends the player's clicks back to it. Changed
 * leads to Refresh, which redraws rows, buttons and page; QuestChanged updates one row, and the
 * page only if that quest is the selected one; SecondPassed renews the times in the rows. Rows and
 * paragraphs are reused where possible. The layout holds no selection of its own: it asks
 * TakenQuest at each redraw and remembers only which quest the page showed last.
 */
using Engine.Painting;
using Engine.Widgets;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Quests;

/// <summary>The quests on the left, the page of one of them with what it promises on the right.</summary>
internal sealed class TakenQuestLayout
{
    private const int ListWidth = 320, PageWidth = 560, Height = 470, Margin = 20;

    private readonly TakenQuest _quests;
    private readonly PictureTable _pictures;
    private readonly ItemRenderer _renderer;
    private readonly Dictionary<string, QuestItem> _rows = [];
    private readonly Stack _list = Column(7), _rewards = Row(8), _journalText = Column(18).Named("quests.page");
    private readonly RichLabel _trackButtonText = Text("", TextStyle.Label with { Size = 17 });
    private readonly ScrollView _page;
    private readonly Widget _badgesPanel;
    private readonly ProcessElement _process = new();
    private readonly GameButton _minimapButton;
    private readonly Toggle _activeQuestToggler;
    private string _read = "";

    public TakenQuestLayout(TakenQuest quests, PictureTable pictures, ItemRenderer renderer)
    {
        (_quests, _pictures, _renderer) = (quests, pictures, renderer);
        Root = Columns(14,
            Layers(new ScrollView(_list)).Sized(ListWidth, Height),
            Column(10,
                Layers(new ScrollView(_journalText).As(out _page))
                    .On(Skin.Parchment, Margin, Margin - 4).Wide(PageWidth).FillHigh(),
                _process,
                Row(12, Text(Say("quests.reward"), TextStyle.Caption), _rewards).As(out _badgesPanel),
                Row(12,
                    ToggleButton(_trackButtonText, quests.Follow).Inside(22, 7, 22, 7).Named("quests.follow").As(out _activeQuestToggler),
                    Button(Say("quests.minimap"), quests.OpenMiniMap, icon: "treasure-map", size: 17).Named("quests.map").As(out _minimapButton))).High(Height));
        quests.Changed += Refresh;
        quests.QuestChanged += ChangeQuest;
        quests.SecondPassed += () => { foreach (var row in _rows.Values) row.ShowTime(); };
        // TakenQuest raises Changed only while the journal is shown, so the first filling cannot
        // wait for the event.
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        // Rows come first, because the marking below runs over _rows and would otherwise miss a
        // new quest.
        ShowRows([.. _quests.All]);
        var selected = _quests.Selected;
        foreach (var row in _rows.Values) row.Mark(row.Quest == selected, _quests.IsActive(row.Quest));
        _activeQuestToggler.SetValue(selected != null && _quests.IsActive(selected));
        // The label is read off the toggle, so it has to follow SetValue.
        _trackButtonText.Text = Say(_activeQuestToggler.IsOn ? "quests.taken.untrack" : "quests.taken.track");
        (_activeQuestToggler.Enabled, _minimapButton.Enabled) = (selected != null, selected != null);
        ShowPage(selected);
    }

    private void ChangeQuest(Quest quest)
    {
        _rows.GetValueOrDefault(quest.Id)?.SetQuest(quest);
        if (quest == _quests.Selected) ShowPage(quest);
    }

    private void ShowRows(Quest[] quests)
    {
        // The same quests in the same order leave the list untouched. From [B, A] to [C, B, A] the
        // list is emptied and refilled, but only C gets a new row. The dictionary of earlier rows
        // is filled before _rows is cleared, or there would be nothing to reuse. Quest ids must
        // differ, since Add throws on a repeated key.
        if (quests.SequenceEqual(_rows.Values.Select(row => row.Quest))) return;
        var earlier = _rows.Values.ToDictionary(row => row.Quest);
        _rows.Clear();
        _list.Widgets.Clear();
        foreach (var quest in quests)
        {
            var row = earlier.GetValueOrDefault(quest) ?? new(_pictures, quest, _quests.OpenQuest);
            _rows.Add(quest.Id, row);
            _list.Widgets.Add(row.Widget);
        }
    }

    private void ShowPage(Quest? quest)
    {
        Write(quest?.AllJournalText() ?? Say("quests.taken.have.no.quests"));
        // The left side is read before the assignment, so this compares the quest shown last with
        // the new one. Another quest starts at the top, while more text in the same quest leaves
        // the reader where he was.
        if (_read != (_read = quest?.Id ?? "")) _page.Offset = 0;
        _process.Init(quest?.State.task);
        _rewards.Widgets.Clear();
        foreach (var badge in quest?.State.rewards.Values ?? []) _rewards.Widgets.Add(new RewardItem(_renderer).Init(badge));
        _badgesPanel.Visible = _rewards.Widgets.Count > 0;
    }

    /// <summary>Paragraph by paragraph: long stories grow at their ends, and what stands there already is not laid out anew.</summary>
    private void Write(string text)
    {
        // "A\n\nB" gives two paragraphs, and empty text gives none, which removes all labels.
        // Going from three paragraphs to two drops the last label and rewrites the others.
        var paragraphs = text.Split("\n\n", StringSplitOptions.RemoveEmptyEntries);
        while (_journalText.Widgets.Count > paragraphs.Length) _journalText.Widgets.RemoveAt(_journalText.Widgets.Count - 1);
        foreach (var (place, paragraph) in paragraphs.Index())
        {
            if (place < _journalText.Widgets.Count) ((RichLabel)_journalText.Widgets[place]).Text = paragraph;
            else _journalText.Widgets.Add(Paragraph(paragraph, PageWidth - 3 * Margin, TextStyle.Ink));
        }
    }
}
