using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMAudio;

namespace StrategicalMap;

/// <summary>Another hero attacks: the player accepts or declines while there is time.</summary>
public sealed class ChallengeAnswer() : View(ScreenLayer.Popups)
{
    private const float Tick = .2f;

    private readonly ChallengeLayout _layout = new();
    private Controller _controller = null!;
    private ChallengeOffer? _shown;

    protected override Widget Build() => _layout.Root;

    protected override void OnCreate()
    {
        base.OnCreate();
        _controller = Object.Get<Controller>()!;
        _layout.Accept.Click += _controller.AcceptChallenge;
        _layout.Decline.Click += _controller.DeclineAchallenge;
        _controller.OfferChanged += Refresh;
    }

    protected override void OnEnable() => Refresh();

    private void Refresh()
    {
        var offer = _controller.Offer;
        if (offer == _shown && offer != null) return;
        _shown = offer;
        Widget.Visible = offer != null;
        Listen(offer == null ? null : Hear, Layer);
        if (offer == null) return;
        Widget.BringToFront();
        _layout.Show(_controller.Aggressor);
        Sounds.Play(Sounds.Sword);
        Run(CountDown(offer));
    }

    private IEnumerator CountDown(ChallengeOffer offer)
    {
        for (; _shown == offer; )
        {
            _layout.ShowTime((float)(offer.Deadline - Object.Scene.Host.Loop.Now));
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
