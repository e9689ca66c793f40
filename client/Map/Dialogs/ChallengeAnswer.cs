using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMAudio;

namespace StrategicalMap;

/// <summary>
/// Another hero attacks: the player accepts or declines while there is time, whatever he looks at. It may come before the land is
/// there, and while he reads how the last battle has ended.
/// </summary>
public sealed class ChallengeAnswer() : View(ScreenLayer.Popups)
{
    private const float Tick = .2f;

    private ChallengeLayout _layout = null!;
    private Attacks _attacks = null!;
    private LocationHeroes _heroes = null!;
    private ChallengeOffer? _shown;

    protected override Widget Build() => _layout.Root;

    protected override void OnEnable() => Refresh();

    /// <summary>Nobody is left to answer; in silence it would hold the hero where it stands.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        _attacks.Leave();
    }

    private void Initialize(Attacks attacks, LocationHeroes heroes, PictureTable pictures)
    {
        (_attacks, _heroes, _layout) = (attacks, heroes, new(pictures));
        _layout.Accept.Click += attacks.AcceptChallenge;
        _layout.Decline.Click += attacks.DeclineAchallenge;
        attacks.OfferChanged += Refresh;
        // In a land that the hero has just come to the question may be quicker than the names.
        heroes.Changed += () => { if (_shown != null) ShowAggressor(_shown); };
    }

    private void Refresh()
    {
        var offer = _attacks.Offer;
        if (offer == _shown && offer != null) return;
        _shown = offer;
        Widget.Visible = offer != null;
        Listen(offer == null ? null : Hear, Layer);
        if (offer == null) return;
        Widget.BringToFront();
        ShowAggressor(offer);
        Sounds.Play(Sounds.Sword);
        Run(CountDown(offer));
    }

    private void ShowAggressor(ChallengeOffer offer) => _layout.Show(_heroes.Find(offer.AggressorId));

    private IEnumerator CountDown(ChallengeOffer offer)
    {
        for (; _shown == offer; )
        {
            _layout.ShowTime((float)(offer.Deadline - Object.Scene.Host.Loop.RealNow));
            yield return new Wait(Tick);
        }
    }

    /// <summary>Enter would accept for somebody who was about to do something else when the attack came.</summary>
    private bool Hear(Keys key)
    {
        if (key == Keys.Escape) _layout.Decline.PressByKey();
        return key is Keys.Escape or Keys.Enter;
    }
}
