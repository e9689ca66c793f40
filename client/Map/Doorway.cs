using System.Collections;
using Engine.Loop;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using UI;

namespace StrategicalMap;

/// <summary>
/// The way into the places of the map and out of them again: cities, villages, portals and the mouths of dungeons. A hero
/// inside cannot walk, so nobody may be forgotten there: whoever leaves does so until he is out, whatever becomes of the lines,
/// and whoever was let in after all, when nobody waited any more, is led out.
/// </summary>
public sealed class Doorway : IDisposable
{
    /// <summary>Seconds without news after which the server is asked where the hero is, and how often while the player waits.</summary>
    private const float Patience = 2;
    private const int Questions = 8;

    private sealed record Visit(string Id, Action? Inside);

    private readonly IReflectionNetManager _reflection;
    private readonly IHeroStateHolder _state;
    private readonly GameLoop _loop;
    private Visit? _awaited;
    /// <summary>The player believes that he did not get in there.</summary>
    private string? _forgone;
    private Routine? _entering, _leaving;

    public Doorway(IReflectionNetManager reflection, IStateController controller, IHeroStateHolder state, GameLoop loop)
    {
        (_reflection, _state, _loop) = (reflection, state, loop);
        controller.OnCityEntered += Arrive;
        controller.OnCityLeft += StayOut;
        reflection.AddPersistentHandler("Reflection.CityEnteringCanceled", _ => GiveUp());
        reflection.AddPersistentHandler("Reflection.CityLeavingCanceled", _ => StayOut());
        reflection.OnLost += GiveUp;
    }

    /// <summary>Asks to be let in. The player waits until the answer comes, or the line breaks.</summary>
    /// <param name="inside">What follows once the hero is in; nothing for a city, which has a scene of its own.</param>
    public void Enter(string id, Action? inside = null)
    {
        if (!_reflection.IsWorking()) return; // the player is told, and can try again when it is back
        Stop();
        (_awaited, _forgone) = (new(id, inside), null);
        OuterToggler.Cover(true);
        _reflection.SendPacket(new EnterCity(id));
        _entering = _loop.Routines.Run(AwaitEntry());
    }

    public void Leave()
    {
        Stop();
        if (_state.Location.IsInCity) _leaving = _loop.Routines.Run(LeaveForSure(_state.Location));
        else _reflection.SendPacket(new LeaveCity()); // the server may see it otherwise
    }

    public void Dispose() => Stop();

    private void Stop()
    {
        _entering?.Stop();
        _leaving?.Stop();
    }

    private void StayOut() => _leaving?.Stop();

    private void Arrive()
    {
        var (awaited, id) = (_awaited, _state.Location.CityId);
        _awaited = null;
        _entering?.Stop();
        if (awaited?.Id == id) awaited.Inside?.Invoke();
        else if (_forgone == id) Leave();
        _forgone = null;
    }

    private void GiveUp()
    {
        if (_awaited is not { } visit) return;
        _entering?.Stop();
        // A city is not left unasked: its scene opens whenever the hero is in.
        (_forgone, _awaited) = (visit.Inside == null ? null : visit.Id, null);
        OuterToggler.Cover(false);
    }

    private IEnumerator AwaitEntry()
    {
        for (var left = Questions; left > 0; left--)
        {
            yield return new Wait(Patience);
            AskForPlace();
        }
        GiveUp();
    }

    private IEnumerator LeaveForSure(Location place)
    {
        while (_state.Location == place)
        {
            if (!_reflection.IsWorking())
            {
                yield return null;
                continue;
            }
            _reflection.SendPacket(new LeaveCity());
            yield return new Wait(Patience);
            AskForPlace();
        }
    }

    /// <summary>The events of a move can be lost; then <see cref="Whereabouts"/> takes the answer for them.</summary>
    private void AskForPlace() => _reflection.SendPacket(new RequireOwnProfile());
}
