/*
 * Builds the window that shows a clan to outsiders, with its description and request button on one
 * side and its members on the other. The frame is made once and filled again for each clan: Shown
 * replaces texts and rows, while Changed and WaitingChanged touch only what concerns the hero's
 * request. Clicks go back to the window, which gives the orders and passes on the chosen profile.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>On the left what the clan says of itself, on the right its people.</summary>
internal static class ClanInfoLayout
{
    /// <summary>
    /// The description gets 300 - 2 * 18 - 16 = 248 of the side's width, which leaves room for both
    /// margins and the scroll bar.
    /// </summary>
    private const int SideWidth = 300, ListWidth = 520, Height = 420, Margin = 18, ScrollBar = 16, RowHeight = 46, Shield = 84;

    public static WindowFrame Make(ClanInfoWindow window, PictureTable pictures)
    {
        RichLabel title, level, description, members;
        GameButton request;
        Tiles<(int Number, ClanMemberData Hero)> rows;
        var frame = Window(Say("clan.title"), Columns(14,
            Column(10,
                Column(4,
                    Emblem.Of("vertical-banner", Tone.Neutral, Shield).At(Spot.Top),
                    Text("", TextStyle.Name).Centred().FillWide().As(out title),
                    Text("", TextStyle.Dim).Centred().FillWide().As(out level)).On(Skin.Banner(Tone.Neutral), 16, 12).FillWide(),
                Column(6,
                    new ScrollView(Paragraph("", SideWidth - 2 * Margin - ScrollBar, TextStyle.Ink).As(out description)),
                    Text(Say("clan.asked"), TextStyle.InkSmall).As(out var asked)).On(Skin.Parchment, Margin, Margin - 4).Fill(),
                Button("", window.Request, ButtonStyle.Primary).FillWide().Single().Named("clan-info.request").As(out request)).Wide(SideWidth).High(Height),
            Column(8,
                Text("", TextStyle.Caption).As(out members),
                new ScrollView(new Tiles<(int, ClanMemberData)>(1, 0, RowHeight, 2, MakeRow).As(out rows)).Fill()).Wide(ListWidth).High(Height)));
        window.Shown += Show;
        window.Changed += Refresh;
        window.WaitingChanged += Refresh;
        // The window raises its events before it is pushed, and nobody listens until the frame
        // exists, so the first clan has to be filled in here.
        Show();
        Refresh();
        return frame;

        Widget MakeRow((int Number, ClanMemberData Hero) row)
        {
            // Numbers start at 0, so the first, third and fifth rows get the ground and those
            // between stay bare until touched.
            var ground = new GameButton(touch => touch is Touch.Over or Touch.Pressed ? Skin.RowOver : row.Number % 2 == 0 ? Skin.RowOdd : null)
            {
                Content = new ClanInfoItem(pictures).Init(ClanAbstractItemData.Of(row.Hero), pictures[$"races/{row.Hero.Race}"].Colour).Root,
            };
            ground.Click += () => window.OpenProfile(row.Hero);
            return ground.Named($"clan-info.{row.Hero.HeroId}").Fill();
        }

        void Show()
        {
            // Read anew at each call, because the window puts another object in Clan. Title and
            // description are free text, and escaping keeps markup in them from taking effect.
            var clan = window.Clan.Info;
            (title.Text, description.Text) = (Markup.Escape(clan.Title), Markup.Escape(clan.Description));
            (level.Text, members.Text) = (Say("clan.level").Fill(clan.Level), Say("clan.memberscount").Fill(clan.MembersCount, ""));
            rows.Items = [.. window.Clan.MembersData.Index()];
        }

        void Refresh()
        {
            asked.Visible = window.IsAsked;
            // The same button asks and takes back: window.Request looks at IsAsked too, so the
            // label and the order agree.
            request.Label!.Text = Say(window.IsAsked ? "clan.button.cancel" : "clan.button.request");
            request.Enabled = window.CanAsk && !window.Busy.IsBusy;
        }
    }
}
