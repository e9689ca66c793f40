/*
 * Runs a small test arena in which camera and grid tools are tried in turn. Prepare makes and
 * paints the board, which Build then needs to lay the grid, stand one troop on it and put up the
 * hint and the button for the next tool. Each tool is a function that fills a fresh scene object
 * with its components and returns the hint to show. Switching destroys that object, sets the
 * camera back and calls the next function, so whatever belongs to a tool must hang on its object.
 */
using Autofac;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using QMCamera;
using UI;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Battle;

/// <summary>
/// For those who work on the field and on cameras: an arena with one troop and no battle. Its tools all want the wheel, so
/// one is tried at a time.
/// </summary>
public sealed class ProvingScene : Scene
{
    public const string Id = "Proving";
    /// <summary>
    /// An index into the cells of the field, so it must stay below Cells; the close views of the
    /// camera toggle are aimed at the same cell.
    /// </summary>
    private const int TroopCell = 44;

    private readonly ArenaField _field = new();
    private readonly MovementGrid _grid = new();
    private Board _board = null!;

    private int Cells => _field.Columns * _field.Rows;

    protected override Task Prepare(CancellationToken cancelled)
    {
        _board = ArenaLand.Make(null, _field, 0);
        return _board.Paint(cancelled);
    }

    protected override void Build(SceneObject root)
    {
        root.Add("arena").Add(new BoardView(_board));
        _grid.Lay(_board, _field.Columns, _field.Rows, Enumerable.Range(0, Cells));
        var card = _board.Atlas.Card(Scope.Resolve<PictureTable>()["units/paladin"], Tone.Own);
        _board.Stand(card, MovementGrid.ToBoard(_grid.CellToPosition(TroopCell)), BattleView.CardSize);

        // The usual viewpoint is taken before any tool can touch the camera, as Next returns to
        // it.
        var (hud, hint, usual) = (root.Add("hud"), Text("", TextStyle.Small), _board.Camera.Viewpoint);
        Func<SceneObject, string>[] tools = [tool => AddField(tool, hud), AddPath, AddPinch];
        var (tried, shown) = (root.Add("tool"), 0);
        hint.Text = tools[shown](tried);
        hud.Add(new View(ScreenLayer.Hud, new Ghost(hint).On(Skin.Veil, 10, 6).At(Spot.TopLeft, 14, 14)));
        hud.Add(new View(ScreenLayer.Hud, Layers(RoundButton("next-button", 40, Next).Named("next")).At(Spot.TopRight, right: 14, top: 14)));

        void Next()
        {
            // The camera must be back in its usual place before the next tool is added, because
            // CameraToggleInBattle remembers the viewpoint it finds on construction as its home.
            tried.Destroy();
            (_board.Camera.Viewpoint, _board.Camera.Zoom) = (usual, 1);
            // The index wraps: with three tools, 2 becomes (2 + 1) % 3 = 0. The new object is
            // stored in tried as it is passed on, so the next click destroys the right one.
            hint.Text = tools[shown = (shown + 1) % tools.Length](tried = root.Add("tool"));
        }
    }

    private string AddField(SceneObject tool, SceneObject hud)
    {
        tool.Add(new TestGridController(_grid, Cells));
        var views = tool.Add(new CameraToggleInBattle(_board.Camera, _grid.CellToPosition(TroopCell), hud, _grid));
        // This button hangs on the tool and not on the hud, because the toggle switches the hud
        // off in the close views and the way back would vanish with it.
        tool.Add(new View(ScreenLayer.Hud, Layers(RoundButton("eagle-emblem", 40, views.Toggle).Named("view")).At(Spot.TopRight, right: 62, top: 14)));
        return Sample("The wheel colours a cell, the eagle changes the view", "Колесо красит клетку, орёл меняет вид");
    }

    private string AddPath(SceneObject tool)
    {
        tool.Add<TouchEventsGenerator>();
        tool.Add<ZoomHandler>();
        tool.Add(new CameraManipulator(_board.Camera, _field.See(4.47f, 22, 60), _field.See(4.47f, 7, 30)));
        return Sample("The wheel moves the camera along its path, a drag springs back", "Колесо ведёт камеру по её пути, сдвинутый вид возвращается");
    }

    private string AddPinch(SceneObject tool)
    {
        tool.Add(new ZoomHandler { MouseScrollStep = 5 });
        tool.Add(new PinchToZoom(_board.Camera));
        return Sample("The wheel zooms toward the pointer, for a moment", "Колесо ненадолго приближает место под указателем");
    }
}
