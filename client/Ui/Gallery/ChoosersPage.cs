/*
 * Lays out amount choosers and search filters on the left, and on the right a row of creature
 * cards above a parameters panel. The creatures come from Archer, which writes JSON for a given
 * level and id and parses it into parameters. A button feeds the panel a new creature of the next
 * level.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>What chooses amounts and narrows searches, and what is told of a creature.</summary>
internal static class ChoosersPage
{
    public static Widget Make(IComponentContext services)
    {
        var (count, price) = (new UI.UltimateCountChooser("gallery.count"), new UI.PlusMinusCountChooser("gallery.price"));
        count.Init(1, 12_480);
        price.Init(5, UI.CountChooser.Unlimited);
        // The button's action keeps this variable between clicks: level % 30 + 1 leads from 1 to
        // 2, and from 30 back to 1. The cards above use fixed levels instead: 1, 9, 17 and 25.
        var (creature, level) = (new UI.UnitParamsPanel(), 1);
        creature.InitWith(Archer(level));
        var renderer = services.Resolve<UI.ItemRenderer>();
        return Window(Sample("Choosing", "Выбор"), Columns(22,
            Column(12,
                Line(Sample("Quantity", "Количество"), count), Line(Sample("Price", "Цена"), price), Line(Sample("Level", "Уровень"), new UI.LevelFilter()),
                Line(Sample("Quality", "Качество"), new UI.QualityFilterSelector()), Line(Sample("Place", "Место"), new UI.SlotFilterSelector()),
                Line(Sample("Recipes", "Рецепты"), new UI.DropdownSlotFilter()), SlidingPanel()),
            Column(12,
                Row(8, new[] { "archer", "goblin", "dragon", "elf" }.Select((id, i) => renderer.SetUnit(new ItemCard(), Archer(1 + i * 8, id)))),
                creature.On(Skin.Parchment, 18, 15),
                Button(Sample("Another level", "Другой уровень"), () => creature.InitWith(Archer(level = level % 30 + 1)))
                    .Named("gallery.level")))).At(Spot.Middle);
    }

    /// <summary>It makes room for who reads on.</summary>
    private static Widget SlidingPanel()
    {
        // Used twice, and both must agree: the lines are inset by it, and the panel's target lies
        // as far the other way, at -34.
        const int high = 34;
        var lines = new ScrollView(Column(4, Enumerable.Range(1, 12).Select(i => Text(Sample($"Line {i}", $"Строка {i}")))).Inside(10, high, 0, 0));
        var panel = Text(Sample("Slides away", "Уезжает"), TextStyle.Caption).On(Skin.Panel, 12, 6).FillWide();
        _ = new UI.Scroll(lines, panel) { MoveToPos = new(0, -high) };
        // Clipping hides the part of the panel that has moved out of the box.
        return Layers(lines.Named("gallery.lines"), panel.Named("gallery.panel")).With(place => place.ClipToBounds = true).On(Skin.Page).Sized(290, 130);
    }

    private static Stack Line(string name, Widget chooser) => Row(12, Text(name).Wide(100), chooser).High(38);

    /// <summary>
    /// With three dollar signs only triple braces are filled in, so the JSON keeps its own; the
    /// spaces after some values keep a closing brace of the JSON apart from them. A goblin of level
    /// 9 becomes goblin9 with health 37, attack 9 to 11 and a price of 225 gold.
    /// </summary>
    private static UnitParams Archer(int level, string id = "archer") => new(JsonNode.Parse($$$"""
        {"id":"{{{id}}}{{{level}}}","typeId":"{{{id}}}","level":{{{level}}},"health":{{{10 + 3 * level}}},"subordination":4,"speed":5,
         "price":[{"resourceId":"gold","count":{{{25 * level}}} }],
         "attack":{"physic":{"max":{{{level + 2}}},"min":{{{level}}} },"magic":{"min":0,"max":0},"farAttack":{"radius":9,"threshold":5,"farCount":12} } }
        """));
}
