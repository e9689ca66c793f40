using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>Something that has grown on its way to the most it can be.</summary>
public readonly record struct PrevCurrMaxTuple(string Id, int PrevValue, int CurrValue, int MaxValue);

/// <summary>How much more the hero can keep.</summary>
public sealed class CircleChangesBlock : Pile
{
    private readonly RichLabel _title;
    private readonly Stack _content;
    private CircleChangeInfo[] _items = [];

    public CircleChangesBlock() => Widgets.Add(LvlUpDialogLayout.Block(Text("", TextStyle.Name).As(out _title), Row(14).As(out _content).At(Spot.Top)));

    public void UpdateContent(string title, IEnumerable<PrevCurrMaxTuple> capacities)
    {
        _title.Text = title;
        // What heroes of this level do not have at all needs no empty circle.
        _items = [.. capacities.Where(row => row.CurrValue > 0).Select(row =>
            new CircleChangeInfo(Say($"levelup.capacity.{row.Id}"), row.PrevValue, row.CurrValue, row.MaxValue))];
        _content.Widgets.Clear();
        foreach (var item in _items) _content.Widgets.Add(item);
    }

    public IEnumerable<IAnimatableElement> GetAnimatableElements() => _items;
}
