using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>An open book: the spells on the left page, what the chosen one does on the right.</summary>
internal sealed class SpellbookLayout
{
    private const int Columns = 4, PageWidth = 350, PageHeight = 336, Card = 70, Picture = 112;
    private static readonly TextStyle Price = new(Face.Strong, 15, 0x2A5A92);

    public SpellbookLayout(Spellbook book)
    {
        ItemCard picture;
        RichLabel name, description, price;
        Bar mana;
        var cards = book.Spells.ToDictionary(spell => spell, spell => book.Show(new ItemCard(Card), spell).Named("spell." + spell.typeId));
        foreach (var (spell, card) in cards) card.Click += () => book.Select(spell);

        Frame = Window(Say("spellbook.spells"), Column(14,
            Ui.Columns(8,
                Page(new ScrollView(Table(Columns, 9, 10, cards.Select(one => Column(2, one.Value, Text(PriceOf(one.Key), Price).At(Spot.Top))))).Fill()),
                Page(Column(12,
                    Row(14, new ItemCard(Picture).As(out picture), Column(6,
                        Paragraph("", PageWidth - Picture - 54, TextStyle.InkTitle).Named("spell.name").As(out name),
                        Text("", Price with { Size = 18 }).As(out price))),
                    Paragraph("", PageWidth - 40, TextStyle.Ink).As(out description)))),
            Row(16,
                Text(Say("skill.max-mana"), TextStyle.Caption), new Bar(Tone.Mana, 22).FillWide().As(out mana),
                Button(Say("spellbook.cast"), book.Cast, ButtonStyle.Primary, "spell-book").Named("spell.cast")).FillWide()), book.Hide);

        book.Changed += Refresh;
        Refresh();

        void Refresh()
        {
            foreach (var (spell, card) in cards) card.IsChosen = spell == book.SelectedSpell;
            (mana.Share, mana.Text) = (book.Mana.Most > 0 ? (float)book.Mana.Now / book.Mana.Most : 0, $"{book.Mana.Now}/{book.Mana.Most}");
            if (book.SelectedSpell is not { } chosen) return;
            book.Show(picture, chosen);
            name.Text = I18N.Instance.GetServerString("spells.name." + chosen.typeId);
            description.Text = I18N.Instance.GetServerString("spells.description." + chosen.typeId);
            (price.Text, price.Colour) = (PriceOf(chosen), book.IsEnoughMana ? null : 0xA8261A);
        }
    }

    public readonly WindowFrame Frame;

    private static string PriceOf(SpellInfo spell) => $"<sprite name=res_atlas_31>{spell.cost}";

    private static Pile Page(Widget content) => Layers(content).On(Skin.Parchment, 20, 18).Sized(PageWidth, PageHeight);
}
