using System.Collections;
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Colours a troop's card: red for a moment when it is hurt, green when it is healed, pale when it goes.</summary>
public sealed class TroopMaterial(Piece piece)
{
    private const float Timing = 1.25f, Rise = .125f;
    private const uint HitColour = 0xFF5040, HealColour = 0x80FF70;

    private int _flash;
    private Color _colour = Color.White;

    /// <summary>1 is as it was painted, 0 is gone.</summary>
    public float Opacity
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    } = 1;

    public IEnumerator Hit() => TintTo(Tone.Xna(HitColour));
    public IEnumerator Heal() => TintTo(Tone.Xna(HealColour));

    /// <summary>The newest colour takes the place of an older one.</summary>
    private IEnumerator TintTo(Color colour)
    {
        var (flash, loop) = (++_flash, Project.Current.Loop);
        for (var began = loop.Now; flash == _flash && loop.Now - began < Timing;)
        {
            var age = (float)(loop.Now - began);
            Set(Color.Lerp(Color.White, colour, age < Rise ? age / Rise : 1 - (age - Rise) / (Timing - Rise)));
            yield return null;
        }
        if (flash == _flash) Set(Color.White);
    }

    private void Set(Color colour)
    {
        _colour = colour;
        Apply();
    }

    private void Apply() => piece.Tint = _colour * Opacity;
}
