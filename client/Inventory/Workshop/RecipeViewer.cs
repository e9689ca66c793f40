/*
 * Shows one recipe on a sheet of parchment: result, stats, time and the resources it takes. The
 * constructor lays out empty widgets once, and Show fills them anew for each recipe, asking the
 * given function how much there is of each resource. ResourceRequirement draws one such resource,
 * and the enhancement window uses it too. The counts are read at the time of the call, so Show
 * must be called again when the stock changes.
 */
using Engine.Widgets;
using QMResources;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>What a recipe makes, what it takes of what there is, and how long.</summary>
internal sealed class RecipeViewer : Pile
{
    private const int Result = 96, TextWidth = 400;

    private readonly ItemRenderer _renderer;
    private readonly ItemCard _resultImage = new(Result);
    private readonly RichLabel _resultName, _stats, _craftTimeText, _exceptionText;
    private readonly Stack _requirements;

    public RecipeViewer(ItemRenderer renderer, int width)
    {
        _renderer = renderer;
        this.On(Skin.Parchment, 26, 20).Wide(width);
        Widgets.Add(Picture(CraftAnimation.Steel("anvil"), 190).At(Spot.TopRight));
        Widgets.Add(Column(14,
            Row(20, _resultImage, Column(4,
                Text("", TextStyle.InkTitle).As(out _resultName),
                Text("", TextStyle.Ink).As(out _stats),
                Text("", TextStyle.InkSmall).As(out _craftTimeText))),
            Row(16).As(out _requirements),
            Paragraph(Say("crafting.no.resources"), TextWidth, TextStyle.Ink with { Colour = ResourceRequirement.Short }).As(out _exceptionText)));
    }

    /// <param name="isTooHigh">The hero cannot wear it yet.</param>
    public void Show(Recipe? recipe, bool isTooHigh, Func<string, long> getResourceCount)
    {
        // Without a recipe the whole sheet is hidden, and the old contents stay in it unseen until
        // the next recipe overwrites them.
        Visible = recipe != null;
        if (recipe == null) return;
        _renderer.SetThing(_resultImage, recipe.TagId, recipe.Level);
        _resultImage.IsLevelTooHigh = isTooHigh;
        _resultName.Text = Markup.Escape(Equipment.GetTagName(recipe.TagId));
        _stats.Text = recipe.GetStatsDescription()
            + (isTooHigh ? $"<br><color=#{ResourceRequirement.Short:X6}>{Say("skilltree.lowlvl").Fill(recipe.Level)}</color>" : "");
        // CraftTime is in milliseconds, the text wants seconds: 90000 becomes 90.
        _craftTimeText.Text = Say("crafting.time").Fill(TimeUtils.PrettyPrintSeconds(recipe.CraftTime / 1000));
        _requirements.Widgets.Clear();
        foreach (var needed in recipe.Requirements) _requirements.Widgets.Add(new ResourceRequirement(_renderer, needed, getResourceCount(needed.resId)));
        // Gold for CraftPrice is tested apart from the requirements, so the warning can appear
        // although every card shows enough.
        _exceptionText.Visible = recipe.Requirements.Any(needed => getResourceCount(needed.resId) < needed.value) || getResourceCount("gold") < recipe.CraftPrice;
    }
}

/// <summary>A resource that something takes, with how much there is of it; on parchment.</summary>
internal sealed class ResourceRequirement : Pile
{
    /// <summary>
    /// Plain RGB numbers, written into the colour tags as six hex digits; RecipeViewer takes Short
    /// for its own warnings as well.
    /// </summary>
    public const uint Short = 0xA83018, Enough = 0x3F7A1E;
    private const int Card = 58;

    public ResourceRequirement(ItemRenderer renderer, ResourceValueTuple needed, long has)
    {
        var card = renderer.SetResource(new(Card), needed).Tip(() => Tooltip(ResourceHolder.Describe(needed.resId)));
        // The card's own count is blanked, because the line below it tells the amount as what
        // there is / what is needed.
        card.Count = "";
        // Having exactly the needed amount is enough: 5 of 5 is green, 4 of 5 is red.
        var colour = has < needed.value ? Short : Enough;
        Widgets.Add(Column(3, card.At(Spot.Top),
            Text($"<color=#{colour:X6}>{ResourceHolderFormat.PriceFormat(has)}</color> / {ResourceHolderFormat.PriceFormat(needed.value)}",
                TextStyle.InkSmall with { Face = Face.Strong }).At(Spot.Top)));
    }
}
