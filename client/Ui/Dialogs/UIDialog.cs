using Engine.Scenes;

namespace UI;

/// <summary>A dialog that can stand on the dialog stack. Its root is shown only while it is on top.</summary>
public class UIDialog : UIComponent
{
    private readonly List<UIComponent> _children = [];

    /// <summary>Shows and hides the dialog's root.</summary>
    public required Toggler Toggler { get; init; }
    public IReadOnlyList<UIComponent> Children => _children;
    public bool IsShowing() => Toggler.Object.ActiveSelf;

    /// <summary>Makes a component beneath the dialog known with it, even before it was ever shown.</summary>
    public T AddChild<T>(T child) where T : UIComponent
    {
        child.SetParent(this);
        _children.Add(child);
        return child;
    }

    /// <summary>It becomes the top of the stack.</summary>
    protected internal virtual void Open() { }
    /// <summary>It leaves the stack.</summary>
    protected internal virtual void Close() { }
    /// <summary>It is the top again, since the one above it was closed.</summary>
    protected internal virtual void Show() { }

    public virtual void PushWindow() => UIManager.Push(Id);
}

/// <summary>Shows and hides the object it is on, and lets the rest of the screen know.</summary>
public sealed class Toggler : Component
{
    public void SetObjects(bool value)
    {
        Object.SetActive(value);
        UIManager.GetComponent<TogglerHelper>()?.SetOtherObjectsEnabled(!value);
    }

    public void EnableSceneObject() => SetObjects(true);
    public void DisableSceneObject() => SetObjects(false);
}

/// <summary>Tells who covers or uncovers the view: false when a dialog's root is shown, true when it is hidden.</summary>
public sealed class TogglerHelper : UIComponent
{
    public event Action<bool>? OnDisableStateChanged;
    public void SetOtherObjectsEnabled(bool value) => OnDisableStateChanged?.Invoke(value);
}

/// <summary>Switches the main interface on and off.</summary>
public sealed class UIToggler : UIComponent
{
    public event Action<bool>? OnEnableStateChanged;
    public void SetEnabled(bool value) => OnEnableStateChanged?.Invoke(value);
    public void Enable() => SetEnabled(true);
    public void Disable() => SetEnabled(false);
}
