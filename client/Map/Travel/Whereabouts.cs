using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using UI;

namespace StrategicalMap;

/// <summary>
/// Keeps the player where the hero is. The event bus tells of every move, and what it has lost comes to light here: the map's
/// line says where the hero stands whenever it is asked for the hero.
/// </summary>
public sealed class Whereabouts : ICatchUp, IDisposable
{
    /// <summary>The two lines do not keep step with each other: only what still differs after this time was lost.</summary>
    private const float Grace = 1;

    private readonly IReflectionNetManager _reflection;
    private readonly IBattleNetManager _battle;
    private readonly IStateController _controller;
    private readonly IHeroStateHolder _state;
    private readonly ILocationManager _locations;
    private readonly Journey _journey;
    private readonly GameLoop _loop;
    private (Location Shown, Location Told)? _doubt;
    private double _since;
    private Routine? _asking;

    public Whereabouts(IReflectionNetManager reflection, IBattleNetManager battle, IStateController controller, IHeroStateHolder state,
        ILocationManager locations, Journey journey, GameLoop loop)
    {
        (_reflection, _battle, _controller, _state, _locations, _journey, _loop) = (reflection, battle, controller, state, locations, journey, loop);
        reflection.AddPersistentHandler("Reflection.FullHero", Compare);
        reflection.OnRestored += Ask;
    }

    /// <summary>The answer may take its time, and is followed when it comes. A line that is away asks as soon as it is back.</summary>
    public void CatchUp(Action<bool> done)
    {
        Ask();
        done(true);
    }

    public void Dispose() => _asking?.Stop();

    private void Ask() => _reflection.SendPacket(new RequireOwnProfile());

    private void Compare(JsonNode hero)
    {
        var (shown, told) = (_state.Location, new Location(hero.Text("locationId"), hero.Text("cityId")));
        if (told == shown || told.LocationId == "" || _battle.BattleState != null) Trust();
        else if (shown.LocationId == "") _controller.MoveTo(told); // who came back into a battle has not been told yet
        else if (_doubt != (shown, told))
        {
            Trust();
            (_doubt, _since) = ((shown, told), _loop.Now);
            _asking = _loop.Routines.Run(AskAgain());
        }
        else if (_loop.Now - _since >= Grace)
        {
            // The questions go on until an answer agrees: this one may have been old already.
            _doubt = null;
            Follow(shown, told);
        }
    }

    private void Trust()
    {
        _doubt = null;
        _asking?.Stop();
    }

    private IEnumerator AskAgain()
    {
        while (true)
        {
            yield return new Wait(Grace);
            Ask();
        }
    }

    private void Follow(Location shown, Location told)
    {
        // Another land has another line. Whoever looks at the new one already only has to be told its name.
        if (told.LocationId != shown.LocationId && _locations.CurrentLocation?.Id == shown.LocationId)
        {
            UIManager.Interrupt();
            _journey.Arrive(told);
        }
        else _controller.MoveTo(told);
    }
}
