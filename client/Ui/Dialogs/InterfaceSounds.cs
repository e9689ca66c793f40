/*
 * Plays a click for pressed widgets and an opening or closing sound when the dialog count changes,
 * from construction until Dispose drops both subscriptions.
 */
using Engine.Widgets;
using QMAudio;
using R3;

namespace UI;

/// <summary>What buttons and dialogs sound like, so that no screen has to care.</summary>
public sealed class InterfaceSounds : IDisposable
{
    private readonly IDisposable _dialogs;
    private int _open;

    public InterfaceSounds(DialogStack dialogs)
    {
        Pressable.Clicked += Click;
        _dialogs = dialogs.Buttons.Subscribe(_ =>
        {
            // Compares with the count last seen: 1 to 2 plays Open, 2 to 1 plays Close, and an
            // unchanged count is silent.
            if (dialogs.Count != _open) Sounds.Play(dialogs.Count > _open ? Sounds.Open : Sounds.Close);
            _open = dialogs.Count;
        });
    }

    public void Dispose()
    {
        Pressable.Clicked -= Click;
        _dialogs.Dispose();
    }

    private static void Click(Pressable pressed) => Sounds.Play(Sounds.Click);
}
