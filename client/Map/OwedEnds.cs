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
    private const double Running = double.PositiveInfinity;

    /// <summary>Until when each end may still be told, the oldest first. That of a running battle has no limit.</summary>
    private readonly List<double> _due = [];
    private string? _battleId;
    /// <summary>When the bus came back, unless the battle is known to have gone on since.</summary>
    private double? _restored;

    /// <summary>A battle is told as it stands: at its beginning, and to whoever comes back to it.</summary>
    public void Begin(string? battleId)
    {
        if (battleId != _battleId)
        {
            End(isHeard: false);
            _due.Add(Running);
        }
        (_battleId, _restored) = (battleId, null);
    }

    /// <param name="isHeard">Its last message has just come. Otherwise it may have been over for long, and any break have taken its end.</param>
    public void End(bool isHeard)
    {
        if (!_due.Remove(Running)) return;
        var isLost = _restored is { } at && (!isHeard || loop.RealNow - at < Lag);
        if (!isLost) _due.Add(loop.RealNow + LongestDelay);
    }

    /// <summary>The bus is back: only the end of a battle that still runs can come.</summary>
    public void Restore()
    {
        _due.RemoveAll(due => due != Running);
        _restored = loop.RealNow;
    }

    /// <summary>The bus tells of an end. False when none was owed, so that it means something else.</summary>
    public bool Pay()
    {
        _due.RemoveAll(due => due < loop.RealNow);
        if (_due.Count == 0) return false;
        _due.RemoveAt(_due.Count - 1); // the newest, or one that never comes would be handed on from battle to battle
        return true;
    }
}
