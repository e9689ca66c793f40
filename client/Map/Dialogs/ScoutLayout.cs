/*
 * Builds the window of a ScoutDialog and keeps it up to date. Make creates the widgets once, then
 * subscribes a local Refresh to the dialog's Changed event; Refresh reads everything from the
 * dialog again and sets texts, colours and visibility. The same window serves for scouting and for
 * a duel challenge, with all buttons made up front and shown as the dialog's state demands.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.StrategicMap;

internal static class ScoutLayout
{
    private const int CardWidth = 176, Width = 430, CardsInRow = 5, NameWidth = 104;
    /// <summary>
    /// Seen from the player's side: Weaker marks what the opponent has less of, Stronger what he
    /// has more of.
    /// </summary>
    private const uint Weaker = 0x3F7A1E, Stronger = 0xA8261A;
    /// <summary>
    /// Runs parallel to ScoutDialog.Skills and the report's Characteristics: the same index means
    /// the same skill in all three, so a change of order or length has to be made in each.
    /// </summary>
    private static readonly string[] Icons = ["crossed-swords", "hearts", "magic-swirl", "checked-shield"];
    private static readonly TextStyle Number = new(Face.Strong, 17, Tone.ParchmentInk), Count = Number with { Size = 15 };

    public static WindowFrame Make(ScoutDialog dialog, BattlerUnits units)
    {
        // Filled by the As(out ...) calls while the window is built, and then held by Refresh for
        // as long as the dialog keeps it subscribed.
        Drawn picture;
        RichLabel level, gold, mana;
        Widget danger, report, waiting, armyTitle;
        Pile army;
        GameButton attack, duel, profile, accept, decline;
        var values = new RichLabel[Icons.Length];

        var frame = Window("", Column(14,
            Columns(18,
                new Drawn(null, CardWidth, CardWidth * 142 / 100).As(out picture),
                Layers(
                    Column(10,
                        Row(10, Text("", TextStyle.InkTitle).FillWide().As(out level),
                            Text($"<sprite name=death-skull tint=1> {Say("scouting.dangerous")}", Number, Stronger).As(out danger)).FillWide(),
                        Table(2, 30, 5, [
                            Amount("two-coins", 0xA8741C, Say("scouting.gold"), out gold), Amount("water-drop", 0x2E6AB0, Say("skill.max-mana"), out mana),
                            .. Icons.Select((icon, i) => Amount(icon, 0x7A4A26, Say("skill." + ScoutDialog.Skills[i]), out values[i]))]),
                        Text(Say("scouting.army"), TextStyle.InkTitle with { Size = 19 }).As(out armyTitle),
                        Layers().As(out army)).Fill().As(out report),
                    new WaitingSign().At(Spot.Middle).As(out waiting)).On(Skin.Parchment, 20, 16).Wide(Width).FillHigh()),
            Row(10,
                Button(Say("scouting.attack"), dialog.SendAttackRequest, ButtonStyle.Primary, "crossed-swords").Named("scouting.attack").As(out attack),
                Button(Say("duel.accept"), dialog.AcceptDuel, ButtonStyle.Agree).Named("duel.accept").As(out accept),
                Button(Say("duel.cancel"), dialog.CancelDuel).Named("duel.cancel").As(out decline),
                Button(Say("hero.profile.duel"), dialog.AskForDuel).Named("scouting.duel").As(out duel),
                Button(Say("profile.name"), dialog.OpenProfile).Named("scouting.profile").As(out profile)).At(Spot.TopRight)));

        dialog.Changed += Refresh;
        // The dialog may have changed before its window was first asked for, so the present state
        // is shown at once and not only at the next change.
        Refresh();
        return frame;

        void Refresh()
        {
            var found = dialog.Report;
            frame.Title = Markup.Escape(dialog.HeroName);
            picture.Picture = Skin.StandingCard(dialog.Picture, dialog.Side);
            level.Text = $"{Say("scouting.level")}: {Markup.Escape(found.Level)}";
            // Danger outweighs the comparison of levels. Without it a lower level gets the Weaker
            // colour, while an equal, higher or unreadable one gets no colour of its own.
            level.Colour = found.IsDangerous ? Stronger : dialog.CompareLevel() < 0 ? Weaker : null;
            (gold.Text, mana.Text) = (found.Gold, Written(found.Mana));
            // The report needs an entry for each icon even while it is loading, because both lines
            // below index into it.
            for (var i = 0; i < values.Length; i++)
            {
                values[i].Text = Written(found.Characteristics[i]);
                // Compare gives 0 for words in place of a number, so these stay uncoloured, and
                // null also clears the colour left by the previous opponent.
                values[i].Colour = dialog.Compare(i) switch { > 0 => Stronger, < 0 => Weaker, _ => null };
            }
            // Changed may come several times for one opponent, so the old table is taken out
            // before the new one goes in.
            army.Widgets.Clear();
            army.Widgets.Add(Table(CardsInRow, 2, 8, found.Army.Select(troop => units.Make(troop.UnitId, troop.Level, troop.Count, Count))));
            armyTitle.Visible = found.Army.Count > 0;
            (danger.Visible, report.Visible, waiting.Visible) = (found.IsDangerous, !dialog.IsLoading, dialog.IsLoading);
            (attack.Visible, accept.Visible, decline.Visible) = (!dialog.IsChallenged, dialog.IsChallenged, dialog.IsChallenged);
            (duel.Visible, duel.Enabled, profile.Visible) = (dialog.HasDuel, dialog.CanAskForDuel, dialog.HasProfile);
        }
    }

    /// <summary>A scout may bring words in place of a number.</summary>
    private static string Written(string found) =>
        long.TryParse(found, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? ResourceHolderFormat.PriceFormat(number) : Markup.Escape(found);

    /// <summary>
    /// The name has a fixed width so that the numbers stand in line beneath each other; the number
    /// starts empty and is handed out for Refresh to fill.
    /// </summary>
    private static Stack Amount(string icon, uint colour, string name, out RichLabel number) =>
        Row(7, Icon(icon, 19, colour), Text(name, TextStyle.Ink).Wide(NameWidth), Text("", Number).As(out number));
}
