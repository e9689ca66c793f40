using Engine.Widgets;
using static Engine.Widgets.Ui;
using static ResourceHolderFormat;

namespace UI;

/// <summary>Makes the cards of troops: the creature in the frame of its tier, and beneath it how many there are.</summary>
public sealed class BattlerUnits(ITroopFactory troops, ItemRenderer renderer)
{
    private const int Size = 64, Width = 76;

    /// <param name="count">Shown as it is: "×12", or what a scout believes.</param>
    public Widget Make(string typeId, int level, string count, TextStyle countStyle)
    {
        var unit = troops.GetUnitParamsByType(typeId, level);
        var card = renderer.SetUnit(new(Size), unit with { typeId = typeId, level = level }).Tip(() => Describe(unit));
        return Column(3, card.At(Spot.Top), Paragraph(count, Width, countStyle).Centred().At(Spot.Top));
    }

    /// <summary>"×12", or that nobody knows.</summary>
    public static string CountOf(int count) => count < 1 ? "???" : $"×{PriceFormat(count)}";

    private static Widget? Describe(UnitParams unit) => unit.unitName == "" ? null : Tooltip(
        $"<color=#FFD98A><b>{Markup.Escape(unit.unitName)}</b></color><br>" +
        $"<sprite name=hearts> {PriceFormat(unit.health)}   <sprite name=crossed-swords> {PriceFormat(unit.pAtkMin)}-{PriceFormat(unit.pAtkMax)}   " +
        $"<sprite name=wingfoot> {unit.speed}");
}
