using Engine.Scenes;
using Microsoft.Xna.Framework;
using UI;

namespace Quillmere.Battle;

/// <summary>
/// Follows the finger over the field. A touch belongs to where it began: one that began on a widget gives no order, and
/// one that ends on a widget is taken back.
/// </summary>
/// <param name="cellAt">The cell under a pixel of the window; null beside the field.</param>
public sealed class CellSelector(Func<Vector2, int?> cellAt) : Component
{
    private ITouches _touches = null!;
    private GridController gridController = null!;
    private bool handleTouch;
    /// <summary>Told last; beside the field it is known to be none.</summary>
    private (int? Cell, bool IsKnown) hoveredCell;
    private Vector2? _pointer;

    private void Initialize(ITouches touches, GridController grid) => (_touches, gridController) = (touches, grid);

    protected override void OnFrame(float delta)
    {
        if (_touches.Fingers is not [var finger, ..])
        {
            Point(_touches.Pointer);
            return;
        }
        var isOverInterface = _touches.IsOverInterface(finger.Position);
        if (finger.Phase == TouchPhase.Began) handleTouch = !isOverInterface;
        if (!handleTouch) return;
        var isOver = finger.Phase is TouchPhase.Ended or TouchPhase.Canceled;
        if (!isOver && !isOverInterface) Hover(cellAt(finger.Position));
        if (!isOver) return;
        (handleTouch, hoveredCell) = (false, default);
        if (finger.Phase == TouchPhase.Ended && !isOverInterface) gridController.SelectCell(cellAt(finger.Position));
        else gridController.ReleaseCell();
    }

    /// <summary>Shows what a touch there would mean.</summary>
    private void Point(Vector2? place)
    {
        if (_pointer == place) return;
        _pointer = place;
        int? cell = place is { } at && !_touches.IsOverInterface(at) ? cellAt(at) : null;
        if (hoveredCell.Cell == cell) return;
        hoveredCell = (cell, cell != null);
        if (cell != null) gridController.HighlightCell(cell);
        else gridController.ReleaseCell();
    }

    private void Hover(int? cell)
    {
        if (hoveredCell == (cell, true)) return;
        hoveredCell = (cell, true);
        gridController.HighlightCell(cell);
    }
}
