/// <summary>A ring of places with a cursor that goes round and round.</summary>
public sealed class CircularBuffer<T>
{
    private readonly T[] _items;

    /// <param name="fill">Fills each place at the beginning, in order.</param>
    public CircularBuffer(int length, Func<int, T>? fill = null)
    {
        _items = new T[length];
        for (var i = 0; fill != null && i < length; i++) _items[i] = fill(i);
    }

    /// <summary>The cursor has left the last place for the first.</summary>
    public event Action? EndReached;

    public int Length => _items.Length;
    /// <summary>-1 before the first step.</summary>
    public int CurrentIndex { get; private set; } = -1;
    /// <summary>The cursor has been round at least once.</summary>
    public bool Loop { get; private set; }
    public T this[int index] { get => _items[index]; set => _items[index] = value; }

    public T? Current
    {
        get => CurrentIndex >= 0 ? _items[CurrentIndex] : default;
        set { if (CurrentIndex >= 0) _items[CurrentIndex] = value!; }
    }

    public T Next()
    {
        if (++CurrentIndex < _items.Length) return _items[CurrentIndex];
        (CurrentIndex, Loop) = (0, true);
        EndReached?.Invoke();
        return _items[0];
    }

    public void Reset() => (CurrentIndex, Loop) = (-1, false);

    /// <summary>The places passed so far, as they lie in the ring.</summary>
    public T[] GetItems() => Loop ? _items : _items[..(CurrentIndex + 1)];

    /// <summary>The same, the one passed longest ago first.</summary>
    public T[] GetStraight() => Loop ? [.. _items[(CurrentIndex + 1)..], .. _items[..(CurrentIndex + 1)]] : GetItems();

    public void ForEach(Action<T> handler) => Array.ForEach(_items, handler);
    public T? Find(Predicate<T> predicate) => Array.Find(_items, predicate);
    public bool Exists(Predicate<T> predicate) => Array.Exists(_items, predicate);
}
