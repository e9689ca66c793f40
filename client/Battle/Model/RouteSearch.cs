namespace Quillmere.Battle;

/// <summary>Finds shortest ways over a map (A*). It keeps its notes between searches, so only one can run at a time.</summary>
internal sealed class RouteSearch(IMapper map, int cells)
{
    private const int Nowhere = -1;

    private readonly int[] _cost = new int[cells], _estimate = new int[cells], _cameFrom = new int[cells];
    private readonly bool[] _isClosed = new bool[cells];
    private readonly List<int> _open = [];

    public IReadOnlyList<int> Find(int start, int goal, bool flying, ICollection<int>? obstacles)
    {
        if (start < 0 || start >= cells || goal < 0 || goal >= cells) return [];
        Array.Fill(_cameFrom, Nowhere);
        Array.Clear(_isClosed);
        _open.Clear();
        _open.Add(start);
        (_cost[start], _estimate[start]) = (0, map.FlyingDistance(start, goal));
        while (_open.Count > 0)
        {
            var current = TakeNearest();
            if (current == goal) return WayTo(goal);
            _isClosed[current] = true;
            foreach (var next in map.GetNeighborCells(current, flying, obstacles))
            {
                var cost = _cost[current] + 1;
                var isOpen = _open.Contains(next);
                if (_isClosed[next] || isOpen && cost >= _cost[next]) continue;
                (_cameFrom[next], _cost[next], _estimate[next]) = (current, cost, cost + map.FlyingDistance(next, goal));
                if (!isOpen) _open.Add(next);
            }
        }
        return [];
    }

    /// <summary>Among equals the one that was found first, so that a way is the same each time it is asked for.</summary>
    private int TakeNearest()
    {
        var nearest = 0;
        for (var i = 1; i < _open.Count; i++)
            if (_estimate[_open[i]] < _estimate[_open[nearest]]) nearest = i;
        var cell = _open[nearest];
        _open.RemoveAt(nearest);
        return cell;
    }

    private List<int> WayTo(int goal)
    {
        var way = new List<int>();
        for (var cell = goal; cell != Nowhere; cell = _cameFrom[cell]) way.Add(cell);
        way.Reverse();
        return way;
    }
}
