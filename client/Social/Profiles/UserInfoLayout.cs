/*
 * Builds the frame of the hero window and keeps it in step with its UserInfoWindow. Make lays out
 * the widgets once, catching those that change in locals, and the nested Show fills them from the
 * window's properties, first at the end of Make and then at every Changed. Nothing is stored here:
 * the buttons call the window's methods, which alter its state and raise Changed where something
 * new is to be seen.
 */
using Engine.Painting;
using Engine.Widgets;
using QMSkills;
using UI.Profile;
using static Engine.Widgets.Ui;

namespace UI.Social;

/// <summary>The hero's card and its clan, what it wears and what it is worth, and its skills and places on parchment.</summary>
internal static class UserInfoLayout
{
    private const int HeroHeight = 300, HeroWidth = 220, Card = 68, BarsWidth = 330, LeafWidth = 300;

    public static WindowFrame Make(UserInfoWindow window, ItemRenderer renderer)
    {
        // Assigned by the As(out ...) calls below and captured by Show, so all of them must be set
        // before Show first runs.
        Create3DToUI hero;
        RichLabel name, calling, level, clan, experience, ratings, skills;
        Bar experienceBar;
        CharacteristicBars bars;
        GameButton duel, message, invite, clanButton, favorites, ok;
        // One card for each place of equipment, found again by slot name when the profile's things
        // are laid in.
        var slots = EquipmentTab.Places.ToDictionary(slot => slot, slot => new ItemCard(Card) { SlotIcon = RegionToggler.IconOf(slot) });

        var frame = Window(Say("hero.profile.title"), Column(16,
            Ui.Columns(22,
                Column(5,
                    new Create3DToUI(HeroHeight, Tone.Neutral).At(Spot.Top).As(out hero),
                    Text("", TextStyle.Name).Centred().FillWide().As(out name),
                    Text("").Centred().FillWide().As(out calling),
                    Text("", TextStyle.Caption).Centred().FillWide().As(out level),
                    Text("", TextStyle.Small).Centred().FillWide().As(out experience),
                    new Bar(Tone.Experience).FillWide().As(out experienceBar),
                    Text(Say("hero.profile.clan.caption"), TextStyle.Caption),
                    Paragraph("", HeroWidth).As(out clan)).Wide(HeroWidth),
                Column(10,
                    Text(Say("hero.profile.equipment"), TextStyle.Caption),
                    Table(4, 14, 12, slots.Values),
                    Text(Say("hero.profile.characteristics"), TextStyle.Caption),
                    new CharacteristicBars(BarsWidth).As(out bars)),
                new ScrollView(Column(8,
                    Text(Say("ratings.caption"), TextStyle.InkTitle),
                    Paragraph("", LeafWidth, TextStyle.Ink with { Size = 16 }).As(out ratings),
                    Text(Say("skilltree.screen.hero.stats"), TextStyle.InkTitle),
                    Paragraph("", LeafWidth, TextStyle.Ink with { Size = 16 }).As(out skills))).Wide(LeafWidth + 50).On(Skin.Parchment, 18, 16).FillHigh()).High(500),
            Row(12,
                Button(Say("hero.profile.duel"), window.Duel, ButtonStyle.Primary, "crossed-swords", 17).Single().Named("user.duel").As(out duel),
                Button(Say("hero.profile.message"), window.OpenChat, icon: "envelope", size: 17).Named("user.message").As(out message),
                Button(Say("hero.profile.invite"), window.SendClanInvite, icon: "vertical-banner", size: 17).Single().Named("user.invite").As(out invite),
                Button(Say("hero.profile.clan"), window.ShowClanInfo, icon: "vertical-banner", size: 17).Named("user.clan").As(out clanButton),
                Button("", window.ToggleFavorite, size: 17).Single().Named("user.favorite").As(out favorites),
                Button(Say("hero.profile.ok"), UIManager.Back, size: 17).Named("user.ok").As(out ok)).At(Spot.Top)));
        // The window keeps the frame it gets and asks for it once, so Show is subscribed once;
        // calling Make again for the same window would leave two frames listening.
        window.Changed += Show;
        // The first Changed may be raised before this frame exists, so it fills itself from what
        // the window already holds.
        Show();
        return frame;

        void Show()
        {
            var (profile, stats) = (window.Profile, window.Stats);
            // Race and class id joined make the figure's id. If no figure comes of it, the one of
            // the hero shown before must not stay.
            if (!hero.InitUnitId(profile.raceId + profile.classId)) hero.DestroyUnit();
            name.Text = Markup.Escape(profile.name);
            calling.Text = Calling.Of(new("", "", profile.raceId, profile.classId, "", ""), ", ");
            level.Text = Say("hero.profile.lvl").Fill(profile.level);
            (clan.Text, ratings.Text) = (window.ClanText, window.RatingsText);
            skills.Text = SkillsManager.FormatSkills(profile.skills).Replace("\r", "").TrimEnd();
            bars.FillProgressBars(profile.level, profile.skills, window.Subordination);

            // The cards are reused from hero to hero, so they are emptied first; otherwise a slot
            // that this hero leaves bare would show the last one's item and tip.
            foreach (var card in slots.Values) renderer.SetEmpty(card).Tip("");
            // A thing whose slot has no card here is passed over.
            foreach (var thing in profile.equipment)
                if (slots.TryGetValue(thing.slot, out var card)) renderer.SetItem(card, thing).Tip(Equipment.GetInfo(thing).TrimExt());

            // Stats are those of the player's own hero, whoever is shown, so they are seen only on
            // his own card.
            experience.Visible = experienceBar.Visible = window.IsOwn;
            // What is missing to the next level: with bounds 1000 and 1500 and 1200 gained, 300 to
            // level + 1.
            experience.Text = Say("hero.profile.expo").Fill(stats.ExperienceUpper - stats.Experience, stats.Level + 1);
            var span = stats.ExperienceUpper - stats.ExperienceLower;
            // The part of the present level already done: with the same numbers 200 of 500, so
            // 0.4. The bar is empty when the bounds leave no span, which also avoids dividing by
            // zero.
            experienceBar.Share = span > 0 ? (stats.Experience - stats.ExperienceLower) / (float)span : 0;

            (duel.Visible, message.Visible, favorites.Visible, ok.Visible) = (!window.IsOwn, !window.IsOwn, !window.IsOwn, window.IsOwn);
            (invite.Visible, invite.Enabled, clanButton.Visible) = (window.CanInvite, window.HasClan && !window.IsInvited, window.Profile.clanId != "");
            // The label names what a click will do, not how things stand.
            favorites.Label!.Text = Say(window.IsFavorite ? "hero.profile.unfavorite" : "hero.profile.favorite");
        }
    }
}
