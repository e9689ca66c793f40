/*
 * Shows one chest of the dialog and passes clicks on it back. The constructor builds the widgets
 * once; Show then fills them for whichever chest the place holds and is called again at each
 * change, so it redoes costly or animated parts only when they differ. What may be taken, bought
 * or lit is decided by GachaHelper, and Take and AskToBuy get the copy of the chest that Show
 * stored last.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Player;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

/// <summary>A place for one chest, with its countdown. A ready one stands in a light, and is opened by a click on itself, too.</summary>
public sealed class GachaElement : Pile
{
    private const int SlotWidth = 168, SlotHeight = 330, ChestSize = 112, GlowHeight = 220;
    private const float GlowTime = .7f;
    private const uint Waiting = 0x5A4632, Ready = 0xB87820;

    private readonly GachaHelper _dialog;
    private readonly PictureTable _pictures = Engine.Project.Get<PictureTable>();
    private readonly Drawn _niche, _effectImage, _picture;
    private readonly RichLabel _timerText, _freeText;
    private readonly GameButton _chestButton, _takeButton, _buyButton;
    private UserGacha? _gacha;
    private bool _glows;
    private Routine? _effect;

    public GachaElement(GachaHelper dialog)
    {
        _dialog = dialog;
        this.Sized(SlotWidth, SlotHeight);
        Widgets.Add(new Drawn(Treasury.Niche(Waiting), SlotWidth, SlotHeight).As(out _niche));
        // Added before the chest, so that the light lies behind it; transparent to match _glows,
        // which starts as false.
        Widgets.Add(new Drawn(Glory.Rays, SlotWidth - 10, GlowHeight) { Tint = Color.Transparent }.At(Spot.Top, top: 5).As(out _effectImage));
        Widgets.Add(Layers(
            new Drawn(null, ChestSize, ChestSize).As(out _picture),
            new GameButton(_ => null).Sized(ChestSize, ChestSize).As(out _chestButton)).At(Spot.Top, top: 46));
        Widgets.Add(Text(Say("gacha.free"), TextStyle.Name).At(Spot.Top, top: 14).As(out _freeText));
        Widgets.Add(Paragraph("", SlotWidth - 16, TextStyle.Count).Centred().At(Spot.Bottom, bottom: 78).As(out _timerText));
        Widgets.Add(_takeButton = Button(Say("gacha.take"), Take, ButtonStyle.Primary).Single().At(Spot.Bottom, bottom: 20));
        Widgets.Add(_buyButton = Button("", () => dialog.AskToBuy(_gacha!.Value), ButtonStyle.Agree).Single().At(Spot.Bottom, bottom: 20));
        _chestButton.Click += Take;
    }

    /// <param name="shown">Null hides the place.</param>
    public void Show(UserGacha? shown)
    {
        Visible = shown != null;
        if (shown is not { } gacha) return;
        // Picture and ids depend on the chest's id alone, so the repeated calls during a countdown
        // skip them.
        if (_gacha?.id != gacha.id)
        {
            _picture.Picture = Skin.Figure(_pictures[$"chests/{gacha.id}"], ChestSize);
            (_chestButton.Id, _takeButton.Id, _buyButton.Id) = ($"chest.{gacha.id}", $"chest.take.{gacha.id}", $"chest.buy.{gacha.id}");
        }
        // Stored even when the id is the same, since waitTil may be new and GachaHelper compares
        // chests by all their values. It must follow the comparison above, which needs the old
        // one.
        _gacha = gacha;
        var isReady = GachaHelper.IsReady(gacha);
        // Rounded up, so 59.2 seconds left count as 60 and a waiting chest does not show zero.
        _timerText.Text = isReady ? Say("gacha.ready") : $"{Say("gacha.timeleft")}\n{TimeUtils.PrettyPrintSeconds(Math.Ceiling(GachaHelper.TimeLeft(gacha)))}";
        _freeText.Visible = isReady;
        _buyButton.Visible = GachaHelper.IsBuyable(gacha) && !isReady;
        // The two buttons share one spot. A waiting chest without a price shows the take button,
        // disabled by the next line.
        _takeButton.Visible = !_buyButton.Visible;
        _chestButton.Enabled = _takeButton.Enabled = _dialog.CanTake(gacha);
        // Lack of money does not disable it, because AskToBuy then offers the way to the bank.
        _buyButton.Enabled = !_dialog.Busy.IsBusy;
        _buyButton.Label!.Text = ResourceUtils.GetPriceFormat(gacha.chestCost.resId, gacha.chestCost.value);
        _buyButton.Label.Colour = _dialog.CanPay(gacha) ? null : Treasury.Lacking;
        _niche.Picture = Treasury.Niche(isReady ? Ready : Waiting);
        // Only a change starts a fade; otherwise each call of Show would begin it anew.
        if (_glows != _dialog.Glows(gacha)) Shine(!_glows);
    }

    private void Take() => _dialog.Take(_gacha!.Value);

    private void Shine(bool isForward)
    {
        _glows = isForward;
        // Two fades at once would both write the same Tint.
        _effect?.Stop();
        _effect = Engine.Project.Current.Loop.Routines.Run(Effect(isForward));
    }

    private IEnumerator Effect(bool isForward)
    {
        var loop = Engine.Project.Current.Loop;
        for (var passed = 0f; passed < GlowTime; passed += loop.Delta)
        {
            _effectImage.Tint = Color.White * (isForward ? passed / GlowTime : 1 - passed / GlowTime);
            yield return null;
        }
        // The loop ends without reaching the full value, so the end state is set here.
        _effectImage.Tint = isForward ? Color.White : Color.Transparent;
    }
}
