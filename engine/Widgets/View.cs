using Engine.Scenes;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// A component that is seen: it carries a widget, puts it on its layer when it is created, shows it while it is active
/// and takes it away when it is destroyed. Give it the widget, or build it in a class of its own.
/// </summary>
public class View(ScreenLayer layer, Widget? widget = null) : Component
{
    private Widget? _widget = widget;
    private IDisposable? _keys;

    protected Screen Screen { get; private set; } = null!;
    public ScreenLayer Layer => layer;
    public Widget Widget => _widget ??= Build();

    protected void Initialize(Screen screen) => Screen = screen;

    /// <summary>Makes the widget, when it is first needed.</summary>
    protected virtual Widget Build() => throw new InvalidOperationException($"{GetType().Name} was given no widget and builds none.");

    /// <summary>Hears keys in this way until it is no longer active, or listens anew; null only ends it.</summary>
    /// <param name="above">See <see cref="KeyDispatcher.Listen"/>.</param>
    protected void Listen(Func<Keys, bool>? hear, ScreenLayer above = ScreenLayer.Dialogs)
    {
        _keys?.Dispose();
        _keys = hear == null ? null : Screen.Keyboard.Listen(hear, above);
    }

    protected internal override void OnCreate()
    {
        Widget.Visible = false;
        Screen.Layer(layer).Widgets.Add(Widget);
    }

    /// <summary>The dialog that appears last lies over the others; what is fixed on the screen keeps its order.</summary>
    protected internal override void OnEnable()
    {
        if (layer >= ScreenLayer.Dialogs) Widget.BringToFront();
        Widget.Visible = true;
    }

    protected internal override void OnDisable()
    {
        Widget.Visible = false;
        Listen(null);
    }

    protected internal override void OnDestroy() => Screen.Layer(layer).Widgets.Remove(Widget);
}
