using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>A list that was hidden begins at its top when it is shown again.</summary>
public sealed class ScrollReset(ScrollView list) : Component
{
    public void ResetList() => list.Offset = 0;

    protected override void OnDisable() => ResetList();
}
