/*
 * Keeps one colour for each cell and hands the grid the complete lists of cells by colour, at the
 * start and after each change. The wheel is polled every frame, and a turn counts only while the
 * pointer is over a cell.
 */
using Engine.Scenes;
using UI;

namespace Quillmere.Battle;

/// <summary>Shows how the colours of cells look side by side: the wheel gives the cell under the pointer the next one.</summary>
public sealed class TestGridController(MovementGrid grid, int cells) : Component
{
    private enum Colour { Green, Red, Blue, Yellow, Gray }

    private readonly Colour[] _colours = [.. Enumerable.Repeat(Colour.Yellow, cells)];
    private ITouches _touches = null!;

    private void Initialize(ITouches touches) => _touches = touches;

    protected override void OnStart() => Paint();

    protected override void OnFrame(float delta)
    {
        var (notches, at) = _touches.Wheel;
        if (notches == 0 || grid.CellAt(at) is not { } cell) return;
        // Goes one colour on per frame, whatever the number or direction of the notches. Gray must
        // stay the last member, since it is where the cycle returns to Green.
        _colours[cell] = _colours[cell] == Colour.Gray ? Colour.Green : _colours[cell] + 1;
        Paint();
    }

    private void Paint() => grid.Light(new()
    {
        Green = All(Colour.Green), Red = All(Colour.Red), Blue = All(Colour.Blue), Yellow = All(Colour.Yellow), Gray = All(Colour.Gray),
    });

    private int[] All(Colour colour) => [.. Enumerable.Range(0, cells).Where(cell => _colours[cell] == colour)];
}
