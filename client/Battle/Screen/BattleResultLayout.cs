/*
 * Builds the widgets for the end of a battle: the splash with its one word, and the statistics
 * window with both armies, the units lost and restored, and the things lost. It keeps no state of
 * its own; Statistics reads everything from the page, whose Init must have run before, and wires
 * the buttons back to the page's methods. The card size and the price label are shared with other
 * windows.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using UI;
using static Engine.Widgets.Ui;
using static ResourceHolderFormat;

namespace Quillmere.Battle;

/// <summary>What is seen of the end of a battle.</summary>
internal static class BattleResultLayout
{
    public const int Card = 70;
    private const int CardsInRow = 5, ArmyWidth = 424, LinesInRow = 4;
    private const uint LowReserve = 0xFF8A6A;

    /// <summary>
    /// BattleResultDialog passes true for retreat and flight as well as for a loss; anything else
    /// gets the rays and laurels.
    /// </summary>
    public static Widget Splash(bool isLoss, string text)
    {
        var letters = TextStyle.Title with { Size = 62, Colour = isLoss ? 0xE8D8CCu : 0xFFF0B8, Shade = 0x2A0A08 };
        return Layers(
            new Drawn(isLoss ? Glory.Gloom : Glory.Rays, 1060, 700).At(Spot.Middle),
            Column(-18,
                Icon(isLoss ? "tattered-banner" : "laurels", 190, isLoss ? 0xA89890u : 0xFFD870).At(Spot.Top),
                Layers(Text(text, letters)).On(isLoss ? Skin.Panel : Skin.Ribbon, 84, 4).At(Spot.Top)).At(Spot.Middle, bottom: 40)).Fill();
    }

    public static WindowFrame Statistics(BattleResultStatistics page)
    {
        var (result, info) = (page.Result, page.Info);
        string[] lost = [.. info.Lines.Select(line => $"{I18N.Instance.GetCase(0, "units." + line.UnitId)} - {Restored(line.Restored, line.Lost)}")];
        // Lost items come first, then lost resources, whose amounts LostResources has already
        // turned positive: a change of -30 is shown as 30.
        ItemCard[] things = [.. result.drop.Select(thing => page.Renderer.SetItem(new(Card), thing)),
            .. page.LostResources.Select(amount => page.Renderer.SetResource(new(Card), amount))];
        // Only the label differs: the button hides the page in either case. It speaks of restoring
        // only if the player may resurrect and some units do come back.
        var next = page.CanResurrect && info.Restored > 0 ? "battler.result.button-restore" : "ui.button.continue";

        return Window(Say("battler.result.statistics.title"), Column(14,
            Columns(14,
                Army("battler.result.statistics.player-army", result.playerInitialTroops, result.playerCasualties, true),
                Army("battler.statistics.opponent-army", result.opponentInitialTroops, result.opponentCasualties, false)),
            Column(6,
                Row(40,
                    Text(Say("battler.result.units-lost").Fill(PriceFormat(info.Lost))).Named("result.lost"),
                    Text(Say("battler.result.units-restore").Fill(Restored(info.Restored, info.Lost))).Named("result.restored")),
                lost.Length == 0 ? null : Table(LinesInRow, 30, 3, lost.Select(line => Text(line, TextStyle.Count)))).On(Skin.Page, 16, 10).FillWide(),
            things.Length == 0 ? null : Row(16, Text(Say("battler.statistics.items-lost"), TextStyle.Caption), Row(7, things)).On(Skin.Page, 16, 10).FillWide(),
            // A click too many must not buy anything: what costs nothing stands where it has always stood.
            Layers(
                Button(Say(next), page.Hide, ButtonStyle.Primary).Named("result.next").Single().At(Spot.Top),
                page.CanResurrect
                    ? Button(Price("battler.result.button-resurrect", PremiumAPI.ArmyRetrieveCost), page.AskToResurrect, ButtonStyle.Agree)
                        .Named("result.resurrect").Single().Off(info.Lost == 0).With(button => page.Busy.Changed += () => button.Enabled = !page.Busy.IsBusy)
                        .At(Spot.TopRight)
                    : null).FillWide()), page.Hide);

        // Casualties are matched to troops by position and not by uid, so both arrays must keep
        // the same order. Levels, by contrast, are looked up by uid.
        Widget Army(string title, BattleTroopInfo[] troops, BattleTroopInfo[] casualties, bool isPlayers) => Column(10,
            Text(Say(title), TextStyle.Caption),
            Table(CardsInRow, 4, 8, troops.Select((troop, i) => Unit(troop.uid, page.LevelOf(troop.uid, isPlayers), casualties.ElementAtOrDefault(i).count))))
            .On(Skin.Page, 16, 12).Wide(ArmyWidth).FillHigh();

        // The number on the card is the loss, not the strength: 12 fallen read "-12" in the
        // warning colour, none a dim "0".
        Widget Unit(string typeId, int level, int fallen) =>
            page.Units.Make(typeId, level, fallen == 0 ? "0" : $"-{PriceFormat(fallen)}", TextStyle.Count with { Colour = fallen > 0 ? LowReserve : Tone.TextDim });
    }

    /// <summary>What a button does, and how many crystals that costs.</summary>
    public static string Price(string key, int crystals) => $"{Say(key)}   <sprite name=crystal> {crystals}";

    /// <summary>
    /// Coloured only when some stay lost: 3 of 10 restored gets the LowReserve colour, 10 of 10 is
    /// plain. X6 writes the colour as the six hex digits put into the tag.
    /// </summary>
    private static string Restored(int restored, int lost) =>
        restored < lost ? $"<color=#{LowReserve:X6}>{PriceFormat(restored)}</color>" : PriceFormat(restored);
}
