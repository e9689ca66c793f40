using System.Collections;
using Engine.Loop;
using Engine.Painting;

namespace Quillmere.Battle;

/// <summary>Whoever flies takes off before and lands after it.</summary>
public partial class TroopView
{
    private const float FlightHeight = 1.05f, SoarTime = .4f, HoverTime = 1;

    private Routine? _landing;

    private IEnumerator BeforeRun(bool shouldFly)
    {
        // Who hovers still from the last flight flies on, or comes down first.
        _landing?.Stop();
        if (shouldFly && Piece.Height == 0 && Look.Leave != null) Play(Look.Leave);
        yield return Soar(shouldFly ? FlightHeight : 0);
    }

    private IEnumerator AfterRun(bool shouldFly)
    {
        if (!shouldFly) yield break;
        if (Look.Hovers) _landing = Run(LandAfterDelay());
        else yield return Land();
    }

    /// <summary>The next deeds may come meanwhile, and are done from the air.</summary>
    private IEnumerator LandAfterDelay()
    {
        yield return new Wait(HoverTime);
        while (IsBusy || _actor.IsPlaying) yield return null;
        yield return Land();
    }

    private IEnumerator Land()
    {
        yield return Soar(0);
        if (IsStanding && Look.Arrive != null) Play(Look.Arrive);
    }

    private IEnumerator Soar(float height)
    {
        var (from, seconds) = (Piece.Height, GetManagedAnimationTime(SoarTime));
        if (from == height) yield break;
        for (var began = Now; Now - began < seconds;)
        {
            SetHeight(float.Lerp(from, height, Noise.Smooth(0, seconds, (float)(Now - began))));
            yield return null;
        }
        SetHeight(height);
    }

    private void SetHeight(float height)
    {
        Piece.Height = height;
        Arena.Board.Change();
    }
}
