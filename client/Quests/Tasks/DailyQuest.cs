/*
 * Draws one task on a slip of fixed size whose widgets are built once and then refilled by
 * RefreshStatus. A task is shown in one of three ways: free when its id is empty, completed when
 * it was removed, and otherwise running with progress and reward. The same slip can pass from one
 * task to another, because its button looks up the current id only when clicked.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Quests;

using Task = Tasks.Task;

/// <summary>The slip of one task: what to do, how far it has come, and what it pays.</summary>
public sealed class DailyQuest : Pile
{
    public const int Wide = 500, High = 104;
    private const int Sign = 62, TextWidth = 270, ButtonWidth = 112;

    private readonly Drawn _infoImage;
    private readonly RichLabel _captionText, _infoText, _rewardText;
    private readonly Bar _status;
    private readonly Widget _containerReward, _completedObject;
    private readonly GameButton _rewardButton;
    private string _id = "";

    /// <param name="name">By which its button is found.</param>
    public DailyQuest(string name, Action<string> collect)
    {
        this.On(Skin.Parchment, 16, 10).Sized(Wide, High);
        Widgets.Add(Row(12,
            new Drawn(null, Sign, Sign).As(out _infoImage),
            Column(2,
                Text("", TextStyle.InkTitle with { Size = 19 }).As(out _captionText),
                Paragraph("", TextWidth, TextStyle.InkSmall).As(out _infoText),
                new Bar(Tone.Experience).Wide(TextWidth).As(out _status)).Wide(TextWidth),
            Column(6,
                Text("", TextStyle.Ink).At(Spot.Top).As(out _rewardText),
                Button(Say("quests.collect"), () => collect(_id), ButtonStyle.Agree, size: 16).Wide(ButtonWidth).Single().Named($"{name}.collect").As(out _rewardButton))
                .As(out _containerReward)).At(Spot.Left));
        // The check mark takes the side of the reward column; RefreshStatus never shows both, and
        // a free slip has neither.
        Widgets.Add(Icon("check-mark", Sign, 0x6E8A3A).At(Spot.Right, right: 24).As(out _completedObject));
    }

    /// <param name="isBusy">An order of the board is under way.</param>
    public void RefreshStatus(Task task, Figure picture, bool isBusy)
    {
        var isOver = task.id == "" || task.wasRemoved;
        _id = task.id;
        _completedObject.Visible = task.wasRemoved;
        Opacity = task.id == "" ? .6f : 1;
        (_containerReward.Visible, _status.Visible, _infoImage.Visible) = (!isOver, !isOver, !isOver);
        // Removal is tested before the empty id, here and for the info text, so a removed task
        // reads as completed in either case.
        _captionText.Text = task.wasRemoved ? Say("quests.completed.caption") : task.id == "" ? Say("quests.daily.free.caption") : task.caption;
        _infoText.Text = task.wasRemoved ? Say("quests.completed.info") : task.id == "" ? Say("quests.daily.free.info") : task.info;
        // Picture, reward and bar keep their former values, which are hidden now and are all
        // overwritten when a running task comes.
        if (isOver) return;
        _infoImage.Picture = Skin.Figure(picture, Sign);
        // In the share below, the cast avoids whole-number division: 3 of 4 gives .75, not 0. A
        // task that requires nothing gets a full bar instead of a division by zero.
        _rewardText.Text = $"<sprite name={task.reward.ImageId}> {ResourceHolderFormat.PriceFormat(task.reward.Count)}";
        (_status.Share, _status.Text) = (task.requires > 0 ? task.status / (float)task.requires : 1, task.GetStatus());
        _status.Colour = task.isCompleted ? Tone.Good : Tone.Experience;
        _rewardButton.Enabled = task.IsRewardAvailable && !isBusy;
    }
}
