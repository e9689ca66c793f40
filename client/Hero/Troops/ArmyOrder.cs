namespace UI.Troops;

/// <summary>
/// An order about troops, perhaps with another about their reserve after it. It has been carried out once the server pushes
/// what the last of them changed; that may come before the answer to the request or after it.
/// </summary>
public abstract class ArmyOrder
{
    protected delegate void Request(Action<string> onComplete, Action<string> onFail);
    /// <summary>False when there is nothing to order after all; then nothing is answered.</summary>
    protected delegate bool ReserveRequest(Action<string> onComplete, Action<string> onFail);

    private sealed class Running(Action done)
    {
        public Action Done => done;
        public bool AwaitsTroops { get; set; }
        public bool HasTroops { get; set; }
        public bool AwaitsReserve { get; set; }
    }

    private Running? _running;

    public void OnTroopsUpdate()
    {
        _running?.HasTroops = true;
        Finish(_running is { AwaitsTroops: true });
    }

    public void OnReserveUpdate() => Finish(_running is { AwaitsReserve: true });

    /// <summary>What was to be pushed may have been lost with the line: nobody waits for it any more.</summary>
    public void GiveUp() => Finish(_running != null);

    protected void Run(Request? troops, ReserveRequest? reserve, Action done, Action<string> failed)
    {
        var order = _running = new(done) { AwaitsTroops = reserve == null };
        if (troops == null) ChangeReserve();
        else troops(_ => ChangeReserve(), Fail);

        void ChangeReserve()
        {
            if (reserve == null) return;
            order.AwaitsReserve = true;
            if (reserve(_ => { }, Fail)) return;
            (order.AwaitsReserve, order.AwaitsTroops) = (false, true);
            Finish(_running == order && order.HasTroops);
        }

        void Fail(string error)
        {
            if (_running != order) return;
            _running = null;
            failed(error);
        }
    }

    private void Finish(bool isOver)
    {
        if (!isOver) return;
        var order = _running!;
        _running = null;
        order.Done();
    }
}
