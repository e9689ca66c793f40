/*
 * Shows one craft with its progress ring, remaining time and a button, either to take it or to pay
 * for finishing early. Show sets the craft and fills in what stays the same; SetTimeLeft fills in
 * what changes, once from Show and then at each tick of the dialog.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>Something in the making: how long it still takes, and what it costs not to wait.</summary>
internal sealed class CraftStateViewer : Pile
{
    private const int Size = 170, Card = 104;

    private readonly CraftingDialog _dialog;
    private readonly ItemRenderer _renderer;
    private readonly ItemCard _image = new(Card);
    private readonly CircleDeltaBar _progress;
    private readonly RichLabel _nameAndLevelText, _timerText, _actionText;
    private readonly GameButton _takeButton, _purchaseButton;
    /// <summary>
    /// Null while nothing is shown. The buttons read it when pressed, so they act on the craft
    /// shown last.
    /// </summary>
    private CraftingState? _craft;

    public CraftStateViewer(CraftingDialog dialog, ItemRenderer renderer, int width)
    {
        (_dialog, _renderer) = (dialog, renderer);
        this.On(Skin.Parchment, 26, 20).Wide(width);
        Widgets.Add(Row(26, _progress = new CircleDeltaBar(Size) { Middle = _image }, Column(8,
            Text("", TextStyle.InkTitle).As(out _nameAndLevelText),
            Text("", TextStyle.InkTitle with { Size = 34, Colour = Tone.ParchmentInk }).As(out _timerText),
            Paragraph("", 420, TextStyle.Ink).As(out _actionText),
            Layers(
                Button(Say("crafting.screen.take"), () => dialog.TakeCraftResult(_craft!), ButtonStyle.Agree).Single().Named("craft.take").As(out _takeButton),
                Button("", () => dialog.PurchaseResult(_craft!)).Single().Named("craft.hurry").As(out _purchaseButton)))).At(Spot.Left));
        dialog.Ticked += SetTimeLeft;
    }

    /// <summary>
    /// The field is set before SetTimeLeft runs, since that reads it. Null hides the viewer and
    /// leaves the old texts in place.
    /// </summary>
    public void Show(CraftingState? craft)
    {
        Visible = craft != null;
        _craft = craft;
        if (craft == null) return;
        _renderer.SetThing(_image, craft.TagId, craft.Level);
        _nameAndLevelText.Text = Say("crafting.result.template").Fill(Markup.Escape(Equipment.GetTagName(craft.TagId)), craft.Level);
        SetTimeLeft();
    }

    private void SetTimeLeft()
    {
        // Ticks go on while no craft is shown, and end here.
        if (_craft is not { IsReady: var isReady, TimeLeft: var left }) return;
        // The recipe's time is in thousandths, so 90000 becomes 90 seconds. Without a recipe the
        // craft's own Duration serves.
        var whole = _dialog.RecipeOf(_craft)?.CraftTime / 1000.0 ?? _craft.Duration;
        _progress.Init(isReady ? 1 : CraftingState.GetProgress(left, whole), 0);
        // Rounded up, so 0.4 seconds left counts as 1 and not as 0.
        _timerText.Text = isReady ? Say("crafting.ready-timer") : TimeUtils.PrettyPrintSeconds(Math.Ceiling(left));
        _actionText.Text = isReady
            ? Say("crafting.ready").Fill(I18N.Instance.GetServerOrClientString($"teleport.name.{_craft.StorageId}")) : Say("crafting.screen.take.forcy");
        (_takeButton.Visible, _purchaseButton.Visible) = (isReady, !isReady);
        // Worked out anew at each tick, so the price keeps up with the time left.
        _purchaseButton.Label!.Text = $"<sprite=8> {_craft.GetFastFinishPrice()}";
    }
}
