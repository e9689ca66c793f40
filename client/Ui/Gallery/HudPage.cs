/*
 * Lays the parts of a game screen over one another in a single layer stack that fills the view,
 * each part fixed to its own edge or corner and the question in the middle. The numbers and texts
 * are fixed samples, and the handles that the portrait and counters give out are discarded, so
 * nothing updates them later.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>What lies at the edges of the screen: portrait, resources, round buttons, a notice and a question.</summary>
internal static class HudPage
{
    private static readonly Figure Helm = new("visored-helm", new(0x20242E, true, 0xFFFCF0, 0xD0D8E6, 0x98A5B8), Tone.Gilt);

    /// <summary>
    /// Shares and texts are written separately and have to agree: 84 / 140 is .6, and 1 360 / 1 510
    /// is about .9. In the second chat line only the message is escaped, so its bold tags appear as
    /// typed, while the tag that colours the name still works.
    /// </summary>
    public static Widget Make() => Layers(
        Row(10, Portrait(Helm, Tone.Own, 110, out _).With(ring => ring.Share = .68f),
            Column(4, Text(Sample("Aldric", "Олдрик"), TextStyle.Name), new Bar(Tone.Health) { Share = .9f, Text = "1 360 / 1 510" }.Wide(150),
                new Bar(Tone.Mana) { Share = .6f, Text = "84 / 140" }.Wide(150))).On(Skin.Panel, 12, 8).At(Spot.TopLeft, 14, 14),
        Row(10,
            Counter("two-coins", 0xF2BE50, "12 480", out _),
            Counter("crystal-growth", 0x7CC4FF, "315", out _),
            Counter("wood-pile", 0xC89458, "640", out _)).At(Spot.Top, top: 14),
        Ribbon("trophy", Sample("Quest done: The Silent Bell", "Задание выполнено: Безмолвный колокол")).At(Spot.Top, top: 80),
        Window(Sample("Sell Dawnbreaker?", "Продать Рассветный клинок?"), Column(14,
            Text(Sample("You receive <sprite name=two-coins> <color=#FFD98A>640</color>. It cannot be undone.",
                "Вы получите <sprite name=two-coins> <color=#FFD98A>640</color>. Отменить будет нельзя.")),
            Row(14, Button(Sample("Sell", "Продать"), style: ButtonStyle.Primary), Button(Sample("Keep it", "Оставить"))).At(Spot.Top))).At(Spot.Middle),
        Row(8, News("visored-helm", 2), News("knapsack", 0), News("scroll-unfurled", 5), News("envelope", 120), RoundButton("cog", 58).Off())
            .At(Spot.BottomRight, right: 14, bottom: 14),
        Column(6, Text("<color=#8AB4F0>Brenna</color>  " + Sample("Who guards the bridge tonight?", "Кто сторожит мост этой ночью?")),
            Text("<color=#A8D080>Orrin</color>  " + Markup.Escape(Sample("Two of us, <b>bring arrows</b>", "Нас двое, <b>несите стрелы</b>"))),
            new TextInput { Hint = Sample("Say something", "Скажите что-нибудь") }.Wide(300))
            .On(Skin.Panel, 12, 10).At(Spot.BottomLeft, 14, bottom: 14)).Fill();

    /// <summary>
    /// The callers try counts of 0, 2, 5 and 120, so that an empty badge and a wide one can both be
    /// seen. The icon's name serves as the tip too.
    /// </summary>
    private static Widget News(string icon, int count)
    {
        var button = Badged(RoundButton(icon, 58, tip: icon), out var badge);
        badge.Count = count;
        return button;
    }
}
