/*
 * Keeps the place and heading of one flying picture and draws it when the board is drawn. Its
 * owner calls MoveTo each frame and hooks Draw to the board's Drawing event.
 */
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>The picture of what flies, on the board: it points ahead, or turns.</summary>
internal sealed class Missile(Board board, MissileLook look, Vector3 place, Vector3 way)
{
    private const float Thickness = .32f;

    private readonly Sprite? _picture = look.Picture == null ? null : board.Atlas.Mote(look.Picture);
    private Vector3 _ahead = Vector3.Normalize(way);

    public Vector3 Place { get; private set; } = place;

    public void MoveTo(Vector3 place)
    {
        // An unmoved missile keeps its old heading, since normalizing a zero vector gives NaN.
        if (place != Place) _ahead = Vector3.Normalize(place - Place);
        Place = place;
    }

    public void Draw(BoardBatch batch, float time)
    {
        if (_picture == null) return;
        var tint = Tone.Xna(look.Tone);
        // A turning picture stands centred on Place; any other trails back from it, so Place is
        // its tip.
        if (look.Turn != 0) batch.Stand(_picture, Place, look.Size, tint, nearer: .5f, tilt: time * look.Turn);
        else batch.Span(_picture, Place - _ahead * look.Size, Place, look.Size * Thickness, tint, nearer: .5f);
    }
}
