using Engine.Widgets;

namespace UI;

/// <summary>Explains a widget while the pointer rests on it. What it says may change at any time.</summary>
public sealed class TooltipHelper
{
    public TooltipHelper(Widget widget) => widget.Tip(() => Info is { Length: > 0 } info ? Ui.Tooltip(info) : null);

    /// <summary>The key of a text; goes before <see cref="text"/>.</summary>
    public string strId { get; set; } = "";
    public string text { get; set; } = "";

    private string Info => strId == "" ? text : I18N.Instance.GetServerOrClientString(strId);
}
