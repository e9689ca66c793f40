using Engine.Widgets;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>What one member has done for a task.</summary>
/// <param name="Percent">Of all that the task asks for; empty when it asks for nothing.</param>
public readonly record struct TaskStatItem(string Name, string Value, string Percent);

/// <summary>Who has done how much for a task, the most diligent first.</summary>
public sealed class ClanTaskStatisticTable(UserClanData userClanData, int width)
{
    private const int ValueWidth = 90, PercentWidth = 70;

    private readonly Stack _lines = Column(3);

    public Widget Root => _lines;

    public void Clear() => _lines.Widgets.Clear();

    public void FillFrom(ClanTask task)
    {
        Clear();
        foreach (var (name, value, percent) in LinesOf(task))
        {
            if (_lines.Widgets.Count == 0) _lines.Widgets.Add(Text(Say("quests.statistics.header"), TextStyle.InkTitle with { Size = 19 }));
            _lines.Widgets.Add(Row(8,
                Text(Markup.Escape(name), TextStyle.Ink).FillWide(),
                Text(value, TextStyle.Ink).ToRight().Wide(ValueWidth),
                Text(percent, TextStyle.InkSmall).ToRight().Wide(PercentWidth)).Wide(width));
        }
    }

    /// <summary>Whoever has left the clan is left out.</summary>
    public IEnumerable<TaskStatItem> LinesOf(ClanTask task) =>
        from share in task.contributors
        join member in userClanData.GetMembers() on share.Key equals member.HeroId
        orderby share.Value descending
        select new TaskStatItem(member.Username, ResourceHolderFormat.PriceFormat(share.Value), task.requires > 0 ? $"({share.Value * 100L / task.requires}%)" : "");
}
