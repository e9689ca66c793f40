using Engine.Scenes;

namespace UI;

/// <summary>A part of the interface that other code finds by id or type.</summary>
public class UIComponent : Component
{
    /// <summary>Empty: it does not register itself, though its dialog may still make it known by type.</summary>
    public string Id { get; init; } = "";
    public UIDialog? Parent { get; private set; }

    /// <summary>It was pushed and its dialog is open.</summary>
    public event Action? OnShow;

    public void SetParent(UIDialog? dialog) => Parent = dialog;

    protected internal virtual void OnAwake() { }

    protected override void OnCreate()
    {
        While(() => { if (Id.Length > 0) UIManager.Register(Id, this); }, () => UIManager.Forget(this));
        OnAwake();
    }

    internal void RaiseShown() => OnShow?.Invoke();
}
