using System.Collections;
using Engine.Loop;
using Engine.Widgets;

/// <summary>Shows the count of a badge on a mark, which hops from time to time while the news are fresh.</summary>
public sealed class BadgeView : IDisposable
{
    private const float HopTime = .45f, HopHeight = 6;
    private const int Hops = 10;
    /// <summary>In seconds, so that it draws attention for half a minute.</summary>
    private const float BetweenHops = 2.55f;

    private readonly Badge _badge;
    private readonly CountBadge _mark;
    private readonly Routines _routines;
    private Routine? _animation;

    public BadgeView(Badge badge, CountBadge mark, Routines routines)
    {
        (_badge, _mark, _routines) = (badge, mark, routines);
        badge.OnValueUpdated += Render;
        badge.OnStateUpdated += Recolour;
        badge.OnPulse += Animate;
        badge.OnCalm += Calm;
        Render(default);
        Recolour();
    }

    public void Dispose()
    {
        _badge.OnValueUpdated -= Render;
        _badge.OnStateUpdated -= Recolour;
        _badge.OnPulse -= Animate;
        _badge.OnCalm -= Calm;
        _animation?.Stop();
    }

    private void Render(BadgeChangeInfo _) => _mark.Count = _badge.GetTotalCount(true);
    private void Recolour() => _mark.IsWarning = !_badge.IsGoodState;

    private void Calm()
    {
        _animation?.Stop();
        _mark.Top = 0;
    }

    private void Animate()
    {
        _animation?.Stop();
        _animation = _routines.Run(Hop());
    }

    private IEnumerator Hop()
    {
        // What came during a battle or behind another tab is new only when the player gets there.
        while (_badge.GetTotalCount(true) > 0 && !_mark.IsSeen())
        {
            if (_mark.Desktop == null) yield break; // it went with its window
            yield return new Wait(.5f);
        }
        for (var hops = 0; hops < Hops && _badge.GetTotalCount(true) > 0; hops++)
        {
            for (var start = _routines.Now; (float)(_routines.Now - start) / HopTime is < 1 and var k;)
            {
                _mark.Top = -(int)MathF.Round(HopHeight * MathF.Abs(MathF.Sin(k * 2 * MathF.PI)) * (1 - k / 2));
                yield return null;
            }
            _mark.Top = 0;
            yield return new Wait(BetweenHops);
        }
    }
}
