using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;

namespace UI;

/// <summary>
/// A window that stands beside the dialog stack, like a conversation at the foot of the screen: dialogs open over it, and it
/// is still there when they close. Escape closes it.
/// </summary>
public abstract class SideWindow : UIComponent
{
    private SceneObject? _root;

    /// <summary>What lives only while the window is shown stands beneath this.</summary>
    public SceneObject Root
    {
        get
        {
            if (_root != null) return _root;
            _root = Object.Add("root", active: false);
            _root.Add(new Sight(this));
            return _root;
        }
    }

    public bool IsShowing => _root is { ActiveSelf: true };
    public virtual void Show() => Root.SetActive(true);
    public virtual void Hide() => _root?.SetActive(false);

    /// <summary>Makes its widget, when it is first shown.</summary>
    protected abstract Widget Build();

    /// <summary>Enter was pressed and no widget had use for it.</summary>
    protected virtual void Accept() { }

    private sealed class Sight(SideWindow window) : View(ScreenLayer.Dialogs)
    {
        protected override Widget Build() => window.Build();

        protected override void OnEnable()
        {
            base.OnEnable();
            Listen(key =>
            {
                if (key == Keys.Escape) window.Hide();
                else if (key == Keys.Enter) window.Accept();
                return key is Keys.Escape or Keys.Enter;
            });
        }
    }
}
