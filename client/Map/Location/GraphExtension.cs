using StrategicalMap;

namespace graph;

/// <summary>A grid of cells on which routes are searched.</summary>
public interface GraphLike
{
    int NodeCount { get; }
    /// <summary>Cells in a row: cell x, y has the index x + y * Width.</summary>
    int Width { get; }
    /// <summary>Fills in the cells one step away that can be entered, and the cell itself; at most five. Gives their number.</summary>
    int GetNeighborCellsWithoutUnits(int index, bool flying, Span<int> cells);
}

/// <summary>
/// Finds the shortest route. Which one of several is found matters, as the server sees every step: among the cells that
/// look equally good the one found earliest goes first.
/// </summary>
public static class GraphExtension
{
    /// <summary>Kept from search to search, as large as the largest grid so far.</summary>
    [ThreadStatic] private static Search? _search;

    /// <summary>The cells from the first to the last, both included; none when there is no way.</summary>
    /// <param name="route">Takes the result, so that nothing new has to be made.</param>
    public static List<int> GetRoute(this GraphLike graph, GridPosition from, GridPosition to, List<int>? route = null)
    {
        route ??= [];
        route.Clear();
        (_search ??= new()).Run(graph, from.x + from.y * graph.Width, to.x + to.y * graph.Width, route);
        return route;
    }

    /// <summary>As the crow flies.</summary>
    public static float NodeDistance(int index1, int index2, int width)
    {
        int x = index1 % width - index2 % width, y = index1 / width - index2 / width;
        return MathF.Sqrt(x * x + y * y);
    }

    private sealed class Search
    {
        private const int Unseen = 0, Closed = -1;

        /// <summary>The way to a cell, and that way with what is left at least.</summary>
        private float[] _g = [], _f = [];
        private int[] _cameFrom = [];
        /// <summary>When a cell was found; it decides between equals.</summary>
        private int[] _found = [];
        /// <summary>The place in the heap, counted from 1; or one of the constants.</summary>
        private int[] _place = [];
        private int[] _heap = [];
        private int _open;

        public void Run(GraphLike graph, int start, int goal, List<int> route)
        {
            var (count, width) = (graph.NodeCount, graph.Width);
            if (_place.Length < count)
            {
                (_g, _f, _cameFrom, _found) = (new float[count], new float[count], new int[count], new int[count]);
                (_place, _heap) = (new int[count], new int[count + 1]);
            }
            Array.Clear(_place, 0, count);
            Span<int> neighbours = stackalloc int[5];
            var order = 0;
            _open = 0;
            (_g[start], _f[start], _cameFrom[start], _found[start]) = (0, NodeDistance(start, goal, width), -1, order++);
            Push(start);
            while (_open > 0)
            {
                var current = Pop();
                if (current == goal)
                {
                    for (var cell = goal; cell >= 0; cell = _cameFrom[cell]) route.Add(cell);
                    route.Reverse();
                    return;
                }
                // Every neighbour is one step away.
                var way = _g[current] + 1;
                foreach (var next in neighbours[..graph.GetNeighborCellsWithoutUnits(current, false, neighbours)])
                {
                    if (_place[next] == Closed || _place[next] != Unseen && way >= _g[next]) continue;
                    (_g[next], _f[next], _cameFrom[next]) = (way, way + NodeDistance(next, goal, width), current);
                    if (_place[next] == Unseen)
                    {
                        _found[next] = order++;
                        Push(next);
                    }
                    else Rise(next, _place[next]);
                }
            }
        }

        private bool IsBefore(int a, int b) => _f[a] < _f[b] || _f[a] == _f[b] && _found[a] < _found[b];

        private void Push(int cell) => Rise(cell, ++_open);

        private int Pop()
        {
            var (best, last) = (_heap[1], _heap[_open--]);
            _place[best] = Closed;
            if (_open > 0) Sink(last);
            return best;
        }

        private void Rise(int cell, int at)
        {
            for (; at > 1 && IsBefore(cell, _heap[at / 2]); at /= 2) Put(_heap[at / 2], at);
            Put(cell, at);
        }

        private void Sink(int cell)
        {
            var at = 1;
            for (int child; (child = at * 2) <= _open; at = child)
            {
                if (child < _open && IsBefore(_heap[child + 1], _heap[child])) child++;
                if (!IsBefore(_heap[child], cell)) break;
                Put(_heap[child], at);
            }
            Put(cell, at);
        }

        private void Put(int cell, int at) => _place[_heap[at] = cell] = at;
    }
}
