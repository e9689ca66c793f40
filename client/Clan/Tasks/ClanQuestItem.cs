using Engine.Painting;
using Engine.Widgets;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>One task in the list: what it is about, how many stages have gone before, and whether it is done.</summary>
public sealed class ClanQuestItem
{
    public const int High = 58;
    private const int Sign = 40, CaptionWidth = 160, Mark = 20;
    private static readonly TextStyle Caption = TextStyle.Label with { Size = 17 };

    private readonly RichLabel _captionText, _stage;
    private readonly Drawn _completeImage;

    public ClanQuestItem(ClanTask quest, Figure picture, Action<string> open)
    {
        Quest = quest;
        Widget = ToggleButton(Row(9,
            new Drawn(Skin.Figure(picture, Sign), Sign, Sign),
            Paragraph("", CaptionWidth, Caption).As(out _captionText),
            Text("", TextStyle.Count).ToRight().Wide(34).As(out _stage),
            Icon("check-mark", Mark, Tone.Good).As(out _completeImage)), isOn => { if (isOn) open(quest.id); }, staysOn: true).Named($"journal.{quest.id}");
        Refresh(false);
    }

    public Toggle Widget { get; }
    public ClanTask Quest { get; }

    public void Refresh(bool isSelected)
    {
        (_captionText.Text, _stage.Text) = (Quest.caption, $"{Quest.stage}/{Quest.total}");
        _completeImage.Opacity = Quest.isCompleted ? 1 : 0; // it keeps its place, or the captions would wrap anew
        Widget.SetValue(isSelected);
    }
}
