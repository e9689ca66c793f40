/*
 * Plays the profile window on a practice server: equipment, bag, army and statistics. The scripts
 * give the hero things with commands, click through the tabs and compare what the cards show with
 * the hero's own data. Orders go to the server, so each one is followed by a wait until the
 * profile is no longer busy or the result is visible. "refuse" makes a kind of request fail until
 * "mend", which shows what state a half-done order leaves. Where Play is called twice on one game,
 * the second run enters anew and checks that the server has kept the result.
 */
using Autofac;
using Engine.Widgets;
using Player;
using Tests.Hud;
using UI;
using UI.Profile;

namespace Tests.Hero;

/// <summary>The hero's profile, on the practice server.</summary>
public class ProfileTests
{
    private static IHeroEquipment Worn => PlayedGame.Get<IHeroEquipment>();
    /// <summary>
    /// Found by its id even while it is closed, so badges can be read before the player opens the
    /// window.
    /// </summary>
    private static FullProfile Profile => (FullProfile)UIManager.GetComponent("profile")!;

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task A_better_sword_calls_the_player_and_makes_the_hero_stronger(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            // A newcomer has a helmet, a cloak and a ring to put on.
            Assert.Equal(3, Profile.Equipment.News.GetTotalCount(true));
            game.Command("thing weapon-dawn 1");
            game.Command("thing weapon-axe 9");
            // The count rises from 3 to 4 and not to 5: the axe is of level 9, too high for a new
            // hero, and must not call the player.
            screen.Until(() => Profile.Equipment.News.GetTotalCount(true) == 4, "the menu tells of the sword");
            screen.Click("hud.portrait");
            screen.Frames(150); // the bar has come to rest
            screen.Picture($"profile equipment {culture}");
            // Taken once the bar rests, because a number still on its way up would make any later
            // one look like a gain.
            var before = Power(screen);

            screen.Click("slot.RightHand");
            screen.Frames(20);
            screen.Picture($"profile choice {culture}");
            Choose(screen, "weapon-axe");
            screen.Click("wear.accept");
            screen.Until(() => screen.Shows(I18N.Instance.GetString("profile.equipment.high-item-error").Replace("{0}", "9")), "the axe is for others");
            screen.Click("warning.accept");

            // Changing a weapon takes two requests, take-off and then put-on. If the first is
            // refused, the club stays in hand; if the second is, the hand is empty and the club
            // lies in the bag.
            game.Command("refuse /take-off");
            Choose(screen, "weapon-dawn");
            screen.Click("wear.accept");
            screen.Until(() => !Profile.Busy.IsBusy, "the old weapon stays");
            Assert.Equal("weapon-club", InHand);
            game.Command("mend");
            game.Command("refuse /put-on");
            PutOn(screen, "weapon-dawn");
            screen.Until(() => !Profile.Busy.IsBusy && InHand == null, "the old weapon is in the bag");
            game.Command("mend");
            // The hand is empty by now, so this attempt has nothing left to take off.
            PutOn(screen, "weapon-dawn");
            screen.Until(() => InHand == "weapon-dawn" && Power(screen) > before, "the hero is stronger");
            Assert.Equal(0, Profile.Equipment.Slots.Single(slot => slot.Slot == Equipment.Slot.RightHand).Badge.Count);

            screen.Click("close");
            // Closing the window counts what is left as seen, though the helmet, cloak and ring
            // were not put on.
            Assert.Equal(0, Profile.Equipment.News.GetTotalCount(true));
            game.Command("thing head-owl 1");
            screen.Until(() => Profile.Equipment.News.GetTotalCount(true) == 1, "another helmet is news again");
            game.Command("thing weapon-axe 12");
            game.Command("level 8");
            // The hero is now at level 9, so the first axe fits and joins the new helmet as news,
            // while the axe of level 12 still does not count.
            screen.Until(() => Profile.Equipment.News.GetTotalCount(true) == 2, "now the axe is better");
        }, culture);
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            Assert.Equal("weapon-dawn", InHand);
            // Level 9 itself may be worn, so the axe of level 12 is marked. Empty cards are left
            // out, having no thing to ask.
            Assert.All(Profile.Bag.Things.Cards.Where(card => card.Thing != null), card => Assert.Equal(card.Thing!.Level > 9, card.IsTooHigh));
        }, culture);
    }

    [Fact]
    public async Task The_bag_shows_what_is_carried_and_puts_it_on()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("thing head-owl 9");
            screen.Until(() => Count(CardKind.Thing) == 6, "the helmet is in the bag");
            screen.Click("menu.profile");
            screen.Click("profile.bag");
            screen.Frames(30);
            screen.Picture("profile bag, nothing chosen");
            // Three things are worn.
            Assert.Equal(24 - 6 - 3, Count(CardKind.EmptySlot));
            Choose(screen, "head-owl");
            screen.Frames(30);
            screen.Picture("profile bag");
            // The chosen helmet is of level 9, too high for this hero, so it can be looked at but
            // not worn.
            Assert.False(screen.Get<GameButton>("bag.equip").Enabled);
            // A second click on the same card takes the choice back.
            Choose(screen, "head-owl");
            Assert.Null(Profile.Bag.Selected);

            screen.Click("region.Head");
            // With a region chosen, the bag shows the two helmets and hides the empty slots.
            Assert.Equal((2, 0), (Count(CardKind.Thing), Count(CardKind.EmptySlot)));
            Choose(screen, "head-militia");
            screen.Click("bag.equip");
            screen.Until(() => Worn.GetSlotStuff(Equipment.Slot.Head) != null && !Profile.Busy.IsBusy, "the helmet is worn");
            // The region is still chosen, so the one card left is the helmet that is too high.
            Assert.Equal(1, Count(CardKind.Thing));
            screen.Click("region.Neck");
            Assert.True(screen.Shows("nothing of this kind"));
            screen.Click("region.Neck");
            // A second click on the region lifts the filter. One helmet went from the bag to the
            // head, so 5 are carried and 4 worn, which leaves the same 15 empty slots as before.
            Assert.Equal(24 - 6 - 3, Count(CardKind.EmptySlot));

            for (var i = 0; i < 20; i++) game.Command("thing potion-honey");
            // The 5 things left and 20 potions make 25, more than the 24 places. The number of
            // empty slots has to stop at zero instead of going below it.
            screen.Until(() => Count(CardKind.Thing) == 25, "the bag is more than full");
            Assert.Equal(0, Count(CardKind.EmptySlot));
        });
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task Troops_are_split_and_dismissed(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Click("menu.profile");
            screen.Click("profile.army");
            screen.Frames(60);
            Assert.Equal("15 7 0 0", Troops);
            Split(screen, 8);
            // One leaves in any case and 8 clicks add to it, so 9 of the 15 go to the first empty
            // slot and 6 stay.
            screen.Until(() => Troops == "6 7 9 0" && !Profile.Busy.IsBusy, "nine have a troop of their own");
            // The choice stays with the troop that was divided and does not follow those who left.
            Assert.Equal(0, Profile.Army.Selected!.NumberSlot);
            screen.Click("army.2");
            screen.Picture($"profile army {culture}");
            game.Command("refuse /split-troop");
            Split(screen, 2);
            screen.Until(() => !Profile.Busy.IsBusy, "the refusal has come");
            Assert.Equal("6 7 9 0", Troops);
            game.Command("mend");
            Split(screen, 4, $"profile split {culture}");
            // Four clicks send 5 of the 9 away, so 4 stay in the third slot and 5 fill the fourth.
            screen.Until(() => Troops == "6 7 4 5" && !Profile.Busy.IsBusy, "four of nine stay");
            screen.Click("army.1");
            screen.Click("army.dismiss");
            screen.Click("confirm.accept");
            screen.Until(() => Troops == "6 0 4 5" && !Profile.Busy.IsBusy, "they have gone home");
            screen.Click("army.1");
            // The slot is empty after the dismissal, so there is nobody to split or send home.
            Assert.False(screen.Get<GameButton>("army.dismiss").Enabled || screen.Get<GameButton>("army.split").Enabled);
        }, culture);
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            Assert.Equal([6, 0, 4, 5], PlayedGame.Get<IHeroArmy>().GetArmySlots().Take(4).Select(slot => slot.Count));
        }, culture);
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task The_statistics_tell_where_the_hero_stands_and_lead_to_another_class(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Click("menu.profile");
            game.Command("refuse /statistics/");
            screen.Click("profile.statistics");
            screen.Until(() => !screen.Screen.Desktop.All().OfType<WaitingSign>().Any(sign => sign.IsSeen()), "the refusal has come");
            // After a refusal the waiting sign goes out and the ratings stay blank, with no old or
            // half-filled table.
            Assert.Equal("", screen.Get<RichLabel>("profile.ratings").Text);
            game.Command("mend");
            // Leaving the tab and coming back asks the server again, which is how the table
            // arrives after "mend".
            screen.Click("profile.army");
            screen.Click("profile.statistics");
            screen.Until(() => screen.Get<RichLabel>("profile.ratings").Text != "", "the table has come");
            screen.Frames(60);
            screen.Picture($"profile statistics {culture}");
            screen.Click("profile.class");
            Assert.Equal("class_adder", UIManager.GetCurrentDialog()!.Id);
        }, culture);
    }

    /// <summary>
    /// Read from the cards and not from the army, so a match also proves that the window was
    /// refreshed.
    /// </summary>
    private static string Troops => string.Join(' ', Profile.Army.Slots.Cards.Select(card => card.UnitCount));

    /// <param name="more">Than the one who leaves in any case.</param>
    private static void Split(TestScreen screen, int more, string? picture = null)
    {
        screen.Click("army.split");
        screen.Frames(3);
        for (var i = 0; i < more; i++) screen.Click("slider.plus");
        if (picture != null) screen.Picture(picture);
        screen.Click("divide.accept");
    }

    private static int Count(CardKind kind) => Profile.Bag.Things.Cards.Count(card => card.Kind == kind);
    /// <summary>
    /// Null when the hand is empty, a state that the refused put-on relies on.
    /// </summary>
    private static string? InHand => Worn.GetSlotStuff(Equipment.Slot.RightHand)?.TemplateId;

    /// <summary>
    /// Keeps the digits alone, since the separators between them depend on the language. A label
    /// without digits would make the parsing throw.
    /// </summary>
    private static int Power(TestScreen screen) =>
        int.Parse(string.Concat(screen.Get<RichLabel>("power.total").Text.Where(char.IsAsciiDigit)), System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns as soon as the order is given; the caller has to wait for the outcome.
    /// </summary>
    private static void PutOn(TestScreen screen, string tag)
    {
        screen.Click("slot.RightHand");
        Choose(screen, tag);
        screen.Click("wear.accept");
    }

    /// <summary>
    /// Cards are named by the thing's own id, so it is looked up by template. Single throws unless
    /// exactly one such thing is in the bag, so a tag that is carried twice can't be chosen this
    /// way.
    /// </summary>
    private static void Choose(TestScreen screen, string tag)
    {
        screen.Frames(3);
        screen.Click("card." + PlayedGame.Get<IHeroBag>().BagContents.Single(thing => thing.TemplateId == tag).Id);
    }
}
