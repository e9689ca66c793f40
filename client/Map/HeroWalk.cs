using System.Collections;
using System.Runtime.InteropServices;
using Engine.Loop;
using graph;
using Microsoft.Xna.Framework;
using QMAudio;
using QMNet;
using QMNet.Packets.Reflection;

namespace StrategicalMap;

/// <summary>
/// The own hero's way over the map. Every cell on it is told to the server, the one it starts from included, and the last
/// one when the hero stands there. Until the next cell is told the hero counts as being on the last one, and every new way
/// begins there.
/// </summary>
public sealed class HeroWalk(
    HeroBehaviour hero, Map map, LocationTemplate location, ILocationManager locationManager, IReflectionNetManager reflection,
    GameLoop loop, Func<IEnumerator, Routine> run)
{
    private const float HalfWay = .5f, StepVolume = .35f;

    private readonly List<int> _route = [];
    private GridPosition? newGpos, prevGpos;
    private bool isPathInterrupted, _isUrgent;

    /// <summary>The hero has come to rest, wherever that is.</summary>
    public event Action? Ended;
    /// <summary>No way leads to this cell.</summary>
    public event Action<GridPosition>? Barred;

    public bool finishedMoving { get; private set; } = true;
    /// <summary>Where the way leads; where the hero stands when it is over.</summary>
    public Vector3 Cursor { get; private set; } = hero.ScenePosition;
    /// <summary>The cells still ahead.</summary>
    public ReadOnlySpan<int> Ahead => finishedMoving ? [] : CollectionsMarshal.AsSpan(_route)[Math.Min(Reached, _route.Count)..];

    private int Reached { get; set; }

    /// <summary>The player has tapped a cell.</summary>
    public void GoTo(GridPosition tapped)
    {
        if (prevGpos == tapped) return;
        if (location.FindGoodGpos(tapped, locationManager.HeroRespawnPoint) is not { } good)
        {
            Barred?.Invoke(tapped);
            return;
        }
        if (prevGpos == good) return;
        prevGpos = good;
        Go(good, isUrgent: true);
    }

    /// <param name="isUrgent">
    /// Now, instead of at the next cell. Who follows somebody quick must not be urgent each time: the hero would never get ahead.
    /// </param>
    public void Follow(GridPosition target, bool isUrgent)
    {
        prevGpos = null;
        Go(target, isUrgent);
    }

    /// <summary>The hero stays where it is.</summary>
    public void Stop()
    {
        prevGpos = null;
        if (finishedMoving) return;
        (newGpos, _isUrgent) = (locationManager.HeroRespawnPoint, true);
        hero.Stop();
    }

    /// <summary>The server knows better where the hero is.</summary>
    public void PutBack(GridPosition cell)
    {
        hero.UpdatePosition(map.GetScenePosition(cell));
        hero.Position = cell;
        locationManager.SetHeroStartingPoint(cell, hero.Rotation);
        Cursor = hero.ScenePosition;
        Stop();
    }

    /// <summary>Something wants to be read: the hero stops soon, and may be sent on to the same place.</summary>
    public void Interrupt() => (isPathInterrupted, prevGpos) = (true, null);

    private void Go(GridPosition target, bool isUrgent)
    {
        Cursor = map.GetScenePosition(target);
        if (finishedMoving)
        {
            run(MoveHero(target));
            return;
        }
        newGpos = target;
        _isUrgent |= isUrgent;
        if (isUrgent) hero.Stop();
    }

    private IEnumerator MoveHero(GridPosition finish)
    {
        (finishedMoving, isPathInterrupted) = (false, false);
        for (var cell = locationManager.HeroRespawnPoint; cell != finish;)
        {
            location.GetRoute(cell, finish, _route);
            if (_route.Count == 0)
            {
                Barred?.Invoke(finish);
                break;
            }
            if (isPathInterrupted)
            {
                finish = cell;
                _route.RemoveRange(1, _route.Count - 1);
            }
            (newGpos, _isUrgent) = (null, false);
            yield return RunByPath(finish);
            if (newGpos is not { } next) break;
            (cell, finish) = (locationManager.HeroRespawnPoint, next);
        }
        (finishedMoving, newGpos, _isUrgent, prevGpos) = (true, null, false, null);
        Cursor = hero.ScenePosition;
        Ended?.Invoke();
    }

    /// <summary>Round each corner in a curve that begins wherever the hero stands.</summary>
    private IEnumerator RunByPath(GridPosition finish)
    {
        var pace = Math.Clamp(10 * loop.Delta, .16f, HalfWay);
        for (Reached = 0; Reached < _route.Count - 1; Reached++)
        {
            GridPosition cell = location.PositionFromIndex(_route[Reached]), next = location.PositionFromIndex(_route[Reached + 1]);
            Vector3 from = hero.ScenePosition, over = map.GetScenePosition(cell), to = map.GetScenePosition(next);
            if (isPathInterrupted)
            {
                (finish, isPathInterrupted) = (next, false);
                _route.RemoveRange(Reached + 2, _route.Count - Reached - 2);
            }
            for (var t = pace; t <= HalfWay; t += pace)
            {
                yield return hero.HeroMover2((1 - t) * (1 - t) * from + 2 * t * (1 - t) * over + t * t * to);
                if (_isUrgent) yield break;
            }
            Announce(cell);
            // The first cell is no step ahead.
            if (newGpos != null && Reached > 0) yield break;
        }
        yield return hero.HeroMover2(map.GetScenePosition(finish));
        if (!_isUrgent) Announce(finish);
    }

    private void Announce(GridPosition cell)
    {
        locationManager.SetHeroStartingPoint(cell, hero.Rotation);
        hero.Position = cell;
        reflection.SendPacket(new MoveHero(cell.x, cell.y));
        Sounds.Play(Sounds.Step, StepVolume);
    }
}
