/*
 * Lets two clients meet four times on one server, each run with its own name, and keeps them in
 * step only by waits and pauses. Rowan's four calls of Ask meet Hazel's answers in order: refused,
 * withdrawn before she accepts, left unanswered, accepted. Between them Free checks on each side
 * that nothing is left of the challenge. Play then takes both through the duel by auto-battle.
 */
using Autofac;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using Quillmere.Battle;
using StrategicalMap;

namespace Tests.Pilot;

/// <summary>
/// Two clients on one server, each with a pilot: Rowan challenges, Hazel answers. A refusal, a withdrawn challenge and silence
/// free both of them; then they fight to the end.
/// </summary>
public sealed class Duel(string name)
{
    private const string Challenger = "Rowan";
    private Flight _flight = null!;

    private SceneHost Scenes => _flight.Client.Project.Scenes;
    private Controller? Map => _flight.Find<Controller>(SceneNames.StrategicMap);

    /// <summary>
    /// Resolved at each call and not kept, as Challenge loads the UI anew.
    /// </summary>
    private T Service<T>() where T : notnull => Scenes.Find(SceneNames.UI)!.Scope.Resolve<T>();

    public async Task Fight(Flight flight)
    {
        _flight = flight;
        await Enter();
        if (name == Challenger) await Challenge();
        else await Answer();
        await Play();
    }

    private async Task Enter()
    {
        await Enter(_flight, name);
        await _flight.Until(() => Map?.hero != null, "the hero stands on the map");
    }

    /// <summary>With a hero that is there already: how players make theirs is another flight.</summary>
    internal static async Task Enter(Flight flight, string name)
    {
        await flight.Click("news.ok");
        // These are static, so one process can be only one player. They are set before the calls
        // below ask for the state and the profile.
        await using (var player = await Server.Player.Guest($"http://{LoginAPI.PrimaryUrl}", name))
            (LoginAPI.UserId, LoginAPI.Token, HeroAPI.HeroId) = (player.UserId, player.Token, player.HeroId);
        foreach (var call in new Action<Action, Action<string>>[] { UserAPI.GetUserState, HeroAPI.RequestProfile })
        {
            // Turns a call with two callbacks into a wait, so that the profile is asked for only
            // after the state has come. An error becomes an exception and ends the flight.
            var answer = new TaskCompletionSource();
            call(answer.SetResult, error => answer.SetException(new IOException(error)));
            await answer.Task;
        }
        Hud.PlayedGame.HideBoard();
        Project.Get<IScenesManager>().LoadUI();
    }

    private async Task Challenge()
    {
        await Ask();
        await Free("refused");
        await Ask();
        // As if the game was left and started again, while Hazel still thinks.
        Service<IConnectionInstaller>().CloseBattleConnection();
        Project.Get<IScenesManager>().LoadUI();
        // Longer than the four seconds Hazel thinks, so her late acceptance meets a challenge that
        // is already gone, and she has time to be free again before the next.
        await Task.Delay(10000);
        await Ask();
        await Free("not answered");
        await Ask();
    }

    private async Task Answer()
    {
        await Asked();
        await Task.Delay(2000);
        await _flight.Click("duel.cancel");
        await Free("refusing");
        await Asked();
        await Task.Delay(4000);
        await _flight.Click("duel.accept");
        await Free("coming in vain");
        await Asked();
        await _flight.Until(() => !_flight.Sees("duel.accept"), "the challenge goes by itself");
        await Free("silence");
        // Needs no wait before it, for Click itself waits until the button can be clicked.
        await _flight.Click("duel.accept");
    }

    private async Task Ask()
    {
        HeroBehaviour? Other() => _flight.Find<Crowd>(SceneNames.StrategicMap)?.Figures.OfType<HeroBehaviour>().FirstOrDefault(h => h.Name == "Hazel");
        await _flight.Until(() => Other() != null, "Hazel is there");
        Map!.Scout(Other()!);
        await _flight.Click("scouting.duel");
        // Without this wait, Free could pass before the challenge has even begun.
        await _flight.Until(() => Service<IBattleNetManager>().IsConnected, "the challenger waits on the field");
    }

    private Task Asked() => _flight.Until(() => _flight.Sees("duel.accept"), "somebody asks for a duel");

    /// <summary>Neither a dialog nor the waiting sign covers the map, and no battle keeps its line.</summary>
    private Task Free(string after) => _flight.Until(
        () => !_flight.Client.Window.Screen.Takes(new(640, 300)) && Service<IBattleNetManager>() is { IsConnected: false, BattleState: null }, $"free after {after}");

    private async Task Play()
    {
        await _flight.Until(() => _flight.Find<BattleView>(SceneNames.Battler)?.Arena != null, "the duel begins");
        await _flight.Click("battle.chat");
        await _flight.Click("face.1");
        await _flight.Until(() => _flight.Sees("battle.auto"), "the field is open");
        await _flight.Click("battle.auto");
        while (!_flight.Sees("battle.splash")) await Task.Delay(500);
        await _flight.Click("battle.splash");
        await _flight.Click("result.next");
        await _flight.Until(() => Map?.hero != null && !Scenes.IsLoaded(SceneNames.Battler), "the hero is back on the map");
    }
}
