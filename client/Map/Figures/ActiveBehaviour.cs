using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>A hero or a bot on the map. It walks where it is told to, and tells when it is touched.</summary>
public abstract class ActiveBehaviour : Component
{
    private const float speed = 2, TurnRate = 6, Step = 1f / GameLoop.FixedStepsPerSecond;
    private const float SignHeight = 1.55f, SignSize = .6f;

    private readonly Map _map;
    private readonly Sprite _swords;
    private readonly Queue<Vector3> _posQueue = [];
    /// <summary>Changes when the figure is put somewhere: a walk that was under way then has no more to say.</summary>
    private int _placing;
    private bool _moving;

    /// <param name="size">1 for a card as high as a cell and a half.</param>
    protected ActiveBehaviour(Map map, string id, string type, Figure figure, uint side, float size)
    {
        (_map, this.id, Type, Figure, Side) = (map, id, type, figure, side);
        _swords = map.Board.Atlas.Swords();
        Piece = map.Board.Stand(map.Board.Atlas.Card(figure, side), map.ToBoard(ScenePosition), size);
        Piece.Tag = this;
        Collider.onClick += OnChallengeButtonClick;
        Collider.Changed += Look;
    }

    public event Action<HeroStatus>? OnStatusUpdated;
    /// <summary>The player wants to know more about it.</summary>
    public event Action<ActiveBehaviour>? scout;
    /// <summary>Its plate or its button has become another.</summary>
    public event Action? Looked;

    public string id { get; }
    /// <summary>Names its picture.</summary>
    public string Type { get; }
    public Figure Figure { get; }
    public uint Side { get; }
    public Piece Piece { get; }
    public HeroCollider Collider { get; } = new();

    /// <summary>As it was written, without any markup.</summary>
    public string Name { get; protected set; } = "";
    public HeroStatus Status { get; private set; }
    /// <summary>The cell where it was seen last.</summary>
    public GridPosition Position { get; set; }
    public Vector3 ScenePosition { get; private set; }
    /// <summary>Degrees about the vertical axis.</summary>
    public float Rotation { get; private set; }
    public bool IsHidden { get; private set; }

    /// <summary>How far beside its place it is shown, on the board.</summary>
    public Vector3 Aside
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Piece.Place = _map.ToBoard(ScenePosition) + value;
        }
    }

    /// <summary>What is written beneath it, with markup; empty when there is no plate.</summary>
    public string Caption
    {
        get;
        protected set
        {
            field = value;
            Look();
        }
    } = "";

    public virtual void SetStatus(string status)
    {
        Status = status.ToHeroStatus();
        Collider.Enabled = IsTouchable;
        _map.Board.Change();
        OnStatusUpdated?.Invoke(Status);
    }

    public virtual void SetHidden(bool hidden)
    {
        IsHidden = hidden;
        Collider.Enabled = IsTouchable;
    }

    public void OnChallengeButtonClick() => scout?.Invoke(this);

    /// <summary>Puts it there at once; wherever it was going is forgotten.</summary>
    public void UpdatePosition(Vector3 point)
    {
        _placing++;
        _posQueue.Clear();
        _moving = false;
        ScenePosition = point;
        Piece.Jump(_map.ToBoard(point) + Aside);
    }

    /// <summary>Goes there after wherever it is going now.</summary>
    public void MoveHeroTo(Vector3 point)
    {
        _posQueue.Enqueue(point);
        if (!_moving) Run(HeroMover(), Pace.Fixed);
    }

    /// <summary>Ends the step that is under way where it is.</summary>
    public void Stop() => IsStopped = true;

    /// <summary>A routine for fixed steps that goes straight to a point.</summary>
    public IEnumerator HeroMover2(Vector3 point)
    {
        var placing = _placing;
        IsStopped = false;
        var target = Turned(point - ScenePosition);
        while (true)
        {
            var way = point - ScenePosition;
            var arrives = way.LengthSquared() <= speed * Step * speed * Step;
            if (!arrives) way *= speed * Step / way.Length();
            Rotation += MathHelper.WrapAngle(MathHelper.ToRadians(target - Rotation)) * (180 / MathF.PI) * Step * TurnRate;
            MoveBy(way);
            if (IsStopped) yield break;
            yield return null;
            if (arrives || placing != _placing) yield break;
        }
    }

    /// <summary>Draws what is more than the card; called for figures in sight.</summary>
    public virtual void Draw(BoardBatch batch, float time)
    {
        if (Status != HeroStatus.Battle) return;
        var above = Piece.Shown + _map.Board.Camera.Up * (SignHeight * Piece.Size);
        batch.Stand(_map.Board.Atlas.Glow(), above, 1.1f, Tone.Light(Tone.Target, .6f), nearer: .4f);
        batch.Stand(_swords, above, SignSize + .03f * MathF.Sin(time * 5), Color.White, nearer: .5f);
    }

    protected virtual bool IsTouchable => Status == HeroStatus.Map && !IsHidden;
    protected bool IsStopped { get; private set; }
    protected Map Map => _map;

    protected override void OnDestroy() => Piece.Remove();

    private void Look() => Looked?.Invoke();

    private void MoveBy(Vector3 way)
    {
        ScenePosition += way;
        Piece.Place = _map.ToBoard(ScenePosition) + Aside;
    }

    private float Turned(Vector3 way) => way.X == 0 && way.Z == 0 ? Rotation : MathHelper.ToDegrees(MathF.Atan2(way.X, way.Z));

    private IEnumerator HeroMover()
    {
        _moving = true;
        for (var placing = _placing; placing == _placing; )
        {
            if (!_posQueue.TryDequeue(out var point))
            {
                _moving = false;
                yield break;
            }
            yield return HeroMover2(point);
        }
    }
}
