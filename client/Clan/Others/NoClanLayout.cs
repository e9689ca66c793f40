/*
 * Builds the window for heroes without a clan from the camp picture, a text and two buttons, which
 * push the founding dialog or the clan ratings; it follows no events, since nothing in it changes
 * after it is made.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

internal static class NoClanLayout
{
    private const int Width = 560, Height = 236;

    public static WindowFrame Make(PictureTable pictures) => Window(Say("clan.creation.caption"), Column(16,
        Layers(new Drawn(ClanCamp.Make(pictures), Width, Height)).On(Skin.Page, 2, 2),
        Paragraph(Say("clan.info"), Width).Centred(),
        Row(12,
            Button(Say("clan.button.create"), () => UIManager.Push("creation_clan_dialog"), ButtonStyle.Primary, "vertical-banner").Named("no-clan.create"),
            Button(Say("clan.button.join"), () => UIManager.Push("clan_ratings"), icon: "trophy").Named("no-clan.join")).At(Spot.Top)));
}
