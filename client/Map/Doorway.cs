using System.Collections;
using Engine.Loop;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using UI;

namespace StrategicalMap;

/// <summary>
/// The way into the places of the map and out of them again: cities, villages, portals and the mouths of dungeons. A hero
/// inside cannot walk, so nobody may be forgotten there: whoever leaves while the map's line is down leaves as soon as it is
/// up again, and whoever was let in after all, when nobody waited any more, is led out.
/// </summary>
public sealed class Doorway : IDisposable
{
    private sealed record Visit(string Id, Action? Inside);

    private readonly IReflectionNetManager _reflection;
    private readonly IHeroStateHolder _state;
    private readonly GameLoop _loop;
    private Visit? _awaited;
    /// <summary>The player believes that he did not get in there.</summary>
    private string? _forgone;
    private Routine? _leaving;

    public Doorway(IReflectionNetManager reflection, IStateController controller, IHeroStateHolder state, GameLoop loop)
    {
        (_reflection, _state, _loop) = (reflection, state, loop);
        controller.OnCityEntered += Arrive;
        reflection.AddPersistentHandler("Reflection.CityEnteringCanceled", _ => GiveUp());
        reflection.OnLost += GiveUp;
    }

    /// <summary>Asks to be let in. The player waits until the answer comes, or the line breaks.</summary>
    /// <param name="inside">What follows once the hero is in; nothing for a city, which has a scene of its own.</param>
    public void Enter(string id, Action? inside = null)
    {
        (_awaited, _forgone) = (new(id, inside), null);
        OuterToggler.Cover(true);
        _reflection.SendPacket(new EnterCity(id));
    }

    public void Leave()
    {
        _leaving?.Stop();
        if (_reflection.IsWorking()) _reflection.SendPacket(new LeaveCity());
        else if (_state.Location.IsInCity) _leaving = _loop.Routines.Run(LeaveWhenConnected(_state.Location));
    }

    public void Dispose() => _leaving?.Stop();

    private void Arrive()
    {
        var (awaited, id) = (_awaited, _state.Location.CityId);
        _awaited = null;
        if (awaited?.Id == id) awaited.Inside?.Invoke();
        else if (_forgone == id) Leave();
        _forgone = null;
    }

    private void GiveUp()
    {
        if (_awaited is not { } visit) return;
        // A city is not left unasked: its scene opens whenever the hero is in.
        (_forgone, _awaited) = (visit.Inside == null ? null : visit.Id, null);
        OuterToggler.Cover(false);
    }

    private IEnumerator LeaveWhenConnected(Location place)
    {
        while (!_reflection.IsWorking())
        {
            yield return null;
            if (_state.Location != place) yield break;
        }
        _reflection.SendPacket(new LeaveCity());
    }
}
