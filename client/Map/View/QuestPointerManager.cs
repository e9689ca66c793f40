using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using Player;
using Tasks;

namespace StrategicalMap;

/// <summary>
/// Pins over the places that quests mean, and an arrow at the hero's feet toward the one of the quest that the player follows.
/// Nothing of it moves by itself, so it takes no frame while the hero stands still.
/// </summary>
public sealed class QuestPointerManager : Component
{
    /// <summary>The arrow points no farther than to what can be seen anyway, and lies so far ahead of the hero.</summary>
    private const float ShowThreshold = 3, Radius = 2;
    /// <summary>The pin gives way to the hero, and to the button that opens or addresses what stands there.</summary>
    private const float HideRadius = .6f;
    private const float PinSize = 1.5f, PinHeight = 1.25f, ArrowSize = .95f;

    private readonly Dictionary<GridPosition, Pointer> _pointers = [];
    private Map _map = null!;
    private Controller _controller = null!;
    private IHeroQuests _heroQuests = null!;

    /// <summary>Where the arrow leads; null when there is nothing to follow here.</summary>
    public GridPosition? Followed { get; private set; }
    /// <summary>The cells over which a pin can be seen now.</summary>
    public IEnumerable<GridPosition> Shown => _pointers.Where(pointer => !pointer.Value.IsHidden).Select(pointer => pointer.Key);

    /// <summary>Where the arrow lies and how it is turned, on the board; null while it is not needed.</summary>
    public (Vector3 At, float Turn)? Arrow
    {
        get
        {
            if (Followed is not { } cell || _controller.hero is not { } hero) return null;
            var way = _map.ToBoard(_map.GetScenePosition(cell)) - hero.Piece.Shown;
            return way.Length() <= ShowThreshold ? null : (hero.Piece.Shown + Vector3.Normalize(way) * Radius, MathF.Atan2(way.Z, way.X));
        }
    }

    protected override void OnDestroy()
    {
        foreach (var pointer in _pointers.Values) pointer.Watch.Dispose();
    }

    private void Initialize(IHeroQuests heroQuests)
    {
        (_map, _controller, _heroQuests) = (Object.Get<Map>()!, Object.Get<Controller>()!, heroQuests);
        _map.MapLoaded += () =>
        {
            // The quests and the board stay when the map goes.
            var board = _map.Board;
            While(() => board.Drawing += Draw, () => board.Drawing -= Draw);
            While(() => heroQuests.QuestsChanged += UpdatePointers, () => heroQuests.QuestsChanged -= UpdatePointers);
            While(() => heroQuests.QuestStateChanged += OnQuestStateChanged, () => heroQuests.QuestStateChanged -= OnQuestStateChanged);
            While(() => heroQuests.OnActiveQuestChanged += ChangeActiveQuest, () => heroQuests.OnActiveQuestChanged -= ChangeActiveQuest);
            UpdatePointers();
        };
    }

    private void ChangeActiveQuest(string _) => UpdatePointers();

    private void OnQuestStateChanged(QuestStateChangedEventArgs change)
    {
        if (change is CursorChangedEventArgs) UpdatePointers();
    }

    private void UpdatePointers()
    {
        var cells = _heroQuests.QuestList.SelectMany(quest => Here(quest.State.strategicMapCursors)).ToHashSet();
        foreach (var gone in _pointers.Keys.Except(cells).ToArray())
        {
            _pointers[gone].Watch.Dispose();
            _pointers.Remove(gone);
        }
        foreach (var cell in cells.Where(cell => !_pointers.ContainsKey(cell))) _pointers.Add(cell, new(_map, cell));
        Followed = _heroQuests.HasQuest(_heroQuests.ActiveQuestId) && _heroQuests.GetQuest(_heroQuests.ActiveQuestId).State is var state
            ? Here(state.miniMapCursors).Concat(Here(state.strategicMapCursors)).Select(cell => (GridPosition?)cell).FirstOrDefault()
            : null;
        _map.Board.Change();
    }

    private IEnumerable<GridPosition> Here(IReadOnlyDictionary<string, QuestState.Cursor> cursors) =>
        cursors.Values.Where(cursor => cursor.locationId == _map.Location.Id).Select(cursor => new GridPosition(cursor.x, cursor.y));

    private void Draw(BoardBatch batch, float time)
    {
        var atlas = _map.Board.Atlas;
        foreach (var pointer in _pointers.Values)
        {
            if (pointer.IsHidden) continue;
            batch.Lay(atlas.Glow(), pointer.Place, 2.4f, Tone.Light(0xFFC860, .6f));
            batch.Stand(atlas.Pin(), pointer.Place with { Y = PinHeight }, PinSize, Color.White, nearer: 2);
        }
        if (Arrow is var (at, turn)) batch.Lay(atlas.Arrow(), at, ArrowSize, Color.White, turn);
    }

    private sealed class Pointer
    {
        public Pointer(Map map, GridPosition cell)
        {
            var scene = map.GetScenePosition(cell);
            Place = map.ToBoard(scene);
            Watch = map.Triggers.Add(() => scene, HideRadius, isNear =>
            {
                IsHidden = isNear;
                map.Board.Change();
            });
        }

        public Vector3 Place { get; }
        public IDisposable Watch { get; }
        public bool IsHidden { get; private set; }
    }
}
