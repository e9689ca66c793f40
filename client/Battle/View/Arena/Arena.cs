using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>The place of a battle. It stays in the dark until everything on it is painted.</summary>
public sealed class Arena(Board board) : Component
{
    private static readonly string[] ObstacleModels = ["rocks1", "rocks2", "rocks3", "stump", "bush1"];

    private SceneObject _view = null!;

    public Board Board => board;
    public CameraShaker Shaker { get; private set; } = null!;
    /// <summary>Counts, names and numbers over the field.</summary>
    public BoardSigns Signs { get; private set; } = null!;

    /// <summary>The leaders watch from the sides, in the units of the battle.</summary>
    public Vector3 LeftCaptain { get; } = MovementGrid.FromBoard(new(-.55f, 0, 4.1f));
    public Vector3 RightCaptain { get; } = MovementGrid.FromBoard(new(10.55f, 0, 4.1f));

    public void BuildObstacles(IEnumerable<Vector3> positions)
    {
        foreach (var place in positions.Select(MovementGrid.ToBoard))
        {
            float luck = Noise.Hash((int)(place.X * 7), (int)(place.Z * 5)), size = .42f + .14f * Noise.Hash((int)(place.Z * 9), (int)(place.X * 3));
            board.Plant(board.Atlas.Model(ObstacleModels[(int)(luck * (ObstacleModels.Length - .01f))], board.Camera.Pitch), place, size);
        }
    }

    public void Show(bool isSeen) => _view.SetActive(isSeen);

    protected override void OnCreate()
    {
        Shaker = Object.Add(new CameraShaker(board.Camera));
        _view = Object.Add("view", active: false);
        _view.Add(new BoardView(board));
        Signs = _view.Add(new BoardSigns(board));
    }

    /// <summary>The view does it too, but only when it was ever shown.</summary>
    protected override void OnDestroy() => board.Dispose();
}
