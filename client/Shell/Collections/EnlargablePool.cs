using Engine.Scenes;

/// <summary>
/// Things that are costly to make and are hidden instead of thrown away: rows of a list that is filled anew. Ask for as
/// many as the list needs after each <see cref="Clear"/>.
/// </summary>
/// <param name="show">Shows or hides one.</param>
public class ReusePool<T>(Func<T> instantiate, int objectCount, Action<T, bool> show)
{
    private readonly List<T> _objects = [.. Enumerable.Range(0, Math.Max(0, objectCount)).Select(_ => instantiate())];
    private int _index;

    /// <summary>Those in use, in the order they were handed out.</summary>
    public IReadOnlyList<T> Items => _objects.GetRange(0, _index);

    /// <summary>In use or not.</summary>
    public T this[int i] => _objects[i];

    public T GetItem()
    {
        if (_index == _objects.Count) _objects.Add(instantiate());
        var item = _objects[_index++];
        show(item, true);
        return item;
    }

    public void Clear()
    {
        _index = 0;
        foreach (var item in _objects) show(item, false);
    }
}

public sealed class EnlargablePool<T>(Func<T> instantiate, int objectCount = 0)
    : ReusePool<T>(instantiate, objectCount, static (item, shown) => item.Object.SetActive(shown)) where T : Component;

public sealed class GameObjectPool(Func<SceneObject> instantiate, int objectCount = 0)
    : ReusePool<SceneObject>(instantiate, objectCount, static (item, shown) => item.SetActive(shown));
