namespace StartedScreen;

/// <summary>
/// The drum that carries heroes and races in a ring. It follows the hand, runs on when it is let go, and comes to rest with
/// one place in front. Angles are degrees; turned by i places, place i is in front.
/// </summary>
public sealed class ControlRotaryController
{
    /// <summary>Degrees for one unit that the hand moves: the card in front stays under it.</summary>
    private const float RotationSpeed = -.18f;
    /// <summary>Parts of the way to the hand, and of the speed that is lost, in a second.</summary>
    private const float Grip = 30, Friction = 8;
    /// <summary>So close to its place, and slower than this, it counts as resting: nobody waits for the last hair's breadth.</summary>
    private const float StopDistance = 3, StopThreshold = 30, Still = .02f;

    private float _pull, _speed;
    private int? _target;

    /// <summary>It rests with this place in front.</summary>
    public event Action<int>? OnStop;
    public event Action? OnStart;
    public event Action? OnRotated;

    public float Yaw { get; private set; }
    public int PositionsCount { get; private set; } = 1;
    public float GradPerPos => 360f / PositionsCount;
    /// <summary>The place that is in front, or nearest to it.</summary>
    public int Front => Wrap(GetClosestPos(Yaw));
    /// <summary>The player cannot turn it; what turns already comes to rest.</summary>
    public bool IsBlocked { get; set; }
    public bool IsSwipe { get; private set; }
    public bool IsTurning { get; private set; }
    /// <summary>Something of it can still be seen to move.</summary>
    private bool IsMoving => IsSwipe || _target != null;

    /// <summary>Puts a place in front at once, and tells so.</summary>
    public void SetStartPosition(int startPos, int objectCount)
    {
        PositionsCount = Math.Max(1, objectCount);
        (Yaw, _speed, _pull, _target, IsSwipe) = (startPos * GradPerPos, 0, 0, null, false);
        OnRotated?.Invoke();
        Stop(startPos);
    }

    /// <summary>The hand has moved so many units to the right.</summary>
    public void OnSwipe(float way)
    {
        if (IsBlocked) return;
        if (!IsSwipe) _pull = 0;
        (IsSwipe, _target) = (true, null);
        Start();
        _pull += way * RotationSpeed;
    }

    /// <summary>The hand lets go: it rests at the place nearest to where it would run out.</summary>
    public void OnUp()
    {
        if (!IsSwipe) return;
        IsSwipe = false;
        _target = GetClosestPos(Yaw + _speed / Friction);
    }

    /// <summary>Turns on by so many places; again while it still turns, and it goes farther.</summary>
    public void Turn(int places)
    {
        if (IsBlocked || IsSwipe || places == 0) return;
        _target = (_target ?? GetClosestPos(Yaw)) + places;
        Start();
    }

    /// <summary>Turns the shorter way until this place is in front.</summary>
    public void TurnTo(int position)
    {
        var way = Wrap(position - (_target ?? GetClosestPos(Yaw)));
        Turn(way * 2 > PositionsCount ? way - PositionsCount : way);
    }

    public void Advance(float delta)
    {
        if (!IsMoving || delta <= 0) return;
        if (IsSwipe)
        {
            var step = _pull * (1 - MathF.Exp(-Grip * delta));
            _pull -= step;
            Yaw += step;
            _speed = step / delta;
        }
        else Settle(_target!.Value, delta);
        OnRotated?.Invoke();
    }

    /// <summary>Like a spring that never swings over.</summary>
    private void Settle(int target, float delta)
    {
        var goal = target * GradPerPos;
        var (rest, decay) = (Yaw - goal, MathF.Exp(-Friction * delta));
        var impulse = _speed + Friction * rest;
        rest = (rest + impulse * delta) * decay;
        _speed = (_speed - Friction * impulse * delta) * decay;
        Yaw = goal + rest;
        if (MathF.Abs(_speed) > StopThreshold || MathF.Abs(rest) > StopDistance) return;
        if (MathF.Abs(rest) < Still) (Yaw, _speed, _target) = (Wrap(target) * GradPerPos, 0, null);
        if (IsTurning) Stop(target);
    }

    private int Wrap(int position) => (position % PositionsCount + PositionsCount) % PositionsCount;

    private int GetClosestPos(float yaw) => (int)MathF.Round(yaw / GradPerPos);

    private void Start()
    {
        if (IsTurning) return;
        IsTurning = true;
        OnStart?.Invoke();
    }

    private void Stop(int position)
    {
        IsTurning = false;
        OnStop?.Invoke(Wrap(position));
    }
}
