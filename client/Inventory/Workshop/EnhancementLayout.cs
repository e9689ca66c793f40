/*
 * Builds the enhancement window once and afterwards only refills it. Make captures the labels,
 * buttons and price holders while laying them out, and its local Refresh writes the dialog's item
 * and offer into them whenever Changed is raised. The buttons call the dialog directly, and Forged
 * starts the anvil animation. StuffEnhancements lists the item's skills together with the
 * difference the offer would make.
 */
using Engine.Widgets;
using QMNet;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

internal static class EnhancementLayout
{
    private const int AnvilWidth = 320, PageWidth = 480, OfferWidth = 220, PageHeight = 400;

    public static WindowFrame Make(EnhancementDialog dialog, ItemRenderer renderer)
    {
        var enhancements = new StuffEnhancements();
        var animator = new EnhancementAnimator(renderer);
        RichLabel name, level;
        Stack material;
        RichLabel chance, crystalChance;
        GameButton buy, crystal;
        MultiStateResourceHolder fee = new() { Format = ResourceHolderFormats.Price }, crystals = new() { Format = ResourceHolderFormats.Price };
        Widget offers;

        var frame = Window(Say("enhance.header"), Row(16,
            animator.Sized(AnvilWidth, PageHeight),
            Column(12,
                Column(2, Text("", TextStyle.InkTitle).As(out name), Text("", TextStyle.InkSmall).As(out level)),
                enhancements,
                Space().FillHigh(),
                Ui.Columns(20,
                    Offer(Say("enhance.chance"), Row(12, Row(8).As(out material), fee.On(Skin.Plate, 9, 3)), out chance,
                        Button(Say("enhance.button.text"), dialog.Enhance, ButtonStyle.Agree).Single().Named("enhance.buy").As(out buy)),
                    Offer(Say("enhance.chance"), crystals.On(Skin.Plate, 9, 3), out crystalChance,
                        Button(Say("enhance.button.text"), dialog.EnhanceSafe).Single().Named("enhance.crystal").As(out crystal))).As(out offers))
                .On(Skin.Parchment, 24, 20).Sized(PageWidth, PageHeight)));

        dialog.Changed += Refresh;
        dialog.Forged += animator.Play;
        // Called once by hand, because an item may have been set before anything here listened to
        // Changed.
        Refresh();
        return frame;

        void Refresh()
        {
            if (dialog.Item is not { } item) return;
            (name.Text, level.Text) = (Markup.Escape(item.template.Name.TrimExt()), I18N.GetLevelFormat((int)item.Level));
            animator.InitItem(item);
            (buy.Enabled, crystal.Enabled) = (dialog.CanEnhance, dialog.CanEnhance);
            // The last offer stays while the next one is on its way: nothing flickers.
            if (dialog.Info is not { } info) return;
            offers.Visible = true;
            enhancements.InitWith(item, info.Improvements);
            (chance.Text, crystalChance.Text) = ($"{info.Chance * 100:0.0}%", $"{info.CrystalChance * 100:0.0}%");
            // Each refresh adds a new card, so the old one must go first or they would pile up in
            // the row.
            material.Widgets.Clear();
            // Only the first entry of Price gets a card; an empty Price leaves the row bare.
            if (info.Price is [var needed, ..]) material.Widgets.Add(new ResourceRequirement(renderer, needed, dialog.GetResourceCount(needed.resId)));
            // The last argument is true only when there is too little: with a fee of 100, 99 gold
            // is short and 100 is enough.
            fee.Init("gold", info.GoldFee, dialog.GetResourceCount("gold") < info.GoldFee);
            crystals.Init("crystal", info.Crystals, UserAPI.crystals < info.Crystals);
        }
    }

    /// <summary>
    /// The price row has a fixed height, so both buttons stand level though only one offer shows a
    /// material card.
    /// </summary>
    private static Widget Offer(string title, Widget price, out RichLabel chance, GameButton buy) => Column(6,
        Text(title, TextStyle.InkSmall), Text("", TextStyle.InkTitle with { Size = 28 }).As(out chance),
        Row(0, price).High(82), buy.FillWide()).Wide(OfferWidth - 10);
}

/// <summary>What a thing does now, and by how much that would change.</summary>
internal sealed class StuffEnhancements : StuffParamsPanel
{
    private IReadOnlyDictionary<string, int> _next = new Dictionary<string, int>();

    public void InitWith(Equipment thing, IReadOnlyDictionary<string, int> next)
    {
        // Set before the base is given the thing, because Describe reads it: a line described
        // during that call would otherwise be compared with the previous offer.
        _next = next;
        InitWith(thing);
    }

    /// <summary>
    /// A skill that the offer does not name keeps the plain text. Otherwise 12 becoming 15 reads
    /// "12 + 3", 12 becoming 10 reads "12 - 2", and no change reads "12 ==". The loss is negated
    /// because the text already writes the minus.
    /// </summary>
    protected override string Describe(string skillId, int value) => !_next.TryGetValue(skillId, out var next) ? base.Describe(skillId, value)
        : (next - value) switch
        {
            > 0 and var more => $"{value} <color=#{Gain:X6}> + {more}</color>",
            < 0 and var less => $"{value} <color=#{Loss:X6}> - {-less}</color>",
            _ => $"{value} ==",
        };
}
