using System.Collections;
using Engine.Loop;

namespace QMNet;

/// <summary>
/// How stubbornly a line is opened that breaks off or does not come about: at once, then after growing pauses with a little
/// chance in them, so that players who have lost the same server do not all return at the same moment. A line that opens
/// and breaks off again is no success: only one that has held for a while makes everything good.
/// </summary>
/// <param name="attempt">Opens the line; what comes of it is told by <see cref="Opened"/> or <see cref="Lost"/>.</param>
/// <param name="giveUp">Is given why the last attempt failed.</param>
public sealed class Reconnection(Action attempt, Action<string> giveUp)
{
    /// <summary>Seconds without success after which it is given up.</summary>
    public const double Patience = 17;
    /// <summary>Seconds for which a line must hold.</summary>
    public const float Steady = 2;
    /// <summary>The cause when a line broke off that was open; the texts of errors know it.</summary>
    public const string Broken = "Websocket connection lost";
    private const float FirstPause = .5f, LongestPause = 3, Chance = .25f, Glance = .25f;

    private double _since, _opened;
    private int _failures;
    private string _cause = "";
    private bool _isOpen;
    private Routine? _watch, _next;

    /// <summary>Nothing can be said or heard, and the player has noticed that before.</summary>
    public bool IsRestoring => !_isOpen && _failures > 0;
    /// <summary>It is open, and for long enough to rely on it.</summary>
    public bool HasHeld => _isOpen && Loop.Now - _opened >= Steady;
    /// <summary>It is open, or somebody sees to it.</summary>
    public bool IsWanted => _isOpen || _watch is { IsDone: false };

    private static GameLoop Loop => Project.Current.Loop;

    /// <summary>The first attempt, which the caller makes himself.</summary>
    public void Begin()
    {
        Stop();
        Watch();
    }

    public void Opened() => (_isOpen, _opened) = (true, Loop.Now);

    public void Lost(string cause = Broken)
    {
        _isOpen = false;
        _cause = cause;
        if (_watch is null or { IsDone: true }) Watch();
        _next?.Stop();
        _next = Loop.Routines.Run(TryAgain(_failures++));
    }

    public void Stop()
    {
        _watch?.Stop();
        _next?.Stop();
        (_failures, _cause, _isOpen) = (0, "", false);
    }

    private void Watch()
    {
        _since = Loop.Now;
        _watch = Loop.Routines.Run(Watching());
    }

    private IEnumerator Watching()
    {
        while (true)
        {
            yield return new Wait(Glance);
            if (HasHeld)
            {
                (_failures, _cause) = (0, "");
                yield break;
            }
            if (_isOpen || Loop.Now - _since < Patience) continue;
            var cause = _cause;
            Stop();
            giveUp(cause);
            yield break;
        }
    }

    private IEnumerator TryAgain(int failures)
    {
        var pause = failures == 0 ? 0 : MathF.Min(LongestPause, FirstPause * MathF.Pow(2, failures - 1));
        yield return new Wait(pause * (1 + Chance * Random.Shared.NextSingle()));
        attempt();
    }
}
