using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The shared sign that the player has to wait. It covers the game, but no popup: what asks or warns can be answered.</summary>
public sealed class OuterToggler : UIDialog
{
    /// <summary>A wait that nobody ends must not shut the player out for ever.</summary>
    private const float Longest = 40;

    private readonly Widget _panel = Layers(Shade(), new WaitingSign().At(Spot.Middle)).Fill().Hidden();
    private Routine? _patience;

    public bool IsCovering => _panel.Visible;

    /// <summary>The player waits for the server, or (false) has what he waited for.</summary>
    public static void Cover(bool waits) => UIManager.GetComponent<OuterToggler>()?.SetActive(waits);

    public void SetActive(bool value)
    {
        _panel.Visible = value;
        _patience?.Stop();
        if (value) _patience = Run(GiveUp());
    }

    private void Initialize(Screen screen)
    {
        var popups = screen.Layer(ScreenLayer.Popups).Widgets;
        While(() => popups.Insert(0, _panel), () => popups.Remove(_panel));
    }

    private IEnumerator GiveUp()
    {
        yield return new Wait(Longest);
        _panel.Visible = false;
    }
}
