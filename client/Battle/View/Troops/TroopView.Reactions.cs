/*
 * Routines for idling, luck, a blow and death. ShowNumber starts Hit or Die by the health left,
 * and Attack waits for Luck before it strikes. Die clears IsStanding first, and the other routines
 * look at that to end or to hold back.
 */
using System.Collections;
using Engine.Loop;

namespace Quillmere.Battle;

/// <summary>What a troop does without an order.</summary>
public partial class TroopView
{
    private const float LuckTime = 1.3f, FadeTime = 1, StoneTime = 1.1f;
    /// <summary>Seldom: with ten troops on the field somebody stirs every few seconds, and has all of it shown anew.</summary>
    private const float LeastRest = 60, MostRest = 180;
    private const uint StoneColour = 0xE8ECF0;

    private IEnumerator Idle()
    {
        while (true)
        {
            yield return new Wait(float.Lerp(LeastRest, MostRest, Random.Shared.NextSingle()));
            if (!IsStanding) yield break;
            if (!IsBusy) Play(Look.Idle);
        }
    }

    private IEnumerator Luck()
    {
        var sign = Arena.Signs.Over(Piece, TroopSigns.Luck());
        try { yield return new Wait(LuckTime); }
        finally { Arena.Signs.Remove(sign); }
    }

    private IEnumerator Hit()
    {
        // Held until the routine ends, so that IsBusy keeps Idle from playing over the reeling.
        using var busy = Busy();
        Play(Look.Hurt);
        yield return new Wait(GetManagedAnimationTime(Look.Hit));
    }

    private IEnumerator Die()
    {
        IsStanding = false;
        // A walk under way compares this number and stops stepping.
        Walk++;
        _landing?.Stop();
        Run(Soar(0));
        // Must come before the dying deed is played, or it would end that too.
        _actor.Stop();
        if (Look.Dead != null) Play(Look.Dead);
        if (Look.Dead?.Clip == null) Piece.IsDown = true;
        if (Stone != null) Run(Material.Fade(new(StoneColour, Stone), 1, StoneTime));
        // Wait and fade together last twice the look's time: 3 s in all means 2 s here and 1 s of
        // fading.
        yield return new Wait(GetManagedAnimationTime(2 * Look.Death) - FadeTime);
        for (var (began, age) = (Now, 0f); age < 1; age = (float)(Now - began) / FadeTime)
        {
            Material.Opacity = 1 - age;
            yield return null;
        }
        SetDead();
    }
}
