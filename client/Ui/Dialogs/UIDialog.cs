using Engine.Scenes;
using Engine.Widgets;
using Utils.WebRequest;

namespace UI;

/// <summary>
/// A dialog that can stand on the dialog stack. Beneath its object lies a root that is shown only while the dialog is on
/// top. What all dialogs share is <see cref="DialogView"/>'s.
/// </summary>
public class UIDialog : UIComponent
{
    private readonly List<UIComponent> _children = [];
    private readonly Orders _orders;

    public UIDialog() => _orders = new(error => { if (IsAlive) Refuse(error); });

    /// <summary>Shows and hides the dialog's root.</summary>
    public Toggler Toggler { get; private set; } = null!;
    /// <summary>What belongs to the dialog and lives only while it is shown stands beneath this.</summary>
    public SceneObject Root => Toggler.Object;
    public IReadOnlyList<UIComponent> Children => _children;
    public bool IsShowing() => Root.ActiveSelf;

    /// <summary>While an order of this dialog is under way no other begins.</summary>
    public Busy Busy => _orders.Busy;

    /// <summary>What is new in this dialog; the button that opens it shows the count. Tabs add theirs.</summary>
    public Badge News { get; } = new(BadgePulse.WhenItGrows);

    /// <summary>Makes a component beneath the dialog known with it, even before it was ever shown.</summary>
    public T AddChild<T>(T child) where T : UIComponent
    {
        child.SetParent(this);
        _children.Add(child);
        if (Id.Length > 0 && UIManager.GetComponent(Id) == this) UIManager.Register(child.Id, child); // the dialog is known already
        return child;
    }

    /// <summary>The dialog's window, made when it is first shown; a dialog without one shows what it likes.</summary>
    protected internal virtual WindowFrame? Frame => null;

    /// <summary>The player has little time to answer, so nothing that comes by itself may hide it.</summary>
    protected internal virtual bool IsUrgent => false;

    /// <summary>It becomes the top of the stack.</summary>
    protected internal virtual void Open() { }
    /// <summary>It is about to open for the sake of this child.</summary>
    protected internal virtual void Seek(UIComponent child) { }
    /// <summary>It leaves the stack.</summary>
    protected internal virtual void Close() { }
    /// <summary>It is the top again, since the one above it was closed.</summary>
    protected internal virtual void Show() { }
    /// <summary>Enter was pressed and no widget had use for it.</summary>
    protected internal virtual void Accept() { }

    public virtual void PushWindow() => UIManager.Push(Id);

    /// <summary>Closes this dialog alone, also from beneath others.</summary>
    public void Leave() => UIManager.Leave(this);

    /// <inheritdoc cref="Orders.Order(Action{Action, Action{string}}, Action?)"/>
    protected bool Order(Action<Action, Action<string>> call, Action? done = null) => _orders.Order(call, done);

    /// <inheritdoc cref="Orders.Order(Func{Action{string}, IAsyncOperation}, Action?)"/>
    protected bool Order(Func<Action<string>, IAsyncOperation> call, Action? done = null) => _orders.Order(call, done);

    /// <summary>
    /// For questions whose answers are data. A visit begins before <see cref="Open"/>, which is the place to ask; what was asked
    /// before the dialog was pushed is answered to nobody.
    /// </summary>
    protected void Ask<T>(Action<Action<T>, Action<string>> call, Action<T> done) => _orders.Ask(call, done);

    /// <summary>The server has refused, or did not answer.</summary>
    protected virtual void Refuse(string error) => Project.Get<INotifier>().Notify(SayFailure(error));

    internal bool IsWaiting => _orders.IsWaiting;
    internal event Action? WaitingChanged { add => _orders.Changed += value; remove => _orders.Changed -= value; }

    internal void Come()
    {
        _orders.BeginVisit();
        Open();
    }

    internal void Go()
    {
        _orders.BeginVisit();
        Close();
    }

    protected sealed override void OnCreate()
    {
        Toggler = Object.Add("root", active: false).Add<Toggler>();
        Root.Add(new DialogView(this));
        base.OnCreate();
    }
}

/// <summary>Shows and hides the object it is on.</summary>
public sealed class Toggler : Component
{
    public void SetObjects(bool value) => Object.SetActive(value);
    public void EnableSceneObject() => SetObjects(true);
    public void DisableSceneObject() => SetObjects(false);
}

/// <summary>Switches the main interface on and off.</summary>
public sealed class UIToggler : UIComponent
{
    public event Action<bool>? OnEnableStateChanged;
    public void SetEnabled(bool value) => OnEnableStateChanged?.Invoke(value);
    public void Enable() => SetEnabled(true);
    public void Disable() => SetEnabled(false);
}
