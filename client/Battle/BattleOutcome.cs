/*
 * Shows the result over the battle's scene: ShowResult starts a coroutine that waits for the
 * view's animations, then fills the layout with status, experience and gold. The layout's button
 * raises Leave, which closes the battle connection and then loads the strategic map.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;

namespace Quillmere.Battle;

/// <summary>Tells how the battle has ended, when all of it was seen, and leads back to the map.</summary>
public sealed class BattleOutcome(BattleView view) : View(ScreenLayer.Scene)
{
    private const float LongestWait = 10;

    private readonly BattleOutcomeLayout _layout = new();
    private IScenesManager _scenes = null!;
    private IConnectionInstaller _connections = null!;

    private void Initialize(IScenesManager scenes, IConnectionInstaller connections)
    {
        (_scenes, _connections) = (scenes, connections);
        _layout.Leave += Leave;
    }

    public void ShowResult(BattleResult result) => Run(WaitAndShow(result));

    protected override Widget Build() => _layout.Root;

    private IEnumerator WaitAndShow(BattleResult result)
    {
        var loop = Object.Scene.Host.Loop;
        // The limit keeps an animation that never reports its end from holding the result back for
        // good.
        for (var began = loop.Now; loop.Now - began <= LongestWait && !view.NoAnimationsPlaying();) yield return null;
        yield return new Wait(1);
        var texts = I18N.Instance;
        var status = result.IsLoss || result.IsRetreat || result.IsDraw ? result.status : "win";
        // Several gold entries are added up as long: 30 and 20 give 50, none gives 0.
        var gold = result.resources.Where(resource => resource.Id == "gold").Sum(resource => (long)resource.Level);
        _layout.ShowResult(texts.GetString("battle.result." + status), texts.GetString("battle.result.gain").Fill(result.experience, gold));
    }

    private void Leave()
    {
        _connections.CloseBattleConnection();
        _scenes.LoadStrategicMap();
    }
}
