using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>An arrow over what the player is to touch: a troop on the field or the spellbook.</summary>
public sealed class ArrowController(BattleView view, BattlerUI screen) : View(ScreenLayer.Scene)
{
    private const int Size = 54, Swing = 9;
    /// <summary>It hops twice and rests, or the whole window would be painted for it as long as the player thinks.</summary>
    private const float Hops = MathF.PI / 2, Pause = 5;
    /// <summary>From the middle of a cell to above the head of who stands there, in cells.</summary>
    private const float Offset = 1.6f;

    private readonly Drawn _arrow = new(null, Size, Size);
    private BattleModel model = null!;
    /// <summary>In pixels of the window: the field and the buttons move when it has another size.</summary>
    private Func<Vector2>? _target;
    private double _shown;

    private void Initialize(BattleModel battleModel) => model = battleModel;

    protected override Widget Build() => new Ghost(_arrow).At(Spot.TopLeft).Named("tutor.arrow").Hidden();

    /// <summary>Seen only while there is something to point at.</summary>
    protected override void OnEnable() { }

    public void SetActive(bool isActive) => Widget.Visible = isActive && _target != null;

    public void SetSpellBookHint()
    {
        var button = screen.SpellbookButton;
        Point(Tone.Good, () => button.ToGlobal(new Point(button.Bounds.Width / 2, 0)).ToVector2());
    }

    /// <summary>The nearest enemy.</summary>
    public void SetEnemyHint(TroopState troop)
    {
        if (model.FindClosest(troop.CellIndex, model.GetOpponentCells(model.PlayerId)) is { } enemy) PointAtCell(Tone.Bad, enemy.cellIndex);
    }

    public void SetAllyHint(TroopState troop) => PointAtCell(Tone.Good, troop.CellIndex);

    protected override void OnFrame(float delta)
    {
        if (!Widget.Visible || _target == null) return;
        var loop = Object.Scene.Host.Loop;
        var (at, age) = (_target() / Screen.Scale, (float)((loop.Now - _shown) % (Hops + Pause)));
        var place = ((int)at.X - Size / 2, (int)(at.Y - Size - (age < Hops ? Swing * MathF.Abs(MathF.Sin(age * 4)) : 0)));
        if (place == (Widget.Left, Widget.Top)) return;
        (Widget.Left, Widget.Top) = place;
        loop.Redraw.Request();
    }

    private void PointAtCell(uint colour, int cell)
    {
        if (view.Arena?.Board is not { } board) return;
        var place = MovementGrid.ToBoard(view.CellToPosition(cell));
        Point(colour, () => board.Camera.ToScreen(place + board.Camera.Up * Offset));
    }

    private void Point(uint colour, Func<Vector2> target)
    {
        (_target, _arrow.Picture) = (target, Skin.Icon("plain-arrow", Size, colour));
        _shown = Object.Scene.Host.Loop.Now;
        SetActive(true);
    }
}
