using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet.Analytics;

namespace Quillmere.Shell;

/// <summary>Covers the screen while scenes change. It lives as long as the program, so nothing shows between two scenes.</summary>
public sealed class Loader : ILoader, IDisposable
{
    private const float DisappearTime = .4f, Patience = 5;
    private readonly LoaderLayout _layout = new();
    private readonly Curtain _curtain;
    private readonly GameLoop _loop;
    private readonly SceneHost _scenes;
    private Routine? _waiting;
    private double? _waitStartTime;
    private bool _isWanted;

    public Loader(Screen screen, GameLoop loop, SceneHost scenes, Func<IScenesManager> scenesManager)
    {
        (_loop, _scenes) = (loop, scenes);
        _curtain = new(screen, loop, ScreenLayer.Loading, _layout.Root);
        _layout.Back.Click += () =>
        {
            Enable();
            scenesManager().LoadLogin();
        };
        _curtain.Pressed += key => { if (key == Keys.Escape && _layout.Back.Visible) _layout.Back.PressByKey(); };
        _curtain.Faded += () =>
        {
            if (_waitStartTime is { } start)
                AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CloseLoading, new(1, new Dictionary<string, object> { ["time"] = _loop.Now - start }));
            _waitStartTime = null;
        };
    }

    public bool IsShown => _curtain.IsShown;

    public void Enable()
    {
        _isWanted = true;
        if (!_curtain.IsShown) _layout.NextHint();
        SetText(Say("ui.load.scene"));
        SetLoadProgress(0);
        if (_waitStartTime == null) AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.OpenLoading, new());
        _waitStartTime = _loop.Now;
        _layout.Back.Visible = false;
        _waiting?.Stop();
        _waiting = _loop.Routines.Run(OfferWayOut());
    }

    /// <summary>Whoever still loads when nobody waits for it any more says so to nobody: it would cover a battle that has begun.</summary>
    public void SetText(string text)
    {
        if (!_isWanted) return;
        _curtain.Show();
        _layout.Text.Text = text;
    }

    public void SetLoadProgress(float value)
    {
        if (!_isWanted) return;
        _curtain.Show();
        _layout.Progress = value;
    }

    public void Disable()
    {
        _isWanted = false;
        _waiting?.Stop();
        if (_curtain.IsShown) _curtain.FadeOut(DisappearTime);
    }

    public void Dispose() => _curtain.Dispose();

    /// <summary>A land may take minutes. On the way to the start screen there is nowhere to go back to.</summary>
    private IEnumerator OfferWayOut()
    {
        yield return new Wait(Patience);
        _layout.Back.Visible = _scenes.IsLoaded(SceneNames.UI);
    }
}
