using System.Collections;
using System.Text.RegularExpressions;
using Engine;
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QM.SceneManagement;

namespace StrategicalMap;

/// <summary>
/// The geometry of the map: it brings the land of a location, knows where its cells lie, and turns a tap into a cell. Places
/// of the scene have x to the right, z away from the viewer and one unit for a cell; the board's z runs the other way.
/// </summary>
public sealed partial class Map : Component
{
    private const float sideLength = 1, GroundHeight = .1f;

    private ILocationSceneManager _locationSceneManager = null!;
    private MapLocationHelper? _land;

    public event Action<GridPosition>? Clicked;
    /// <summary>The land is there and everything stands on it.</summary>
    public event Action? MapLoaded;

    public Board Board => _land?.Board ?? throw new InvalidOperationException("The map has no land yet.");
    /// <summary>The one that the map shows.</summary>
    public LocationTemplate Location { get; private set; } = null!;
    public bool IsLoaded { get; private set; }
    /// <summary>The land is on its way; if it does not come its loader tells.</summary>
    public bool IsLoading { get; private set; }
    public Triggers Triggers { get; } = new();

    [GeneratedRegex(@"\A[A-Za-z0-9_-]+\z")]
    private static partial Regex SafeName();

    public Vector3 GetScenePosition(GridPosition cell) => GetScenePosition(cell.x, cell.y);
    public Vector3 GetScenePosition(int x, int y) => new((x + .5f) * sideLength, GroundHeight, (Location.height - 1 - y + .5f) * sideLength);

    /// <summary>May lie outside of the location.</summary>
    public GridPosition GetCell(Vector3 place) => new((int)MathF.Floor(place.X / sideLength), Location.height - 1 - (int)MathF.Floor(place.Z / sideLength));

    public Vector3 ToBoard(Vector3 scene) => new(scene.X, 0, Location.height * sideLength - scene.Z);
    public Vector3 GetBoardPosition(int cell) => ToBoard(GetScenePosition(Location.PositionFromIndex(cell)));
    public Vector3 ToScene(Vector3 board) => new(board.X, GroundHeight, Location.height * sideLength - board.Z);

    /// <summary>
    /// Tells when the own hero comes near something that stands still, and when it goes away again. Dispose the answer when
    /// the thing is gone.
    /// </summary>
    public IDisposable Watch(Piece piece, float radius, Action<bool> changed)
    {
        var place = ToScene(piece.Place);
        return Triggers.Add(() => place, radius, changed);
    }

    /// <summary>A routine that ends when the land is there and everything stands that belongs to it.</summary>
    public IEnumerator LoadMap(LocationTemplate location)
    {
        (Location, IsLoading) = (location, true);
        if (SafeName().IsMatch(location.SceneId))
        {
            _locationSceneManager.LoadLocation(location.SceneId);
            while (!_locationSceneManager.IsLocationLoaded) yield return null;
            _land = Object.Scene.Host.Active?.Root.FindDown<MapLocationHelper>().FirstOrDefault();
        }
        else Log.Warning("The server named a land that cannot be a name.");
        if (_land == null)
        {
            _land = Object.Add("land").Add(new MapLocationHelper(LocationLand.Guess(location)));
            for (var painting = Board.Atlas.Painted; !painting.IsCompleted;) yield return null;
        }
        (IsLoaded, IsLoading) = (true, false);
        MapLoaded?.Invoke();
    }

    /// <summary>A routine that ends when the land around a place can be looked at.</summary>
    public IEnumerator Reveal(Vector3 place)
    {
        Board.Camera.Target = ToBoard(place);
        for (var painting = Board.Paint(); !painting.IsCompleted;) yield return null;
        _land!.Show(true);
    }

    /// <summary>The first of these people who has the own hero before him begins to talk.</summary>
    public void TriggerNpc(IReadOnlyCollection<string> ids) =>
        Object.FindDown<NPCBehaviour>().FirstOrDefault(npc => npc.isAroundPlayer && ids.Contains(npc.id))?.SendTalkRequest();

    /// <summary>Also a name means whom it names: who walks about is easily missed.</summary>
    public void OnClick(Vector2 pixel)
    {
        if (!IsLoaded) return;
        var named = Object.Get<MapSigns>()?.Signs.NamedAt(pixel, CanBeTouched);
        if ((named ?? Board.FigureAt(pixel, CanBeTouched))?.Tag is ActiveBehaviour figure) figure.Collider.Click();
        // At the gate of a city a click on the city means to go in.
        else if (Board.PieceAt(pixel, piece => piece.Tag is GridPosition) is not { } place) Clicked?.Invoke(GetCell(ToScene(Board.Camera.ToGround(pixel))));
        else if (Object.Get<MapSigns>()?.Signs.ButtonOver(place) is { } button) button.Press();
        else Clicked?.Invoke((GridPosition)place.Tag!);
    }

    protected override void OnDestroy() => _land?.Show(false);

    private static bool CanBeTouched(Piece piece) => piece.Tag is ActiveBehaviour { Collider.Enabled: true };

    private void Initialize(ILocationSceneManager locationSceneManager) => _locationSceneManager = locationSceneManager;
}
