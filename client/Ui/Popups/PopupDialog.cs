using Engine.Widgets;
using R3;

namespace UI;

/// <summary>
/// A question or a notice in a small window over all others. The window, its keys and its end are this class's; who derives
/// from it says what is asked, and what follows.
/// </summary>
/// <param name="name">Begins the names of its widgets.</param>
public abstract class PopupDialog(string name) : UIComponent
{
    protected PopupBox Box { get; private set; } = null!;

    /// <summary>What stands between the text and the answers.</summary>
    protected virtual Widget? Body => null;

    protected void Initialize(Screen screen)
    {
        Box = new(screen, name, Body);
        Box.Accepted += Accept;
        Box.Declined += Decline;
        Life.Add(Disposable.Create(Box.Remove));
    }

    protected abstract void Accept();
    protected virtual void Decline() => Box.Hide();

    /// <summary>It belongs to a screen and goes with it.</summary>
    protected override void OnDisable() => Box.Hide();
}
