using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

/// <summary>
/// Tells that a lost line is being restored. Nothing that the player did now would reach the server, so it covers the game,
/// and leads out of it for those who do not want to wait.
/// </summary>
public sealed class RestoringNotice() : View(ScreenLayer.BattleLoading)
{
    /// <summary>What is mended in less time nobody needs to hear of; and a line that opens for a moment only does not make it blink.</summary>
    private const double Unnoticed = .8, Lingering = .6;

    private Reconnection[] _lines = [];
    private GameLoop _loop = null!;
    private IScenesManager _scenes = null!;
    private ILoader _loader = null!;
    private IConnectionInstaller _connections = null!;
    private double _sound, _troubled;
    private bool _isLeaving;

    protected override Widget Build() => Layers(Shade(), Row(22,
        new WaitingSign(),
        Column(5,
            Text(Say("net.restoring"), TextStyle.Name),
            Text(Say("net.restoring.more"), TextStyle.Dim)),
        Button(Say("error.back"), Leave).Named("restoring.back")).On(Skin.Panel, 26, 18).At(Spot.Middle)).Fill();

    protected override void OnEnable() => Widget.Visible = false;

    protected override void OnFrame(float delta)
    {
        if (Array.Exists(_lines, line => line.IsRestoring)) _troubled = _loop.Now;
        else _sound = _loop.Now;
        var isShown = !_isLeaving && (Widget.Visible ? _loop.Now - _troubled < Lingering : _loop.Now - _sound > Unnoticed);
        if (isShown != Widget.Visible) Show(isShown);
    }

    private void Initialize(EventManager bus, ReflectionNetManager map, BattleNetManager battle,
        GameLoop loop, IScenesManager scenes, ILoader loader, IConnectionInstaller connections)
    {
        _lines = [bus.Reconnection, map.Reconnection, battle.Reconnection];
        (_loop, _scenes, _loader, _connections) = (loop, scenes, loader, connections);
    }

    private void Show(bool shown)
    {
        Widget.Visible = shown;
        Listen(null);
        if (!shown) return;
        Widget.BringToFront();
        Screen.Desktop.FocusedKeyboardWidget = null;
        Listen(key =>
        {
            if (key == Keys.Escape) Leave();
            return true;
        }, Layer);
    }

    private void Leave()
    {
        _isLeaving = true;
        Show(false);
        _connections.CloseEventBusConnection();
        _connections.CloseReflectionConnection();
        _connections.CloseBattleConnection();
        _loader.Enable();
        _scenes.LoadLogin();
    }
}
