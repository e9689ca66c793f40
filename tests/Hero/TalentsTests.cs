/*
 * Plays one unbroken visit to the talent pages for each of two cultures, with commands to the
 * practice server changing the hero between clicks. The steps lean on one another: the card chosen
 * while the hero is too young is still the selected one when the level has risen, and it is then
 * refused, learned and paid for. Afterwards the same selector is driven through the separate
 * talents dialog and through the profile, to show that both reach the same cards.
 */
using Tests.Hud;
using UI;
using UI.Profile;
using UI.Talents;

namespace Tests.Hero;

/// <summary>The talents in the hero's profile, on the practice server.</summary>
public class TalentsTests
{
    private static FullProfile Profile => (FullProfile)UIManager.GetComponent("profile")!;
    private static TalentSelector Selector => Profile.Talents.Selector;

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task A_talent_is_learned_for_its_price(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            Assert.True(Selector.News.GetTotalCount(true) > 0, "the first talents are for beginners");
            screen.Click("menu.profile");
            screen.Click("profile.talents");
            // The talent must be one of level 2, because the warning below is expected to name
            // that number and a single added level then lifts it.
            Selector.SelectTalent(Selector.Cards.First(talent => talent.currentTalent.level == 2).talentGroup.Id);
            screen.Frames(60);
            screen.Picture($"talents too young {culture}");
            screen.Click("talents.learn");
            Assert.True(screen.Shows(I18N.Instance.GetString("talents.error.lowlvl").Replace("{0}", "2")));
            screen.Click("warning.accept");

            game.Command("level 1");
            screen.Until(() => UIManager.GetCurrentDialog() is UI.LevelUp.LvlUpDialog, "the level is told");
            screen.Click("levelup.accept");
            screen.Frames(60);
            screen.Picture($"talents skill {culture}");
            // Talent and gold are remembered before anything is bought: learning replaces
            // currentTalent on the same card, so only the old object can show that a change came.
            var card = Selector.Selected!;
            var (first, gold) = (card.currentTalent, Profile.Talents.Scholar.Has("gold"));

            // A refused request must leave the old talent in place and the page usable, so the
            // same purchase is repeated after "mend".
            game.Command("refuse /select-talent");
            Learn(screen);
            screen.Until(() => !Profile.Busy.IsBusy, "the refusal has come");
            Assert.Same(first, card.currentTalent);
            game.Command("mend");
            Learn(screen);
            screen.Until(() => !Profile.Busy.IsBusy && card.currentTalent != first, "it is learned");
            screen.Until(() => Profile.Talents.Scholar.Has("gold") == gold - first.price.value, "it is paid");
            Assert.Equal(0, card.Stars);

            screen.Click("talents.units");
            Assert.All(Selector.Cards, unit => Assert.Equal(Skills.TalentType.Unit, unit.currentTalent.Type));
            screen.Frames(60);
            screen.Picture($"talents unit {culture}");
            screen.Click("talents.levels");
            screen.Frames(20);
            screen.Picture($"talents levels {culture}");
            screen.Click("tiers.accept");
            screen.Click("close");
            var last = Selector.Cards[^1];
            UIManager.Push<TalentsDialog>()!.SelectTalent(card.talentGroup.Id);
            Assert.Same(card, Selector.Selected);
            Profile.Talents.SelectTalent(last.talentGroup.Id);
            screen.Frames(60);
            screen.Picture($"talents last {culture}");
            screen.Click("talent." + last.talentGroup.Id);
            Assert.Same(last, Selector.Selected);
        }, culture);
    }

    /// <summary>
    /// Returns without waiting for the server's answer, so callers must wait themselves before they
    /// look at the card.
    /// </summary>
    private static void Learn(TestScreen screen)
    {
        screen.Click("talents.learn");
        screen.Click("confirm.accept");
    }
}
