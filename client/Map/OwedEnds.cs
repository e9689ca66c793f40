using Engine.Loop;

namespace StrategicalMap;

/// <summary>
/// The event bus tells once of the end of each battle that has begun, and does not say of which. It is a line of its own, so that
/// may come before the battle's last message, after the next attack, or, in a break, never.
/// </summary>
internal sealed class OwedEnds(GameLoop loop)
{
    /// <summary>Seconds by which a battle's own line may be behind the bus.</summary>
    private const double Lag = 2;
    /// <summary>Seconds after which a bus that has held will not tell it any more.</summary>
    private const double LongestDelay = 120;

    private string? _battleId;
    private int _count;
    private bool _isRunning;
    private double _dueUntil;
    /// <summary>When the bus came back, unless the battle is known to have gone on since.</summary>
    private double? _restored;

    /// <summary>A battle is told as it stands: at its beginning, and to whoever comes back to it.</summary>
    public void Begin(string? battleId)
    {
        if (battleId != _battleId) _count = Owed + 1;
        (_battleId, _isRunning, _restored, _dueUntil) = (battleId, true, null, double.MaxValue);
    }

    /// <param name="isHeard">Its last message has just come. Otherwise it may have been over for long, and any break have taken its end.</param>
    public void End(bool isHeard)
    {
        if (!_isRunning) return;
        if (_restored is { } at && (!isHeard || loop.RealNow - at < Lag)) _count = 0;
        (_isRunning, _dueUntil) = (false, loop.RealNow + LongestDelay);
    }

    /// <summary>The bus is back: only the end of a battle that still runs can come.</summary>
    public void Restore() => (_count, _restored) = (Math.Min(_count, _isRunning ? 1 : 0), loop.RealNow);

    /// <summary>The bus tells of an end. False when none was owed, so that it means something else.</summary>
    public bool Pay()
    {
        if (Owed == 0) return false;
        _count--;
        return true;
    }

    private int Owed => loop.RealNow < _dueUntil ? _count : 0;
}
