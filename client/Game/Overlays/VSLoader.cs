using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using QMNet.Analytics;
using UI;

namespace Quillmere.Shell;

/// <summary>
/// The two sides of a coming battle face to face, while it loads. It stays for a few seconds in any case, so that the
/// player can compare them. Whoever comes back to the same battle has done so, and sees the usual loading screen.
/// </summary>
public sealed class VSLoader : IBattleLoader, IDisposable
{
    private const float WaitEndTime = 5, DisappearTime = 1;
    private const int AlmostDone = 90, Steps = 10;

    private readonly GameLoop _loop;
    private readonly ILoader _usual;
    private readonly VSLoaderLayout _layout;
    private readonly Curtain _curtain;
    private readonly string _downloadText = Say("ui.battler.download");
    private Routine? _counting, _closing;
    private int _goalProgress, _shownProgress;
    private string _battleId = "";
    private bool _returns;

    public VSLoader(Screen screen, GameLoop loop, Engine.Scenes.SceneHost scenes, PictureTable pictures, ILoader usual)
    {
        (_loop, _usual) = (loop, usual);
        _layout = new(pictures);
        // While it fades the battle's buttons lie beneath its plates.
        _curtain = new(screen, loop, ScreenLayer.BattleLoading, new Ghost(_layout.Root.Fill()));
        // A battle that was called off, or the error screen's way home.
        scenes.Opened += scene => { if (scenes.Open.Count == 1 || scene.Name is SceneNames.StrategicMap or SceneNames.City) Stop(); };
    }

    public float LoadBeganTime { get; set; }
    public bool IsShown => _curtain.IsShown;

    public void Init(BattleStateData battleState)
    {
        Stop();
        _returns = battleState.BattleId != "" && battleState.BattleId == _battleId;
        _battleId = battleState.BattleId;
        if (_returns)
        {
            _usual.Enable();
            return;
        }
        _layout.Compare(battleState.playerProfiles);
        _goalProgress = 0;
        Show(0);
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.OpenLoading, new(2));
        LoadBeganTime = (float)_loop.Now;
        Enable();
    }

    /// <summary>The number climbs to it, one by one.</summary>
    public void SetLoadProgress(float value)
    {
        if (_returns) _usual.SetLoadProgress(value);
        else _goalProgress = (int)MathF.Round(value * 100);
    }

    public void SetText(string text) { }

    public void Enable()
    {
        _closing?.Stop();
        _curtain.Show();
        if (_counting is null or { IsDone: true }) _counting = _loop.Routines.Run(Counting());
    }

    public void Disable()
    {
        if (_returns) _usual.Disable();
        _returns = false;
        if (!_curtain.IsShown || _closing is { IsDone: false }) return;
        _closing = _loop.Routines.Run(Closing());
    }

    public void Dispose() => Stop();

    private IEnumerator Counting()
    {
        while (true)
        {
            yield return null;
            if (_shownProgress < _goalProgress) Show(_shownProgress + 1);
        }
    }

    private IEnumerator Closing()
    {
        _goalProgress = AlmostDone;
        var step = (WaitEndTime - (_loop.Now - LoadBeganTime)) / Steps;
        for (var next = _loop.Now + step; _loop.Now - LoadBeganTime < WaitEndTime;)
        {
            if (_loop.Now >= next) (_goalProgress, next) = (_goalProgress + 1, next + step);
            yield return null;
        }
        _goalProgress = 100;
        yield return _curtain.FadeOut(DisappearTime);
        _counting?.Stop();
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CloseLoading, new(3, new Dictionary<string, object> { ["time"] = _loop.Now - LoadBeganTime }));
    }

    private void Stop()
    {
        _counting?.Stop();
        _closing?.Stop();
        _curtain.Hide();
        _returns = false;
    }

    private void Show(int progress)
    {
        _shownProgress = progress;
        _layout.Download.Text = _downloadText.Fill(progress);
    }
}
