using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Buttons 1, 2, 3 ... of which one is chosen, each for an id. They are kept and used again.</summary>
public sealed class NumberedTogglers : Pile
{
    private readonly Choice _toggleGroup = new();
    private readonly List<Action> _onClick = [];
    private readonly Stack _layout;

    public NumberedTogglers() => Widgets.Add(Row(4).As(out _layout));

    /// <summary>Shows one button for each id and chooses the first.</summary>
    public void Init(IReadOnlyList<string> ids, Action<string> onClick)
    {
        for (var i = 0; i < ids.Count; i++) Set(i, ids[i], onClick);
        for (var i = ids.Count; i < _onClick.Count; i++) _toggleGroup.Toggles[i].Visible = false;
        if (ids.Count > 0) Choose(0);
    }

    /// <summary>One more, and chooses it.</summary>
    public void AddToggle(string id, Action<string> onClick)
    {
        var free = 0;
        while (free < _onClick.Count && _toggleGroup.Toggles[free].Visible) free++;
        Set(free, id, onClick);
        Choose(free);
    }

    private void Set(int place, string id, Action<string> onClick)
    {
        if (place == _onClick.Count)
        {
            _onClick.Add(() => { });
            var toggle = ToggleButton(Text($"{place + 1}", TextStyle.Label), staysOn: true).Wide(40).Named($"number.{place + 1}");
            toggle.Click += () => _onClick[place]();
            _layout.Widgets.Add(_toggleGroup.Add(toggle));
        }
        _onClick[place] = () => onClick(id);
        _toggleGroup.Toggles[place].Visible = true;
    }

    private void Choose(int place)
    {
        _toggleGroup.Selected = place;
        _onClick[place]();
    }
}
