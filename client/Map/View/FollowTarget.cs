using Engine.Scenes;
using Microsoft.Xna.Framework;
using StrategicalMap;
using UI;

namespace QMCamera;

/// <summary>
/// What the map's camera looks at. It follows the hero; the player may pull it away, against a growing resistance, and far
/// from the hero it stays for a while before it goes back.
/// </summary>
public sealed class FollowTarget : Component
{
    private const float swipeBackSpeed = 2.4f, timeWait = 4, Haste = 3;
    /// <summary>The finger's way grows with the time of a frame already; another factor for it would only make the view shake.</summary>
    private const float FrameTime = 1f / 60;
    private const float Slack = .1f, Leash = 6, Near = 3;
    /// <summary>Half of a right angle: the map is looked at along its diagonal.</summary>
    private const float Diagonal = .707f;

    private Map _map = null!;
    private float oldDistanse = .1f;
    private bool isSwipe;
    private double _waitsUntil;

    public ActiveBehaviour? target { get; private set; }
    /// <summary>In the scene, on the ground.</summary>
    public Vector3 Position { get; private set; }

    private double Now => Object.Scene.Host.Loop.Now;

    public void Follow(ActiveBehaviour who) => (target, Position) = (who, who.ScenePosition);

    /// <param name="delta">In pixels, y upward.</param>
    public void OnSwipe(Vector2 delta)
    {
        if (target == null) return;
        isSwipe = true;
        _waitsUntil = 0;
        var way = new Vector3(delta.X + delta.Y, 0, delta.Y - delta.X) * Diagonal;
        var distance = Vector3.Distance(target.ScenePosition, Position);
        var damping = distance <= Leash || distance == oldDistanse ? distance + 1
            : oldDistanse < distance ? distance * (distance + 1)
            : (distance + 1) / distance;
        oldDistanse = distance;
        Look(Position - way * Math.Min(1, FrameTime * swipeBackSpeed / damping));
    }

    public void OnTap() => _waitsUntil = 0;

    public void OnUp()
    {
        isSwipe = false;
        if (target != null && Vector3.Distance(target.ScenePosition, Position) > Near) _waitsUntil = Now + timeWait;
    }

    protected override void OnFrame(float delta)
    {
        if (target == null || isSwipe || Now < _waitsUntil || Vector3.DistanceSquared(target.ScenePosition, Position) < Slack) return;
        Look(Vector3.Lerp(Position, target.ScenePosition, Math.Min(1, Haste * delta)));
    }

    private void Initialize()
    {
        _map = Object.Get<Map>()!;
        var (touches, zoom) = (Object.Get<TouchEventsGenerator>()!, Object.Get<ZoomHandler>()!);
        touches.OnSwipe += way => OnSwipe(new(way.X, -way.Y));
        touches.OnTap += _ => OnTap();
        touches.OnUp += OnUp;
        zoom.OnZoom += data => { if (_map.IsLoaded) _map.Board.Camera.Zoom *= 1 + data.delta; };
        Object.Get<Controller>()!.HeroPlaced += Follow;
    }

    /// <summary>The camera does not leave the map; neither does this.</summary>
    private void Look(Vector3 at)
    {
        var camera = _map.Board.Camera;
        camera.Target = _map.ToBoard(at);
        Position = _map.ToScene(camera.Target);
    }
}
