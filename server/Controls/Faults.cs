/*
 * Sits in front of the other handlers and delays, holds, spoils or swallows calls as commands have
 * ordered. Open adds the commands, which set the hold and the delay or queue a Fault for a path.
 * Pass goes through them for each request: first the hold, then the delay, then the first fault
 * that fits the path. Without a fault the call goes on untouched.
 */
using Practice.Doors;

namespace Practice.Controls;

/// <summary>Lets calls go wrong on purpose, to see what players are shown then.</summary>
internal sealed class Faults(Commands commands) : IFeature
{
    /// <summary>What a hotel's network answers instead of the game.</summary>
    private const string Rubbish = "<html><body>Welcome! Please accept our terms.</body></html>";

    /// <summary>
    /// Guards the list of faults, as Pass runs outside the store's gate, under which commands run.
    /// </summary>
    private readonly Lock _gate = new();
    private readonly List<Fault> _faults = [];
    /// <summary>
    /// This and the hold are written by commands and read by Pass on other threads without the
    /// lock, hence volatile.
    /// </summary>
    private volatile int _delay;
    private volatile TaskCompletionSource? _held;

    /// <summary>No "ping" is answered.</summary>
    public bool IsSilent { get; private set; }

    public void Open(Entrance entrance)
    {
        commands.Add("refuse", "PATH [CODE] [TIMES]", o =>
            Add(new(o.Word(0), new Refusal(o.Word(1, "practice"), "The practice server refuses this call.").Body, 400), o.Number(2, 1)));
        commands.Add("empty", "PATH [TIMES]", o => Add(new(o.Word(0), "", 500), o.Number(1, 1)));
        commands.Add("rubbish", "PATH [TIMES]", o => Add(new(o.Word(0), Rubbish, 200), o.Number(1, 1)));
        commands.Add("lose", "PATH [TIMES]", o => Add(new(o.Word(0), "", 500, IsDone: true), o.Number(1, 1)));
        commands.Add("slow", "PATH SECONDS [TIMES]", o => Add(new(o.Word(0), "", 200, TimeSpan.FromSeconds(o.Number(1))), o.Number(2, 1)));
        commands.Add("delay", "MILLISECONDS", o => _delay = Math.Max(0, o.Number(0)));
        commands.Add("hold", "", _ => Hold(true));
        commands.Add("release", "", _ => Hold(false));
        commands.Add("silent", "[off]", o => IsSilent = o.Switch(0));
        // Calls still held are let go as well, since clearing the list alone would leave them
        // waiting.
        commands.Add("mend", "", _ =>
        {
            lock (_gate) _faults.Clear();
            (_delay, IsSilent) = (0, false);
            Hold(false);
            return "all is well again";
        });
    }

    public async Task Pass(HttpContext http, RequestDelegate next)
    {
        // The commands' own address is spared, or "release" and "mend" could be caught by the very
        // hold they should end.
        if (http.Request.Path.StartsWithSegments("/practice"))
        {
            await next(http);
            return;
        }
        // The field is read once into a local, because a release may set it to null between the
        // test and the wait.
        if (_held is { } held) await held.Task.WaitAsync(http.RequestAborted);
        if (_delay > 0) await Task.Delay(_delay, http.RequestAborted);
        if (Take(http.Request.Path) is { } fault)
        {
            if (fault.Lasting > TimeSpan.Zero)
            {
                await Trickle(http, next, fault.Lasting);
                return;
            }
            if (fault.IsDone) await Keep(http, next);
            http.Response.StatusCode = fault.Status;
            await http.Response.WriteAsync(fault.Body, http.RequestAborted);
            return;
        }
        await next(http);
    }

    /// <summary>What was asked happens, and nobody is told.</summary>
    private static async Task Keep(HttpContext http, RequestDelegate next)
    {
        var line = http.Response.Body;
        // The handler runs in full and its changes are saved, but its answer goes nowhere. The
        // real stream is put back afterwards and the length cleared, since a length set for the
        // swallowed answer would not fit what Pass writes.
        http.Response.Body = Stream.Null;
        await next(http);
        (http.Response.Body, http.Response.ContentLength) = (line, null);
        // Nobody gives an answer up at once.
        await Task.Delay(TimeSpan.FromSeconds(1), http.RequestAborted);
    }

    /// <summary>The right answer, as it comes over a poor line.</summary>
    private static async Task Trickle(HttpContext http, RequestDelegate next, TimeSpan lasting)
    {
        const int Parts = 40;
        var (line, whole) = (http.Response.Body, new MemoryStream());
        // The answer is gathered in memory first, so that its full length can be announced before
        // the first bytes go out.
        http.Response.Body = whole;
        await next(http);
        http.Response.Body = line;
        http.Response.ContentLength = whole.Length;
        var (bytes, sent) = (whole.ToArray(), 0);
        for (var part = 1; part <= Parts; part++)
        {
            await Task.Delay(lasting / Parts, http.RequestAborted);
            // Reckoned from the whole each time, so rounding loses no byte: of 100 bytes, part 1
            // ends at 2, part 2 at 5 and part 40 at 100. The cast to long keeps the product from
            // overflowing.
            var end = (int)((long)bytes.Length * part / Parts);
            await line.WriteAsync(bytes.AsMemory(sent, end - sent), http.RequestAborted);
            await line.FlushAsync(http.RequestAborted);
            sent = end;
        }
    }

    private void Hold(bool on)
    {
        // Whoever waits on the earlier hold is let go first, even when a new hold follows, for
        // nobody could complete the old source once it is replaced.
        _held?.TrySetResult();
        // Waiting calls go on elsewhere and not inside TrySetResult, where they would run on the
        // command's thread while it holds the store's gate.
        _held = on ? new(TaskCreationOptions.RunContinuationsAsynchronously) : null;
    }

    private void Add(Fault fault, int times)
    {
        fault.Left = times;
        lock (_gate) _faults.Add(fault);
    }

    private Fault? Take(string path)
    {
        lock (_gate)
        {
            // The path only has to contain the text, in the same case. Faults that fit the same
            // call are used up in the order they were added.
            var fault = _faults.Find(f => path.Contains(f.Path, StringComparison.Ordinal));
            // With 2 times, the first call leaves 1 and the second removes the fault. Zero or less
            // still strikes once, as the fault is returned either way. Remove compares by value,
            // but an equal fault further up would have been found first.
            if (fault is { } && --fault.Left <= 0) _faults.Remove(fault);
            return fault;
        }
    }

    private sealed record Fault(string Path, string Body, int Status, TimeSpan Lasting = default, bool IsDone = false)
    {
        public int Left { get; set; }
    }
}
