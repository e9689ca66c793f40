using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>What the clan says of itself.</summary>
internal static class ClanInfoLayout
{
    private const int Width = 420;

    public static WindowFrame Make(ClanInfoWindow window)
    {
        RichLabel title, members, description;
        var frame = Window(Say("clan.title"), Column(10,
            Text("", TextStyle.Name).Centred().FillWide().As(out title),
            Text("", TextStyle.Caption).Centred().FillWide().As(out members),
            Paragraph("", Width).As(out description)));
        window.Changed += Show;
        Show();
        return frame;

        void Show()
        {
            var clan = window.Clan.Info;
            (title.Text, description.Text) = (Markup.Escape(clan.Title), Markup.Escape(clan.Description));
            members.Text = Say("clan.memberscount").Fill(clan.MembersCount, "");
        }
    }
}
