using Engine.Boards;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>Where a house stands on the square and what its plate says.</summary>
/// <param name="Name">The key of a text.</param>
/// <param name="Id">By which its plate is found.</param>
internal sealed record CityPlot(string Model, Vector3 Place, float Size, string Name, string Icon, string Id);

/// <summary>A house on the square with a plate over its door. It is lit while the pointer is on one of them.</summary>
internal sealed class CityHouse
{
    private static readonly Color Evening = new(206, 172, 190);

    private readonly Piece _piece;
    private readonly Board _board;

    /// <param name="open">Null: nobody has moved in yet, and the house has no plate.</param>
    public CityHouse(Board board, BoardSigns signs, CityPlot plot, Action? open)
    {
        (_board, Open) = (board, open);
        _piece = board.Plant(board.Atlas.Model(plot.Model, CitySquare.Pitch), plot.Place, plot.Size);
        _piece.Tint = Evening;
        if (open != null) signs.Under(_piece, Plate = Button(Say(plot.Name), open, icon: plot.Icon, size: 18).Named(plot.Id), 0);
    }

    public Action? Open { get; }
    public GameButton? Plate { get; }

    public bool IsLit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _piece.Tint = value ? Color.White : Evening;
        }
    }

    /// <summary>The picture is wider than its walls.</summary>
    public bool Covers(Vector2 pixel)
    {
        var area = _board.AreaOf(_piece);
        area.Inflate(-area.Width / 7, -area.Height / 9);
        return area.Contains(pixel);
    }

    /// <summary>Light falls from the door of a house where somebody is.</summary>
    public void Draw(BoardBatch batch, Sprite glow)
    {
        if (Open == null) return;
        batch.Lay(glow, _piece.Place + new Vector3(0, 0, .7f), 1.7f * _piece.Size, Tone.Light(0xFFA850, .34f));
        batch.Stand(glow, _piece.Place + new Vector3(0, .1f, .1f), .75f * _piece.Size, Tone.Light(0xFFB860, .4f), nearer: .2f);
        if (IsLit) batch.Lay(glow, _piece.Place + new Vector3(0, 0, .8f), 3.4f * _piece.Size, Tone.Light(0xFFC060, .6f));
    }
}
