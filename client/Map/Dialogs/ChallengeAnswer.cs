using Engine.Scenes;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>Another hero attacks: the player accepts or declines while there is time.</summary>
public sealed class ChallengeAnswer : Component
{
    private PopupBox _box = null!;
    private Controller _controller = null!;

    private void Initialize(Screen screen)
    {
        _controller = Object.Get<Controller>()!;
        _box = new(screen, "challenge") { AcceptText = I18N.Instance.GetString("duel.accept"), CancelText = I18N.Instance.GetString("duel.cancel") };
        _box.Accepted += _controller.AcceptChallenge;
        _box.Declined += _controller.DeclineAchallenge;
        _controller.OfferChanged += Refresh;
    }

    protected override void OnDestroy() => _box.Remove();

    private void Refresh()
    {
        if (_controller.Offer is not { } offer)
        {
            _box.Hide();
            return;
        }
        _box.Message = Markup.Escape(offer.AggressorName);
        _box.Show();
    }
}
