using System.Collections;
using Engine.Loop;

namespace Quillmere.Battle;

/// <summary>What a troop does without an order.</summary>
public partial class TroopView
{
    private const float LuckTime = 1.3f, FadeTime = 1, LeastRest = 20, MostRest = 60, Swing = .15f;

    private IEnumerator Idle()
    {
        while (true)
        {
            yield return new Wait(float.Lerp(LeastRest, MostRest, Random.Shared.NextSingle()));
            if (!IsStanding) yield break;
            if (!IsBusy) Play(Look.Idle);
        }
    }

    /// <summary>It begins with a swing through the air, before the blow.</summary>
    private IEnumerator Sound(string sound, Clip clip)
    {
        yield return new Wait(Math.Max(0, GetManagedAnimationTime(clip.Touch * clip.Seconds) - Swing));
        PlaySound(sound);
    }

    private IEnumerator Luck()
    {
        var sign = Arena.Signs.Over(Piece, TroopSigns.Luck());
        try { yield return new Wait(LuckTime); }
        finally { Arena.Signs.Remove(sign); }
    }

    private IEnumerator Hit()
    {
        using var busy = Busy();
        HitFX();
        Play(Look.Hurt);
        yield return new Wait(GetManagedAnimationTime(Look.Hit));
    }

    private IEnumerator Die()
    {
        IsStanding = false;
        _walk++;
        _clips.Stop();
        Piece.IsDown = true;
        DeathFX();
        yield return new Wait(GetManagedAnimationTime(2 * Look.Death) - FadeTime);
        for (var (began, age) = (Now, 0f); age < 1; age = (float)(Now - began) / FadeTime)
        {
            Material.Opacity = 1 - age;
            yield return null;
        }
        SetDead();
    }
}
