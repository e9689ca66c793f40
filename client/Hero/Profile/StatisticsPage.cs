/*
 * Lays out the statistics page and keeps its three changing labels in step with ProfileTab. The
 * labels start empty and are caught by As(out ...) while the tree is built; Refresh then fills
 * them, once at the end of Make and again at each Changed. The hero's name and figure are read
 * just once, when the page is made.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>Two leaves of parchment: the hero among others, and its skills.</summary>
internal static class StatisticsPage
{
    private const int LeafWidth = 390, HeroHeight = 230;

    public static Widget Make(FullProfile dialog)
    {
        var tab = dialog.Statistics;
        RichLabel raceClassLevel, ratings, characteristics;

        var page = Ui.Columns(16,
            Layers(Column(14,
                Text(Markup.Escape(dialog.HeroName), TextStyle.InkTitle with { Size = 28 }),
                Text("", TextStyle.Ink).Named("profile.who").As(out raceClassLevel),
                Text(Say("ratings.caption"), TextStyle.InkTitle),
                Paragraph("", LeafWidth, TextStyle.Ink).Named("profile.ratings").As(out ratings),
                Space(),
                Button(Say("profile.class"), dialog.ChangeClass).Named("profile.class")).Fill(),
                new Create3DToUI(HeroHeight).With(hero => hero.InitUnitId(dialog.ModelId)).At(Spot.BottomRight))
                .On(Skin.Parchment, 22, 20).Fill(),
            Column(10,
                Text(Say("skilltree.screen.hero.stats"), TextStyle.InkTitle),
                Paragraph("", LeafWidth, TextStyle.Ink).Named("profile.skills").As(out characteristics))
                .On(Skin.Parchment, 22, 20).Fill()).Fill();

        // Changed carries no data and does not fire on subscribing, hence the direct call that
        // follows; without it the labels would stay blank until the next change.
        tab.Changed += Refresh;
        Refresh();
        return page;

        // The three texts are read anew whichever of them has changed, so a new text needs a
        // label, a place in this tuple and a Changed from the tab.
        void Refresh() => (raceClassLevel.Text, ratings.Text, characteristics.Text) = (tab.RaceClassLevel, tab.RatingsText, tab.CharacteristicsText);
    }
}
