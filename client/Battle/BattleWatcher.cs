/*
 * Shows a battle as troop cards, without taking orders in it. Initialize builds the layout and
 * registers the message handlers; OnStart then fills _troops from the battle state and reports
 * ready. From there on messages change the cards through _troops, until Battle.Finished brings up
 * the result, whose button calls Leave to close the connection and load the map.
 */
using System.Text.Json.Nodes;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using UI;

namespace Quillmere.Battle;

/// <summary>Follows the troops of both sides and leads back to the map when the battle is over.</summary>
public sealed class BattleWatcher() : View(ScreenLayer.Scene)
{
    private readonly Dictionary<string, Troop> _troops = [];
    private BattleWatcherLayout _layout = null!;
    private IBattleNetManager _battle = null!;
    private IBattleLoader _loader = null!;
    private IScenesManager _scenes = null!;
    private IConnectionInstaller _connections = null!;

    private void Initialize(IBattleNetManager battle, IBattleLoader loader, IScenesManager scenes, IConnectionInstaller connections, PictureTable pictures)
    {
        (_battle, _loader, _scenes, _connections) = (battle, loader, scenes, connections);
        _layout = new(pictures, Leave);
        battle.AddSceneContextHandler("Battle.TroopBiomassUpdated", message =>
        {
            // A troop id without a card is passed over, as when no sides were added.
            if (_troops.GetValueOrDefault(message.Text("troopId")) is { } troop) troop.Show(message.Long("value"));
        });
        battle.AddSceneContextHandler("Battle.ActiveTroopUpdated", message =>
        {
            // Runs over the whole table, so the mark leaves the former troop as it reaches the new
            // one.
            foreach (var (id, troop) in _troops) troop.Card.IsChosen = id == message.Text("troopId");
        });
        battle.AddSceneContextHandler("Battle.Finished", Finish);
    }

    protected override Widget Build() => _layout.Root;

    protected override void OnStart()
    {
        _loader.SetLoadProgress(1);
        _loader.Disable();
        if (_battle.BattleState is not { HasArena: true } state) return; // somebody else leads back
        foreach (var profile in state.playerProfiles)
        {
            var cards = _layout.AddSide(profile);
            foreach (var troop in profile.Troops) _troops[troop.id] = new(_layout.AddTroop(cards, troop.unitType), troop);
        }
        // Comes last, when each troop has its card, so that the updates that follow find it.
        _battle.SetReady();
    }

    private void Finish(JsonNode result)
    {
        var texts = I18N.Instance;
        var status = result.Text("status");
        if (status is not ("loss" or "retreat" or "draw")) status = "win";
        var gold = result.Items("resources").Where(r => r.Text("id") == "gold").Sum(r => r.Long("count"));
        _layout.ShowResult(texts.GetString("battle.result." + status), texts.GetString("battle.result.gain").Fill(result.Long("experience"), gold));
    }

    private void Leave()
    {
        _connections.CloseBattleConnection();
        _scenes.LoadStrategicMap();
    }

    private sealed class Troop
    {
        private readonly long _unitHealth, _most;

        public Troop(ItemCard card, TroopInfo troop)
        {
            Card = card;
            _unitHealth = Math.Max(1, troop.unitParams.health);
            // Both are at least 1 because Show divides by them; _unitHealth is long, so the
            // product is reckoned in long, too.
            _most = Math.Max(1, troop.initialCount * _unitHealth);
            Show(troop.currentBiomass);
        }

        public ItemCard Card { get; }

        public void Show(long biomass)
        {
            // Rounds up, so that a wounded unit still counts: with health 10, a biomass of 25
            // shows 3 and 0 shows 0. If the troop began with 5 units, Wear is then 25 / 50 = 0.5.
            Card.Count = ((biomass + _unitHealth - 1) / _unitHealth).ToString();
            Card.Wear = biomass / (float)_most;
            Card.Enabled = biomass > 0;
        }
    }
}
