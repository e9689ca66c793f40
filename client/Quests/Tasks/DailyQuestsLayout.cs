/*
 * Builds the window of the task board and ties it to the menu: Changed and Busy.Changed refill the
 * slips, while SecondPassed rewrites only the time. The slips live in a list that Refresh keeps
 * between calls and replaces only when the number of tasks differs.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Quests;

using Task = Tasks.Task;

/// <summary>Slips of parchment in two columns, and above them what is left of the day.</summary>
internal static class DailyQuestsLayout
{
    private const int InRow = 2, RowsInSight = 4, Gap = 12, Edge = 8, Bar = 16;

    public static WindowFrame Make(DailyQuestsMenu menu)
    {
        var slips = new List<DailyQuest>();
        var board = Layers().At(Spot.Top);
        // A row of n slips has n - 1 gaps, hence the one Gap taken off: the view is 2 * 512 - 12 +
        // 16 + 16 = 1044 wide and 4 * 116 - 12 + 16 = 468 high.
        var frame = Window(Say("quests.daily.header"), Column(12,
            Row(8, Icon("hourglass", 20, Tone.TextGold), Text("").Named("tasks.time").As(out var time)),
            new ScrollView(board.Inside(Edge, Edge, Edge, Edge)).Sized(
                InRow * (DailyQuest.Wide + Gap) - Gap + 2 * Edge + Bar, RowsInSight * (DailyQuest.High + Gap) - Gap + 2 * Edge)));
        menu.Changed += Refresh;
        menu.SecondPassed += ShowTime;
        menu.Busy.Changed += Refresh;
        Refresh();
        ShowTime();
        return frame;

        void ShowTime() => time.Text = menu.TimeText;

        void Refresh()
        {
            Task[] tasks = [.. menu.Tasks];
            // Slips belong to places, not to tasks, so a changed order or a new task needs only
            // the refill below.
            if (tasks.Length != slips.Count)
            {
                slips.Clear();
                slips.AddRange(tasks.Select((_, place) => new DailyQuest($"task.{place}", menu.SendRewardRequest)));
                board.Widgets.Clear();
                board.Widgets.Add(Table(InRow, Gap, Gap, slips));
            }
            foreach (var (slip, task) in slips.Zip(tasks)) slip.RefreshStatus(task, menu.PictureOf(task), menu.Busy.IsBusy);
        }
    }
}
