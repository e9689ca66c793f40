using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>A button and the small panel that it opens, which narrows a list to rows of one kind.</summary>
internal abstract class KindFilter<T> where T : struct, Enum
{
    private readonly (Toggle Toggle, T Kind)[] _kinds;

    /// <param name="id">The button is named by it.</param>
    /// <param name="reset">The text for seeing everything again.</param>
    /// <param name="select">Is given the first of the kinds for all of them.</param>
    protected KindFilter(string id, string caption, string reset, Action<T> select, params (string Caption, T Kind)[] kinds)
    {
        _kinds = [.. kinds.Select(kind => (ToggleButton(Text(Say(kind.Caption), TextStyle.Label with { Size = 16 }), isOn => select(isOn ? kind.Kind : default))
            .FillWide().Named(kind.Caption), kind.Kind))];
        Button = ToggleButton(Text(Say("filters"), TextStyle.Label with { Size = 17 }), isOpen => Panel!.Visible = isOpen).Inside(22, 7, 22, 7).Named($"{id}.filters");
        Panel = Column(8, [
            Text(Say(caption), TextStyle.Caption), .. _kinds.Select(kind => kind.Toggle),
            Ui.Button(Say(reset), () => select(default), size: 16).Named($"{id}.filter.reset").FillWide()]).On(Skin.Panel, 14, 12).Hidden();
    }

    public Toggle Button { get; }
    public Widget Panel { get; }

    public void Offer(bool isOffered)
    {
        Button.Visible = isOffered;
        Panel.Visible = isOffered && Button.IsOn;
    }

    public void Close()
    {
        Button.SetValue(false);
        Panel.Visible = false;
    }

    /// <summary>This is what the list shows now.</summary>
    protected void Show(T selected)
    {
        foreach (var (toggle, kind) in _kinds) toggle.SetValue(EqualityComparer<T>.Default.Equals(kind, selected));
    }
}
