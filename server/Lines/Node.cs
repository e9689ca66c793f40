/*
 * Keeps the open lines of one endpoint and hands incoming texts to the handlers that features
 * register with On. Serve spans a line's whole life: it adds the line, raises Opened, runs it
 * until it ends, then removes it and raises Closed. List changes, events and handlers run under
 * store.Gate, so a slow handler holds up whoever else needs the gate.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Lines;

/// <summary>The open lines of one kind and what is done with the messages that come in on them.</summary>
internal abstract class Node(Store store, IHostApplicationLifetime life)
{
    private readonly Dictionary<string, Action<Line, Body>> _handlers = [];
    private readonly List<Line> _lines = [];

    public IReadOnlyList<Line> Lines => _lines;

    /// <summary>The messages that somebody handles.</summary>
    public IEnumerable<string> Taken => _handlers.Keys;

    public event Action<Line>? Opened;

    public event Action<Line>? Closed;

    /// <summary>
    /// Handlers of the same type add up and run in the order of registration; if one throws, those
    /// after it are skipped.
    /// </summary>
    public void On(string type, Action<Line, Body> handle) => _handlers[type] = _handlers.GetValueOrDefault(type) + handle;

    /// <summary>
    /// The newest line wins, since a replaced one stays listed until its Run ends.
    /// </summary>
    public Line? Of(Hero hero) => _lines.FindLast(line => line.Hero == hero);

    public void Send(Hero hero, string type, object? fields = null) => Of(hero)?.Send(type, fields);

    public async Task Serve(Line line)
    {
        lock (store.Gate)
        {
            _lines.Add(line);
            Opened?.Invoke(line);
        }
        try
        {
            await line.Run(text => Receive(line, text), life.ApplicationStopping);
        }
        finally
        {
            lock (store.Gate)
            {
                // Taken out before Closed is raised, so that subscribers calling Of learn whether
                // the hero has another line.
                _lines.Remove(line);
                Closed?.Invoke(line);
                store.Touch(); // a tutorial ends when its hero leaves the field
            }
        }
    }

    /// <summary>Takes the texts that are not JSON.</summary>
    protected virtual bool TakesPlain(Line line, string text) => false;

    private void Receive(Line line, string text)
    {
        lock (store.Gate)
        {
            if (TakesPlain(line, text)) return;
            try
            {
                var message = Body.Read(text);
                if (_handlers.TryGetValue(message.Text("$type"), out var handle))
                {
                    handle(line, message);
                    store.Touch();
                }
                else
                    Console.Error.WriteLine($"{GetType().Name}: nobody takes \"{message.Text("$type")}\"");
            }
            catch (Exception e)
            {
                // A bad message or a failing handler is only logged, and the line stays open.
                Console.Error.WriteLine($"{GetType().Name}: {e.Message}");
            }
        }
    }
}
