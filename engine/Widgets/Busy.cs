namespace Engine.Widgets;

/// <summary>
/// An order under way. Until it has ended no other begins, however often the player clicks. One object may guard one
/// button or a whole window.
/// </summary>
public sealed class Busy
{
    private object? _order;

    public event Action? Changed;

    public bool IsBusy => _order != null;

    /// <summary>Starts an order and gives what ends it, to be called in success and failure alike; null while another is under way.</summary>
    public Action? Begin()
    {
        if (_order != null) return null;
        var order = _order = new object();
        Changed?.Invoke();
        return () =>
        {
            // A late end of an old order must not end the next one.
            if (_order != order) return;
            _order = null;
            Changed?.Invoke();
        };
    }

    /// <summary>For orders that answer by a call: the given action ends them.</summary>
    public bool Run(Action<Action> order)
    {
        if (Begin() is not { } end) return false;
        try { order(end); }
        catch { end(); throw; }
        return true;
    }

    /// <summary>For orders that are awaited. What they throw is reported, as nobody waits for a click.</summary>
    public bool Run(Func<Task> order)
    {
        if (Begin() is not { } end) return false;
        _ = Follow(order, end);
        return true;
    }

    private static async Task Follow(Func<Task> order, Action end)
    {
        try { await order(); }
        catch (OperationCanceledException) { }
        catch (Exception error) { Log.Exception(error); }
        finally { end(); }
    }
}
