/*
 * Checks the decisions of the start screen without its scenes: which button it offers, when it
 * waits, when a guest account is made and when a hero enters. Each test builds a Desk, which hands
 * itself to the screen as authorisation, game loader and warning message, so that these calls end
 * in counters and lists. The account's state comes either from Know, which parses it on the spot,
 * or from the scripted peer while the game is stepped with Until. Callbacks of entries and
 * questions wait in their lists until the test calls them.
 */
using QMNet;
using QMNet.Authorization;
using StartedScreen;
using Tests.Net;

namespace Tests.Start;

public class StartScreenTests
{
    [Fact]
    public async Task An_account_is_never_replaced_by_a_new_guest()
    {
        await using var server = await Peer.Start();
        using var desk = new Desk(server.Host);
        // Nothing is offered before the server has told who this is.
        Assert.Equal((StartButton.None, true), (desk.Screen.Button, desk.Screen.IsWaiting));
        // Pressed too early: the account is not known yet, so this must neither enter nor make a
        // guest.
        desk.Screen.EnterTutorial();
        desk.Know("""{"superHeroId":"legend"}""");
        Assert.Equal((StartButton.Tutorial, StartScreenState.Tutorial), (desk.Screen.Button, desk.States[^1]));
        desk.Screen.EnterTutorial();
        desk.Screen.EnterTutorial();
        // Three presses give one entry: the first came too early, and the third found the second
        // still entering.
        Assert.Equal((0, "legend", true, 1), (desk.Guests, HeroAPI.HeroId, HeroAPI.IsSuperHero, desk.Entries.Count));
    }

    /// <summary>Else a guest whom the server has forgotten could never play again.</summary>
    [Fact]
    public async Task A_refused_account_gives_way_only_when_the_player_says_so()
    {
        await using var server = await Peer.Start();
        server.Answers["GET /users/guest/state"] = (200, """{"superHeroId":"legend"}""");
        using var desk = new Desk(server.Host);
        // A server error and a refusal reach different callbacks. Only 401 means that the account
        // is refused, so a passing fault with 500 cannot cost the player his account.
        foreach (var (status, outcome) in ((int, string)[])[(500, "failed"), (401, "refused")])
        {
            server.Answers["GET /users/user-1/state"] = (status, "");
            var heard = "";
            UserAPI.GetUserState(null, _ => heard = "failed", () => heard = "refused");
            desk.Game.Until(() => heard != "");
            Assert.Equal(outcome, heard);
        }
        var asked = 0;
        desk.Screen.OnAccountRefused += () => asked++;
        desk.Screen.OfferNewAccount();
        desk.Screen.EnterTutorial();
        desk.Screen.LoginOrRegisterListener();
        // Each of the three ways asks the player, and none of them makes a guest or drops user-1.
        Assert.Equal((3, 0, "user-1"), (asked, desk.Guests, LoginAPI.UserId));

        desk.Screen.SignInAsGuest();
        // The second call comes while the first is under way and must not make a second guest.
        desk.Screen.SignInAsGuest();
        desk.Game.Until(() => desk.Entries.Count == 1);
        Assert.Equal((1, "guest", "legend"), (desk.Guests, LoginAPI.UserId, HeroAPI.HeroId));
    }

    [Fact]
    public async Task A_new_player_becomes_a_guest_and_leads_the_legend()
    {
        await using var server = await Peer.Start();
        server.Answers["GET /users/guest/state"] = (200, """{"superHeroId":"legend"}""");
        using var desk = new Desk(server.Host, hasUser: false);
        // With nobody signed in there is no state to wait for, so the tutorial is offered at once.
        Assert.Equal(StartButton.Tutorial, desk.Screen.Button);
        desk.Screen.EnterTutorial();
        desk.Game.Until(() => desk.Entries.Count == 1);
        Assert.Equal((1, "legend", true), (desk.Guests, HeroAPI.HeroId, desk.Screen.IsEntering));

        // Nobody is signed in any more: the way is open again.
        desk.Entries[0].OnSignedOut!();
        Assert.Equal((false, StartButton.Tutorial), (desk.Screen.IsWaiting, desk.Screen.Button));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public async Task Who_gives_up_while_his_account_is_made_is_not_registered(bool givesUp, int registered)
    {
        await using var server = await Peer.Start();
        server.Answers["GET /users/guest/state"] = (200, """{"maxHeroes":2}""");
        using var desk = new Desk(server.Host, hasUser: false);
        var count = 0;
        // Assert.Fail as the failure handler means that giving up must not be reported as a
        // failure either.
        desk.Screen.WithAccount(() => count++, Assert.Fail);
        // The guest's state is still on its way here, since answers arrive only while the game is
        // stepped. Giving up now drops the callback, yet the screen still goes on to offer a new
        // hero.
        if (givesUp) LoginAPI.AuthConfig.GiveUp();
        desk.Game.Until(() => desk.Screen.Button == StartButton.CreateHero);
        Assert.Equal(registered, count);
    }

    [Fact]
    public async Task A_guest_without_a_legend_goes_on_to_the_choice_of_heroes()
    {
        await using var server = await Peer.Start();
        // No superHeroId in the state, so there is nobody to enter the tutorial with.
        server.Answers["GET /users/guest/state"] = (200, """{"maxHeroes":2}""");
        using var desk = new Desk(server.Host, hasUser: false);
        desk.Screen.EnterTutorial();
        desk.Game.Until(() => desk.Screen.Button == StartButton.CreateHero);
        Assert.Equal((false, StartScreenState.ChooseHero), (desk.Screen.IsWaiting, desk.States[^1]));
    }

    [Fact]
    public async Task The_button_says_what_can_be_done_with_who_stands_in_front()
    {
        await using var server = await Peer.Start();
        server.Answers["GET /crystals"] = (500, "");
        using var desk = new Desk(server.Host);
        desk.Know("""{"heroes":[{"heroId":"a","name":"Ada"}],"maxHeroes":2,"crystals":200}""");
        Assert.Equal(StartButton.Play, desk.Screen.Button);
        // No place has come to rest in front, so nothing is offered, not even deletion.
        desk.Screen.SwitchToHero(false, "");
        Assert.Equal((StartButton.None, false), (desk.Screen.Button, desk.Screen.CanDelete));
        desk.Screen.SwitchToHero(true, HeroStarted.None);
        // One hero of two allowed leaves a free place, so creating costs no crystals.
        Assert.Equal(StartButton.CreateHero, desk.Screen.Button);
        desk.Screen.DeleteHero();
        desk.Screen.EnterTheGame();
        // With an empty place in front, deleting and entering both do nothing.
        Assert.Empty(desk.Entries);

        // The second hero reaches maxHeroes of 2, and from here on a further place has to be
        // bought.
        UserAPI.heroes.Add(new("b", "Bo", "elf", "mage", 1, 0));
        desk.Screen.SwitchToHero(true, HeroStarted.None);
        Assert.Equal(StartButton.CreateHeroForCrystals, desk.Screen.Button);
        desk.Screen.CreateNewHeroForCrystals(); // nobody knows the price yet
        Assert.Empty(desk.Questions);
        server.Answers["GET /crystals"] = (200, """{"addHero":200}""");
        desk.Game.Until(() => PremiumAPI.IsLoaded);
        desk.Screen.CreateNewHeroForCrystals();
        UserAPI.crystals = 199;
        desk.Screen.CreateNewHeroForCrystals();
        // With 200 crystals for a price of 200 the question can be accepted; with 199 it comes
        // without a handler, as a mere notice.
        Assert.Equal([true, false], desk.Questions.Select(q => q.Accept != null));
        desk.Questions[0].Accept!();
        // Accepting hides the screen and raises OnCreateHero once; returning shows the screen
        // again.
        Assert.Equal((false, 1), (desk.Screen.IsShown, desk.Creations));
        desk.Screen.ReturnToHeroSelect();
        Assert.True(desk.Screen.IsShown);
    }

    [Fact]
    public void One_click_enters_once_and_a_failure_opens_the_way_again()
    {
        using var desk = new Desk("127.0.0.1:1");
        desk.Know("""{"heroes":[{"heroId":"a","name":"Ada"}]}""");
        desk.Screen.SwitchToHero(true, "a");
        desk.Screen.EnterTheGame();
        // While "a" is entering, turning to "b" and pressing again changes nothing: HeroId stays
        // "a" and there is one entry.
        desk.Screen.SwitchToHero(true, "b");
        desk.Screen.EnterTheGame();
        Assert.Equal(("a", StartButton.None), (HeroAPI.HeroId, desk.Screen.Button));
        Assert.Single(desk.Entries).OnFail("lost");
        Assert.Equal((StartButton.Play, "lost"), (desk.Screen.Button, desk.Game.Errors[^1]));

        // A ban is caught before the loader is called, so the number of entries stays at one.
        Project.Get<UserState>().isBanned = true;
        desk.Screen.EnterTheGame();
        Assert.Single(desk.Entries);
        Assert.Contains("(2015)", desk.Game.Errors[^1]);
    }

    /// <summary>A start screen whose every way out is watched.</summary>
    private sealed class Desk : AbstractAuth, IGameLoader, IWarningMessage, IDisposable
    {
        public Desk(string host, bool hasUser = true) : this(new SignedInGame(host), hasUser) { }

        private Desk(SignedInGame game, bool hasUser) : base(null!)
        {
            Game = game;
            // Clears the sign-in before the screen is built, so that the screen starts out with
            // nobody known.
            if (!hasUser) LoginAPI.ClearPlayerPrefs();
            Screen = new(game, this, this, this);
            // Attached after construction: States holds only changes that come later.
            Screen.OnStateChange += States.Add;
            Screen.OnCreateHero += () => Creations++;
        }

        public SignedInGame Game { get; }
        public StartScreen Screen { get; }
        public List<StartScreenState> States { get; } = [];
        public List<(Action<string> OnFail, Action? OnSignedOut)> Entries { get; } = [];
        public List<(string Text, Action? Accept)> Questions { get; } = [];
        public int Guests, Creations;

        /// <summary>The server tells the account's state.</summary>
        public void Know(string state)
        {
            Project.Get<UserState>().Parse(Json.TryParse(state)!);
            Screen.Init();
        }

        public void LoadHeroInGame(Action? onEnd, Action<string> onFail, Action? onSignedOut = null) => Entries.Add((onFail, onSignedOut));

        /// <summary>
        /// Succeeds at once. The account is set before onSuccess runs, since what follows asks for
        /// the state under the id "guest".
        /// </summary>
        public override void LoginAnonymous(Action? onSuccess, Action<string>? onFail)
        {
            Guests++;
            LoginAPI.AuthConfig.TrySetAccount("guest", "token", LoginType.Anonymous);
            onSuccess?.Invoke();
        }

        public override void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail) { }
        public override void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail) { }
        /// <summary>
        /// The handler is kept even when it is null, which is how tests tell a notice from a
        /// question.
        /// </summary>
        public void Show(string warning, Action? handler = null) => Questions.Add((warning, handler));
        public void Show(string warning, string acceptText, Action? handler = null) => Questions.Add((warning, handler));
        public void Show(string warning, string acceptText, string cancelText, Action? handler = null) => Questions.Add((warning, handler));

        public void Dispose()
        {
            // The screen goes first, as it was built upon the game.
            Screen.Dispose();
            Game.Dispose();
        }
    }
}
