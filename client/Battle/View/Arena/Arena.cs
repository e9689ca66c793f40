using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>The place of a battle. It stays in the dark until everything on it is painted.</summary>
public sealed class Arena(Board board, ArenaField field) : Component
{
    /// <summary>With the size at which each fills a cell as the others do.</summary>
    private static readonly (string Model, float Size)[] ObstacleModels =
        [("rocks1", .35f), ("rocks2", .35f), ("rocks3", .35f), ("stump", .8f), ("bush1", .7f)];

    private const int UnderQueue = 90;
    private static readonly Vector3 Beside = new(.55f, 0, 0);

    private SceneObject _view = null!;

    public Board Board => board;
    public CameraShaker Shaker { get; private set; } = null!;
    public BattleCamChanger Views { get; private set; } = null!;
    /// <summary>Counts, names and numbers over the field.</summary>
    public BoardSigns Signs { get; private set; } = null!;

    /// <summary>Of the field, on the board.</summary>
    public Vector3 Middle { get; } = field.Place(5, 4.1f);
    /// <summary>Beneath its sky.</summary>
    public Vector3 Back { get; } = field.Place(5, 1.4f);

    /// <summary>The leaders watch from the sides, in the units of the battle.</summary>
    public Vector3 LeftCaptain { get; } = MovementGrid.FromBoard(field.Place(0, 4.1f) - Beside);
    public Vector3 RightCaptain { get; } = MovementGrid.FromBoard(field.Place(10, 4.1f) + Beside);

    public void BuildObstacles(IEnumerable<Vector3> positions, Random chance)
    {
        foreach (var place in positions.Select(MovementGrid.ToBoard))
        {
            var (model, size) = ObstacleModels[chance.Next(ObstacleModels.Length)];
            board.Plant(board.Atlas.Model(model, board.Camera.Pitch), place, size * (1.2f + .5f * chance.NextSingle()));
        }
    }

    public void Show(bool isSeen) => _view.SetActive(isSeen);

    protected override void OnCreate()
    {
        Shaker = Object.Add(new CameraShaker(board.Camera));
        // From above no card hides the cells behind it.
        Views = Object.Add(new BattleCamChanger(board.Camera, field.See(4.25f, 22.4f, 74)));
        _view = Object.Add("view", active: false);
        _view.Add(new BoardView(board));
        Signs = _view.Add(new BoardSigns(board) { Ceiling = UnderQueue });
    }

    /// <summary>The view does it too, but only when it was ever shown.</summary>
    protected override void OnDestroy() => board.Dispose();
}
