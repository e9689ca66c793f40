using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>A bag full of things, with what can be said about one of them.</summary>
internal static class BagPage
{
    private static readonly Dye Steel = new(0x262B38, true, 0xFFFFFF, 0xC4CEDE, 0x7E8CA4), Gold = new(0x5A3010, true, 0xFFF6C8, 0xF2C050, 0xB0742A),
        Leather = new(0x2E180C, true, 0xE8B47C, 0xB0743E, 0x7A4A26), Wood = new(0x2E1A0C, false, 0xF0CC8E, 0xB8824A, 0x84552C),
        Cloth = new(0x3A0C10, true, 0xF4907A, 0xC0403A, 0x84202A), Blue = new(0x10205A, true, 0xE0F6FF, 0x6CB4F4, 0x3560C0),
        Green = new(0x12301A, true, 0xE6FFC0, 0x7CC45A, 0x2F7A4A), Paper = new(0x6A4A24, true, 0xFFF8E0, 0xEED9A6, 0xC4A068), Violet = new(0x2A1048, true, 0xF6DCFF, 0xB878EC, 0x6E3CB0);

    private static readonly (string Icon, Dye Dye, int Rarity, int Level, int Count, float? Wear)[] Things =
    [
        ("broadsword", Steel, 4, 14, 1, .82f), ("visored-helm", Steel, 2, 12, 1, .55f), ("breastplate", Gold, 3, 13, 1, .91f), ("dragon-shield", Cloth, 2, 11, 1, .2f),
        ("gem-pendant", Blue, 3, 10, 1, null), ("boots", Leather, 1, 8, 1, .66f), ("high-shot", Wood, 1, 9, 1, .74f), ("gauntlet", Steel, 0, 6, 1, .38f),
        ("diamond-ring", Gold, 4, 15, 1, null), ("wing-cloak", Violet, 3, 12, 1, null), ("belt-buckles", Leather, 0, 5, 1, null), ("warhammer", Steel, 2, 13, 1, .97f),
        ("health-potion", Cloth, 1, 0, 12, null), ("standing-potion", Blue, 1, 0, 7, null), ("tied-scroll", Paper, 2, 0, 3, null), ("crystal-growth", Blue, 2, 0, 315, null),
        ("gold-bar", Gold, 0, 0, 48, null), ("wood-pile", Wood, 0, 0, 640, null), ("animal-hide", Leather, 0, 0, 86, null), ("emerald", Green, 3, 0, 4, null),
        ("feather", Paper, 0, 0, 150, null), ("quill-ink", Violet, 1, 0, 2, null), ("house-keys", Gold, 2, 0, 1, null), ("cornucopia", Green, 1, 0, 9, null),
    ];

    public static Widget Make()
    {
        var bag = new Tiles<int>(5, 70, 70, 7, Card) { Items = [.. Enumerable.Range(0, 60)] }.Inside(10, 10, 10, 10);
        return Window(Sample("Belongings", "Имущество"), new TabView(
            (Sample("Bag", "Сумка"), Columns(14,
                Column(10, new ScrollView(bag).Sized(418, 392),
                    Row(18, Value("two-coins", 0xF2BE50, "12 480"), Value("crystal-growth", 0x7CC4FF, "315"), Value("knapsack", 0xD8A870, "21 / 40"))),
                Column(12, Page(), Row(8, Button(Sample("Put on", "Надеть"), style: ButtonStyle.Agree), Button(Sample("Sell", "Продать")), Button(Sample("Mend", "Починить"))))).Inside(10, 12, 14, 10)),
            (Sample("Equipment", "Снаряжение"), Text("")), (Sample("Storage", "Склад"), Text("")), (Sample("Craft", "Ремесло"), Text(""))), () => { });
    }

    private static ItemCard Card(int place)
    {
        if (place % 30 >= Things.Length) return new ItemCard { SlotIcon = place % 30 == Things.Length ? "ring" : null };
        var thing = Things[place % 30];
        var card = new ItemCard
        {
            Figure = new(thing.Icon, thing.Dye, Tone.Gilt), Rarity = thing.Rarity, Level = thing.Level, Wear = thing.Wear, IsChosen = place == 0,
            Count = thing.Count > 1 ? thing.Count.ToString(System.Globalization.CultureInfo.InvariantCulture) : "", IsLocked = place == 10,
        }.Tip($"<b><color=#D79BF0>{thing.Icon}</color></b><br>" + Sample("Set it into a ring or a pendant.", "Вставьте в кольцо или подвеску."));
        card.Click += () => card.IsChosen = !card.IsChosen;
        return card;
    }

    private static Widget Page()
    {
        var (icon, dye, rarity, level, _, wear) = Things[0];
        return Column(8,
            Row(12, new ItemCard(66) { Figure = new(icon, dye, Tone.Gilt), Rarity = rarity, Level = level, Wear = wear },
                Column(0, Text(Sample("Dawnbreaker", "Рассветный клинок"), TextStyle.InkTitle with { Size = 21 }), Text(Sample("Legendary sword, level 14", "Легендарный меч, уровень 14"), TextStyle.InkSmall))),
            Paragraph(Sample("Forged on the last night of the siege. It <color=#A03018>glows</color> when trolls are near.",
                "Выкован в последнюю ночь осады. <color=#A03018>Светится</color>, когда рядом тролли."), 236, TextStyle.Ink),
            Paragraph(Sample("<#8A3A1C><sprite name=crossed-swords tint=1></color> Attack <color=#3F7A1E>+18</color><br><#B02A22><sprite name=hearts tint=1></color> Health <color=#3F7A1E>+120</color><br><#4A6A9A><sprite name=wingfoot tint=1></color> Speed <color=#A03018>-1</color>",
                "<#8A3A1C><sprite name=crossed-swords tint=1></color> Атака <color=#3F7A1E>+18</color><br><#B02A22><sprite name=hearts tint=1></color> Здоровье <color=#3F7A1E>+120</color><br><#4A6A9A><sprite name=wingfoot tint=1></color> Скорость <color=#A03018>-1</color>"), 236, TextStyle.Ink),
            Row(10, Text(Sample("Wear", "Износ"), TextStyle.Ink), new Bar(0x6A9A34) { Share = .82f, Text = "82 / 100" }.Wide(170)),
            Paragraph(Sample("Sells for <#A8741C><sprite name=two-coins tint=1></color> 640 or <#2E6AB0><sprite name=crystal-growth tint=1></color> 4", "Цена: <#A8741C><sprite name=two-coins tint=1></color> 640 или <#2E6AB0><sprite name=crystal-growth tint=1></color> 4"), 236, TextStyle.Ink)).On(Skin.Parchment, 18, 15);
    }
}
