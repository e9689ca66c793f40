using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>A window that the player opens over the field. The dialog stack belongs to the map. A click beside it closes it, too.</summary>
public abstract class BattleWindow : SideWindow
{
    protected abstract WindowFrame Frame { get; }
    /// <summary>False for what comes by itself and only once: a click that was meant for something else must not take it away.</summary>
    protected virtual bool ClosesBeside => true;

    /// <summary>Nothing of the field is left to be seen.</summary>
    protected virtual bool CoversAll => false;

    protected sealed override Widget Build() => Layers(Shade(ClosesBeside ? Hide : null), CoversAll ? Frame.Fill() : Frame.At(Spot.Middle)).Fill();
}
