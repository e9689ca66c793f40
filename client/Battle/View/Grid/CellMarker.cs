using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A lit cell that somebody moves about the field.</summary>
/// <param name="glow">How strong the light is that beats around it.</param>
public sealed class CellMarker(uint colour, float glow)
{
    private Vector3? _place;

    internal Action Changed { private get; set; } = () => { };

    public bool IsShown => _place != null;

    /// <param name="position">In the units of the battle.</param>
    public void Show(Vector3 position) => Set(MovementGrid.ToBoard(position));
    public void Hide() => Set(null);

    internal void Draw(Atlas atlas, BoardBatch batch, float time)
    {
        if (_place is not { } at) return;
        if (glow > 0)
        {
            var beat = .5f + .5f * MathF.Sin(time * 3);
            batch.Lay(atlas.Glow(), at, 2.3f + beat * .2f, Tone.Light(colour, glow * (.9f + .3f * beat)));
        }
        batch.Lay(atlas.Cell(colour), at, Hex.Size, Color.White);
    }

    private void Set(Vector3? place)
    {
        if (_place == place) return;
        _place = place;
        Changed();
    }
}
