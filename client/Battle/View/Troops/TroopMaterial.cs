using System.Collections;
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A colour, and perhaps a picture, that lies on a troop until it is taken off: ice, venom, stone.</summary>
public sealed class Mark(uint colour, Sprite? cover = null)
{
    public uint Colour => colour;
    public Sprite? Cover => cover;
    /// <summary>0 is not seen, 1 is all that is seen.</summary>
    public float Strength { get; set; }
}

/// <summary>
/// Colours a troop's card: red for a moment when it is hurt, green when it is healed, pale when it goes, and as its marks
/// want it. On one that is marked already a flash changes the colour, not its strength.
/// </summary>
public sealed class TroopMaterial(Piece piece)
{
    private const float Timing = 1.25f, Rise = .125f, Marked = .1f;
    private const uint HitColour = 0xFF5040, HealColour = 0x80FF70;

    private readonly List<Mark> _marks = [];
    private int _flash;
    private uint _flashColour;
    private float _flashStrength;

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

    public IEnumerator Hit() => TintTo(HitColour);
    public IEnumerator Heal() => TintTo(HealColour);

    /// <summary>Lays it on, or shows its new strength. The newest one is seen over the others.</summary>
    public void Set(Mark mark, float strength)
    {
        mark.Strength = Math.Clamp(strength, 0, 1);
        if (!_marks.Contains(mark)) _marks.Add(mark);
        Apply();
    }

    /// <summary>Brings it there and, at 0, takes it off.</summary>
    public IEnumerator Fade(Mark mark, float strength, float seconds)
    {
        var (from, loop) = (mark.Strength, Project.Current.Loop);
        for (var began = loop.Now; loop.Now - began < seconds;)
        {
            Set(mark, float.Lerp(from, strength, (float)(loop.Now - began) / seconds));
            yield return null;
        }
        Set(mark, strength);
        if (strength <= 0) Remove(mark);
    }

    public void Remove(Mark mark)
    {
        if (_marks.Remove(mark)) Apply();
    }

    /// <summary>The newest flash takes the place of an older one.</summary>
    private IEnumerator TintTo(uint colour)
    {
        var (flash, loop) = (++_flash, Project.Current.Loop);
        _flashColour = colour;
        for (var began = loop.Now; flash == _flash && loop.Now - began < Timing;)
        {
            var age = (float)(loop.Now - began);
            Flash(age < Rise ? age / Rise : 1 - (age - Rise) / (Timing - Rise));
            yield return null;
        }
        if (flash == _flash) Flash(0);
    }

    private void Flash(float strength)
    {
        _flashStrength = strength;
        Apply();
    }

    private void Apply()
    {
        var (colour, strength, cover) = (Color.White, 0f, (Mark?)null);
        foreach (var mark in _marks)
        {
            colour = Color.Lerp(colour, Tone.Xna(mark.Colour), mark.Strength);
            strength = Math.Max(strength, mark.Strength);
            if (mark.Cover != null) cover = mark;
        }
        var flashed = strength > Marked ? Color.Lerp(Color.White, Tone.Xna(_flashColour), strength) : Tone.Xna(_flashColour);
        piece.Tint = Color.Lerp(colour, flashed, _flashStrength) * Opacity;
        piece.Cover = (cover?.Cover, Color.White * ((cover?.Strength ?? 0) * Opacity));
    }
}
