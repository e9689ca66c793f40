using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>
/// A window that the player opens over the field. It is no dialog of the stack, which belongs to the map; Escape and a click
/// beside it close it all the same.
/// </summary>
public abstract class BattleWindow() : View(ScreenLayer.Dialogs)
{
    protected abstract WindowFrame Frame { get; }
    /// <summary>False for what comes by itself and only once: a click that was meant for something else must not take it away.</summary>
    protected virtual bool ClosesBeside => true;

    protected void Show() => Object.SetActive(true);
    public virtual void Hide() => Object.SetActive(false);

    /// <summary>Enter was pressed and no widget had use for it.</summary>
    protected virtual void Accept() { }

    protected sealed override Widget Build() => Layers(Shade(ClosesBeside ? Hide : null), Frame.At(Spot.Middle)).Fill();

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(key =>
        {
            if (key == Keys.Escape) Hide();
            else if (key == Keys.Enter) Accept();
            return key is Keys.Escape or Keys.Enter;
        }, ScreenLayer.Dialogs);
    }
}
