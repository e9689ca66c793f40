using Engine.Loop;
using Engine.Widgets;
using QMNet.Analytics;

namespace Quillmere.Shell;

/// <summary>Covers the screen while scenes change. It lives as long as the program, so nothing shows between two scenes.</summary>
public sealed class Loader : ILoader, IDisposable
{
    private const float DisappearTime = 1;
    private readonly LoaderLayout _layout = new();
    private readonly Curtain _curtain;
    private readonly GameLoop _loop;
    private double? _waitStartTime;

    public Loader(Screen screen, GameLoop loop)
    {
        _loop = loop;
        _curtain = new(screen, loop, ScreenLayer.Loading, _layout.Root);
        _curtain.Faded += () =>
        {
            if (_waitStartTime is { } start)
                AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CloseLoading, new(1, new Dictionary<string, object> { ["time"] = _loop.Now - start }));
            _waitStartTime = null;
        };
    }

    public void Enable()
    {
        if (!_curtain.IsShown) _layout.NextHint();
        SetText(Say("ui.load.scene"));
        SetLoadProgress(0);
        if (_waitStartTime == null) AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.OpenLoading, new());
        _waitStartTime = _loop.Now;
    }

    public void SetText(string text)
    {
        _curtain.Show();
        _layout.Text.Text = text;
    }

    public void SetLoadProgress(float value)
    {
        _curtain.Show();
        _layout.Progress = value;
    }

    public void Disable()
    {
        if (_curtain.IsShown) _curtain.FadeOut(DisappearTime);
    }

    public void Dispose() => _curtain.Dispose();
}
