using Engine.Widgets;
using Utils.WebRequest;

namespace UI;

/// <summary>
/// What a screen wants of the server. Each answer belongs to the visit in which it was asked for: once the player has left,
/// or has come again, it finds nobody. Orders also hold <see cref="Busy"/>, so that no click gives a second one. Only the first
/// outcome of a call counts: some that have failed go on to hand over an empty answer.
/// </summary>
public sealed class Orders
{
    private readonly Action<string> _refused;
    /// <summary>The questions that wait for answers. Every visit has a set of its own, and is known by it.</summary>
    private HashSet<object> _visit = [];

    /// <param name="refused">Tells the player why not. Also of an order whose visit is over, for he believes it done.</param>
    public Orders(Action<string> refused)
    {
        _refused = refused;
        Busy.Changed += () => Changed?.Invoke();
    }

    /// <summary>It has begun or ceased to wait.</summary>
    public event Action? Changed;

    public Busy Busy { get; } = new();
    public bool IsWaiting => Busy.IsBusy || _visit.Count > 0;

    /// <summary>The player comes, goes, or looks at something else: what was asked until now concerns him no more.</summary>
    public void BeginVisit()
    {
        _visit = [];
        Changed?.Invoke();
    }

    /// <param name="call">Gives the order, and calls one of the two when it was taken or refused.</param>
    /// <param name="done">What follows for the player who still waits. What has to happen in any case stands in the call.</param>
    /// <returns>False while another order is under way: then nothing happens.</returns>
    public bool Order(Action<Action, Action<string>> call, Action? done = null)
    {
        var visit = _visit;
        return Busy.Run(end =>
        {
            var isOver = false;
            call(() => End(() => { if (visit == _visit) done?.Invoke(); }), error => End(() => _refused(error)));

            void End(Action next)
            {
                if (isOver) return;
                isOver = true;
                end();
                next();
            }
        });
    }

    /// <summary>For orders that tell by themselves only of a refusal.</summary>
    public bool Order(Func<Action<string>, IAsyncOperation> call, Action? done = null) =>
        Order((taken, refused) => call(refused).OnComplete(taken), done);

    /// <summary>For questions whose answers are data. Any number may be under way.</summary>
    public void Ask<T>(Action<Action<T>, Action<string>> call, Action<T> done)
    {
        var (visit, question) = (_visit, new object());
        visit.Add(question);
        Changed?.Invoke();
        call(answer => End(() => done(answer)), error => End(() => _refused(error)));

        void End(Action next)
        {
            if (visit != _visit || !visit.Remove(question)) return;
            Changed?.Invoke();
            next();
        }
    }
}
