/*
 * Keeps one quest's row in the journal list current. The constructor builds the widget and fills
 * it through SetQuest, which ends in ShowTime. The layout that holds the rows later calls Mark,
 * SetQuest and ShowTime as the selection, the quest or the clock moves on.
 */
using Engine.Painting;
using Engine.Widgets;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Quests;

/// <summary>One quest in the list of the journal: who spoke last, its name, and the time that is left for it.</summary>
public sealed class QuestItem
{
    private const int Face = 40, CaptionWidth = 190, Dot = 18;
    private static readonly TextStyle Caption = TextStyle.Label with { Size = 17 };

    private readonly PictureTable _pictures;
    private readonly RichLabel _captionText;
    private readonly Drawn _infoImage, _trackedDot;

    public QuestItem(PictureTable pictures, Quest quest, Action<string> open)
    {
        (_pictures, Quest) = (pictures, quest);
        Widget = ToggleButton(Row(10,
            new Drawn(null, Face, Face).As(out _infoImage),
            Paragraph("", CaptionWidth, Caption).As(out _captionText),
            Icon("compass", Dot, Tone.TextGold).As(out _trackedDot)), isOn => { if (isOn) open(Quest.Id); }, staysOn: true).Named($"journal.{quest.Id}").FillWide();
        SetQuest(quest);
    }

    public Toggle Widget { get; }
    public Quest Quest { get; private set; }

    public void SetQuest(Quest quest)
    {
        Quest = quest;
        _infoImage.Picture = Skin.Portrait(_pictures.Person(quest.State.lastPortraitId), Tone.Neutral, Face);
        ShowTime();
    }

    public void Mark(bool isSelected, bool isTracked)
    {
        Widget.SetValue(isSelected);
        _trackedDot.Opacity = isTracked ? 1 : 0; // it keeps its place, or the captions would wrap anew
    }

    public void ShowTime()
    {
        // A quest without task or timer counts as 0. Below 1000 the name stands alone: 999 shows
        // no time, 1000 adds the second line. That line comes and goes with ShowTime, so it has to
        // run after each change of Quest.
        var left = Quest.State.task?.Timer?.EvaluateTimeLeft() ?? 0;
        _captionText.Text = left >= 1000 ? $"{Quest.Name}\n({TimeUtils.HumanFormatTimeLeft(left)})" : Quest.Name;
    }
}
