using System.Collections;

/// <summary>The most recent items, the oldest first. A new one takes the place of the oldest once all places are taken.</summary>
public sealed class CircularPool<T>(int size) : IEnumerable<T>
{
    private readonly T[] _items = new T[size];
    private int _lastIndex = -1;

    /// <summary>Keeps the last of the given items.</summary>
    public CircularPool(IEnumerable<T> items, int size) : this(size)
    {
        foreach (var item in items.TakeLast(size)) AddItem(item);
    }

    public int Size => size;
    public int Count { get; private set; }
    public IEnumerable<T> Items => this;

    public void AddItem(T item)
    {
        _lastIndex = (_lastIndex + 1) % size;
        _items[_lastIndex] = item;
        Count = Math.Min(Count + 1, size);
    }

    public void Clear() => (Count, _lastIndex) = (0, -1);

    public IEnumerator<T> GetEnumerator()
    {
        var first = Count < size ? 0 : _lastIndex + 1;
        for (var i = 0; i < Count; i++) yield return _items[(first + i) % size];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
