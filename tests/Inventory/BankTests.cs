/*
 * Plays the bank and the chest window through a real client against the practice server: buying,
 * refusals, broken lines, pushed chest messages, missing prices and the way from a battle to the
 * bank. Most tests run through Visit, which starts a game for one hero and waits for the world;
 * the others start the game themselves because they need commands before it or other settings.
 * Clicks act on the client, game.Command changes the server, and screen.Until bridges the time
 * until the client has heard of it. The crystal sums all start from 500.
 */
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;
using UI;
using UI.Inventory;

namespace Tests.Inventory;

/// <summary>The bank and the chests, on the practice server.</summary>
public class BankTests
{
    /// <summary>
    /// Looked up at each use, so a value kept in a local such as before is needed to see a change.
    /// </summary>
    private static long Gold => PlayedGame.Get<IHeroResources>().Money;
    private static Bank Bank => UIManager.GetComponent<Bank>()!;
    private static GachaHelper Chests => UIManager.GetComponent<GachaHelper>()!;

    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public Task Crystals_buy_gold_premium_time_and_shields(string culture) => Visit(culture, (screen, game) =>
    {
        screen.Click("menu.bank");
        screen.Frames(150); // all is painted
        screen.Picture($"bank {culture}");
        var before = Gold;
        screen.Click("bank.gold");
        screen.Frames(150); // all is painted
        screen.Picture($"bank gold {culture}");
        var purse = screen.Get<GameButton>("bank.buy.purse");
        purse.Press();
        purse.Press(); // the second half of a double click
        screen.Until(() => Gold > before && !Bank.Busy.IsBusy, "the gold has come");
        // Two presses must make one purchase: 50 gold for 10 crystals leaves 490 of 500, while a
        // second one would leave 480.
        Assert.Equal((before + 50, 490), (Gold, UserAPI.crystals));

        screen.Click("bank.cancel");
        screen.Click("bank.premium");
        screen.Frames(150); // all is painted
        screen.Picture($"bank premium {culture}");
        screen.Click("bank.buy.month");
        // Both are awaited, because the next purchase needs a bank that is no longer busy.
        screen.Until(() => UserAPI.premium == "month" && !Bank.Busy.IsBusy, "the account is a premium one");
        screen.Frames(10);
        screen.Picture($"bank poorer {culture}");
        Bank.OpenBuyForms(BankNames.gold); // another list takes the place of this one
        Assert.True(screen.Get<GameButton>("bank.buy.cart").IsSeen());
        Assert.False(screen.Get<GameButton>("bank.buy.week").IsSeen());
        // The month has cost 300, so 490 has become 190, ten short of the price of the cart.
        screen.Click("bank.buy.cart");
        screen.Until(() => screen.Shows(I18N.Instance.GetString("warning.notenoughcrystal")), "190 crystals are not 200");
        screen.Click("warning.accept");

        Bank.OpenBuyForms(BankNames.crystal); // nobody sells them
        // The refused order must cost nothing and free the bank again. The second click then pays
        // once: 190 - 60 = 130.
        game.Command("refuse /exchange-crystals-to-shield");
        screen.Click("bank.buy.day");
        screen.Until(() => !Bank.Busy.IsBusy, "it is refused");
        screen.Click("bank.buy.day");
        screen.Until(() => UserAPI.crystals == 130, "the shield is paid");
        // The payment and the protection are awaited apart, as the hero's state need not change in
        // the same moment as the crystals.
        screen.Until(() => PlayedGame.Get<IHeroStateHolder>().Stats.ShieldDuration > 0, "it protects");
    });

    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public Task Chests_are_waited_for_or_bought(string culture) => Visit(culture, (screen, game) =>
    {
        screen.Until(() => Chests.Gachas.Count == 5, "the first chests are handed out");
        // Of the five chests one counts as news; looking at the window below brings the count to
        // 0.
        Assert.Equal(1, Chests.News.GetTotalCount(true));
        screen.Click("menu.chests");
        screen.Frames(150); // all is painted
        screen.Picture($"chests {culture}");
        Assert.Equal(0, Chests.News.GetTotalCount(true));

        var before = Gold;
        game.Command("refuse /gacha");
        screen.Click("chest.take.wicker");
        screen.Until(() => !Chests.Busy.IsBusy, "it is refused");
        // After the refusal the chest itself is clicked instead of its button, so both ways of
        // taking it are tried.
        screen.Click("chest.wicker");
        // Gold alone would not do: the chest must also have begun a new wait, or the next check of
        // its button could come too early.
        screen.Until(() => Gold > before && !GachaHelper.IsReady(Find("wicker")), "it is emptied and begins anew");
        Assert.False(screen.Get<GameButton>("chest.take.wicker").Enabled);
        // The button may not exist yet, so Find with a null check is used here, and the wait goes
        // on until it is there and seen.
        screen.Until(() => screen.Screen.Desktop.Find<GameButton>("reward.take")?.IsSeen() == true, "what was in it is dealt");
        screen.Frames(30);
        screen.Picture($"chest opened {culture}");
        screen.Click("reward.take");

        // Dear chests lead to the bank, the others are bought.
        game.Command("crystals -480");
        // 20 crystals are too few for the royal chest but enough for the iron one, which costs 12.
        screen.Until(() => UserAPI.crystals == 20, "the crystals are spent");
        screen.Click("chest.buy.royal");
        screen.Click("warning.accept");
        // Form is null while no list of offers is open, so the bank must show its first page.
        screen.Until(() => UIManager.GetCurrentDialog() is Bank { Form: null }, "the bank is open");
        screen.Click("back");
        // Taken before the purchase. The later comparison of waitTil needs a new entry in the
        // list: if the same object were changed in place, first would change with it and the wait
        // would never end.
        var (things, first) = (PlayedGame.Get<IHeroBag>().BagSlots, Find("iron"));
        screen.Click("chest.buy.iron");
        screen.Until(() => screen.Screen.Desktop.Find<GameButton>("warning.accept") != null, "it is asked");
        screen.Frames(20);
        screen.Picture($"chest question {culture}");
        screen.Click("warning.accept");
        // 20 - 12 = 8 crystals, and one more slot of the bag is in use.
        screen.Until(() => UserAPI.crystals == 8 && PlayedGame.Get<IHeroBag>().BagSlots == things + 1, "its contents are in the bag");
        screen.Until(() => Find("iron").waitTil > first.waitTil, "its time begins anew");
        screen.Click("reward.take");

        // While the question is read the chest becomes ready: nobody pays for it any more.
        screen.Click("chest.buy.wooden");
        screen.Until(() => screen.Screen.Desktop.Find<GameButton>("warning.accept")?.IsSeen() == true, "it is asked");
        game.Command("chest wooden");
        // The client must know that the chest is ready before the question is accepted, or this
        // would be an ordinary purchase.
        screen.Until(() => GachaHelper.IsReady(Find("wooden")), "it is ready");
        var gold = Gold;
        screen.Click("warning.accept");
        // Nothing is expected to happen, so there is nothing to wait for; the frames give a wrong
        // purchase time to show itself.
        screen.Frames(30);
        // The gold is unchanged and the chest still ready, so accepting the outdated question has
        // neither emptied it nor begun a new wait.
        Assert.Equal((gold, true), (Gold, GachaHelper.IsReady(Find("wooden"))));
    });

    [Theory, InlineData("deaf bus 1"), InlineData("drop bus")]
    public Task What_was_in_a_chest_is_shown_though_the_line_was_down(string trouble) => Visit("en-US", (screen, game) =>
    {
        screen.Until(() => Chests.Gachas.Count == 5, "the first chests are handed out");
        screen.Click("menu.chests");
        var (before, window) = (Gold, Chests);
        // The trouble comes before the click, so the chest is taken while the line is already
        // disturbed. The reward must still be shown, whichever way the client learns of it.
        game.Command(trouble);
        screen.Click("chest.take.wicker");
        screen.Until(() => screen.Screen.Desktop.Find<GameButton>("reward.take")?.IsSeen() == true, "what was in it is dealt");
        // The gold is already counted when the reward is seen, before the player takes it.
        Assert.True(Gold > before);
        screen.Click("reward.take");
        Assert.Same(window, UIManager.GetCurrentDialog()); // nothing had to be made anew
    });

    [Fact]
    public Task Chests_follow_whatever_another_server_says_of_them() => Visit("en-US", (screen, game) =>
    {
        screen.Until(() => Chests.Gachas.Count == 5, "the first chests are handed out");
        string Seen() => string.Join(' ', Chests.Gachas.Select(gacha => gacha.id));
        var before = Seen();
        // This message takes the chest out of the list, so five become four.
        game.Command("""push bus {"$type":"UserEvents.GachaReady","id":"iron"}""");
        screen.Until(() => Chests.Gachas.Count == 4, "one is gone");
        game.Command("""push bus {"$type":"UserEvents.GachaAdded","gacha":{"id":"iron","item":{"id":"i","price":{"resourceId":"crystal","count":12}}}}""");
        // Comparing the whole row of ids also checks the order: iron returns to its old place and
        // not to the end.
        screen.Until(() => Seen() == before, "it is back in its place");
        // One chest was ready from the start, and iron is the second.
        Assert.Equal(2, Chests.News.GetTotalCount(true)); // without a time it is ready

        // There are more than places, and prices may be in anything.
        game.Command("""push bus {"$type":"UserEvents.GachaAdded","gacha":{"id":"odd","waitTil":9999999999999,"item":{"id":"o","price":{"resourceId":"wood","count":900}}}}""");
        // The row holds five. The new chest stands first, and wicker, one of the first five, is no
        // longer listed.
        screen.Until(() => Seen() == "odd wooden iron gilded royal", "the row is full");
        screen.Click("menu.chests");
        screen.Click("chest.buy.odd");
        screen.Until(() => screen.Shows("You do not have enough"), "there is no wood");
        screen.Click("warning.accept");
        // Too little wood leads to the bank just as too few crystals do.
        Assert.IsType<Bank>(UIManager.GetCurrentDialog());
    });

    [Fact]
    public async Task Prices_that_have_not_come_are_asked_for_again()
    {
        await using var game = await PlayedGame.Start("Rowena");
        // Sent before the client plays, so that it finds no prices from its first question on.
        game.Command("empty /crystals 1000");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Click("menu.bank");
            // The sign must go although nothing has come, or the player would wait without end.
            screen.Until(() => !IsWaiting(screen), "the player hears that there are no prices");
            screen.Click("bank.gold");
            // Checked right after the click, without a frame between: opening a list without
            // prices starts a new question at once.
            Assert.True(IsWaiting(screen));
            game.Command("mend");
            // Nothing is clicked after the server is mended, so the window has to ask again by
            // itself.
            screen.Until(() => screen.Screen.Desktop.Find<GameButton>("bank.buy.purse")?.IsSeen() == true, "the offers are there");
            Assert.False(IsWaiting(screen));
        });
    }

    [Fact]
    public async Task A_battle_leads_to_the_bank_and_goes_on_until_its_end()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            // One crystal is left, too few for the safe flight, so accepting the question leads to
            // the bank.
            game.Command("crystals -499");
            game.Command("attack sure");
            screen.Until(() => screen.Screen.Desktop.Find<GameButton>("battle.retreat")?.IsSeen() == true, "the battle has begun");
            // The battle's buttons can be there while the loading screen still covers them.
            screen.Until(() => !Project.Get<ILoader>().IsShown, "it is seen");
            screen.Frames(150);
            screen.Click("battle.retreat");
            screen.Click("flee.safe");
            screen.Click("warning.accept");
            Assert.IsType<Bank>(UIManager.GetCurrentDialog());
            screen.Click("close");
            // Closing the bank leads back to the battle, and the next click shows that retreat can
            // still be chosen.
            Assert.Null(UIManager.GetCurrentDialog());
            screen.Click("battle.retreat");
            Assert.True(screen.Get<GameButton>("flee.unsafe").IsSeen());

            // The bank is opened a second time so that the end of the battle finds it lying on
            // top.
            screen.Click("flee.safe");
            screen.Click("warning.accept");
            Assert.IsType<Bank>(UIManager.GetCurrentDialog());
            game.Command("""push battle {"$type":"Battle.Finished","status":"retreat"}""");
            screen.Until(() => UIManager.GetCurrentDialog() == null, "nothing lies over the outcome");
            // The battle's end closes the dialog but must not already have led on to the map.
            Assert.False(Project.Current.Scenes.IsLoaded(SceneNames.StrategicMap));
        }, isWhole: true);
    }

    /// <summary>
    /// A sign counts only while it is seen; a hidden one may stay on the desktop.
    /// </summary>
    private static bool IsWaiting(TestScreen screen) => screen.Screen.Desktop.All().OfType<WaitingSign>().Any(sign => sign.IsSeen());

    /// <summary>
    /// Asks the list anew each time, because its entries can be replaced, and throws when there is
    /// no chest of that id.
    /// </summary>
    private static UserGacha Find(string id) => Chests.Gachas.First(gacha => gacha.id == id);

    /// <summary>
    /// Waits for the world before the test begins, since the menus and the hero's state are used
    /// from its first line on.
    /// </summary>
    private static async Task Visit(string culture, Action<TestScreen, PlayedGame> test)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            test(screen, game);
        }, culture);
    }
}
