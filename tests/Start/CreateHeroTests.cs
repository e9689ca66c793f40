/*
 * Plays the hero creation wizard through its race, class and name steps on a simulated screen,
 * with a scripted peer in place of the game server. Each test builds a Wizard, which starts a
 * project with a fixed race table, signs in user-1 and stands in as the game loader, so that
 * entering the game only stores the failure callback for the test to call. Peer answers are looked
 * up by method and path, so an answer has to be set before the click that asks for it. Results are
 * read from the screen, the recorded requests and static state such as HeroAPI and UserAPI.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;
using Quillmere.Shell;
using StartedScreen;
using Tests.Net;
using UI.HeroCreator;

namespace Tests.Start;

public class CreateHeroTests
{
    private const string AddHero = "POST /users/user-1/add-hero";

    [Fact]
    public async Task A_hero_is_created_once_however_often_the_entry_fails()
    {
        await using var server = await Peer.Start();
        TestScreen.Run(screen =>
        {
            using var wizard = new Wizard(screen, server.Host);
            wizard.ToName("human", "knight");
            screen.Type("Al");
            screen.Click("hero.create");
            screen.Until(() => screen.Shows("3 to 16 letters"), "the name is too short");
            screen.Click("warning.accept");
            // The two letters of "Al" are turned down by the client itself: no request has gone
            // out.
            Assert.Empty(server.Requests);

            // Refused by the server: the name stays, to be changed.
            server.Answers[AddHero] = (400, """{"code":"none","message":"<b>Taken</b>"}""");
            screen.Click("hero.name");
            // The field still holds "Al", so typing adds to it and gives "Aldric".
            screen.Type("dric");
            screen.Click("hero.create");
            // The refusal carries tags, and the escaped form is looked for: server text must
            // appear literally, not act as markup.
            screen.Until(() => screen.Shows(Markup.Escape("<b>Taken</b>")), "the server's refusal is shown");
            screen.Click("warning.accept");
            Assert.Equal("Aldric", screen.Get<TextInput>("hero.name").Text);

            server.Answers[AddHero] = (200, """{"heroId":"hero-2"}""");
            screen.Click("hero.create");
            // A second click, by position, straight after the first must not send another
            // add-hero.
            screen.Click(TestScreen.Centre(screen.Get<GameButton>("hero.create")));
            screen.Until(() => wizard.Entries.Count == 1, "the hero enters");
            // The hero exists on the server by now and only the entry fails, so the next click on
            // create has to enter again with hero-2 instead of posting a new hero.
            wizard.Entries[0]("No way in");
            screen.Until(() => screen.Shows("No way in"), "the failure is shown");
            screen.Picture("create-again");
            screen.Click("warning.accept");
            screen.Click("hero.create");
            screen.Until(() => wizard.Entries.Count == 2, "the hero enters again");
            // Two requests: the one refused with 400 and the one that made hero-2. Neither the
            // double click nor the second entry added a third.
            Assert.Equal((2, "hero-2"), (server.Requests.Count(r => r.StartsWith(AddHero)), HeroAPI.HeroId));
            Assert.Contains("\"raceId\":\"human\"", server.Requests.Last());

            // Whoever gives up finds the new hero among the others.
            wizard.Entries[1]("Still none");
            screen.Until(() => screen.Shows("Still none"), "the failure is shown");
            screen.Click("warning.accept");
            // Set before going back, so that the state read on the way out already holds the new
            // hero.
            server.Answers["GET /users/user-1/state"] = (200, """{"heroes":[{"heroId":"hero-2","name":"Aldric"}]}""");
            screen.Click("back");
            screen.Until(() => wizard.Closed == 1, "the wizard has closed");
            Assert.Equal("Aldric", Assert.Single(UserAPI.heroes).heroName);
        });
    }

    [Fact]
    public async Task A_hero_whose_answer_was_lost_enters_and_is_not_paid_for_twice()
    {
        await using var server = await Peer.Start();
        // A 500 leaves open whether the hero was made. The account's state decides: it lists
        // hero-2, so the wizard can enter with it without posting again.
        server.Answers[AddHero] = (500, "");
        server.Answers["GET /users/user-1/state"] = (200, """{"heroes":[{"heroId":"hero-1","name":"Brokk"},{"heroId":"hero-2","name":"Aldric"}]}""");
        TestScreen.Run(screen =>
        {
            using var wizard = new Wizard(screen, server.Host);
            // Known before the attempt, so finding Brokk in the state afterwards does not prove
            // that a new hero was made.
            Project.Get<UserState>().heroes.Add(new("hero-1", "Brokk", "dwarf", "warrior", 5, 0));
            wizard.ToName("human", "knight");
            screen.Type("Brokk");
            screen.Click("hero.create");
            screen.Until(() => screen.Shows("2009"), "an older hero of that name is not the new one");
            screen.Click("warning.accept");
            // Takes out hero-2, which the state read after the first attempt may have put in the
            // local list. Otherwise it would count as an older hero in the next attempt.
            Project.Get<UserState>().heroes.RemoveAll(hero => hero.heroId == "hero-2");
            // The trailing space must not keep the name from matching the server's "Aldric".
            screen.Get<TextInput>("hero.name").Text = "Aldric ";
            screen.Click("hero.create");
            screen.Until(() => wizard.Entries.Count == 1, "the hero enters");
            Assert.Equal("hero-2", HeroAPI.HeroId);
        });
    }

    [Fact]
    public void The_way_back_leads_through_all_steps() => TestScreen.Run(screen =>
    {
        using var wizard = new Wizard(screen);
        wizard.ToName("human", "knight");
        screen.Type("Aldric");
        screen.Click("back");
        Assert.True(screen.Shows("Knight") && screen.Shows("Priest"));
        screen.Press(Keys.Escape);
        Assert.True(screen.Shows("Humans"));
        screen.Press(Microsoft.Xna.Framework.Input.Keys.Enter); // takes the race in front
        screen.Frames(2);
        screen.Click("class.priest");
        // The name typed on the first visit is gone once the player has been back to the races.
        Assert.Equal("", screen.Get<TextInput>("hero.name").Text);
        // Three presses lead from Name to Class, from Class to Race, and then out. The last one
        // closes the wizard and adds no state, so the list below ends with Race.
        for (var i = 0; i < 3; i++) screen.Press(Keys.Escape);
        Assert.Equal(1, wizard.Closed);
        Assert.False(screen.Shows("Humans"));
        Assert.Equal("Race Class Name Class Race Class Name Class Race", string.Join(' ', wizard.States));
    });

    /// <summary>The price of the race alone is named; at the most heroes an account may have, the place for one costs more.</summary>
    [Theory]
    [InlineData("undead", 5, 150, 3, "This hero costs 150")]
    [InlineData("undead", 5, 149, 3, "not have enough")]
    [InlineData("undead", 5, 349, 1, "not have enough")]
    [InlineData("undead", 5, 350, 1, "This hero costs 150")]
    [InlineData("undead", 4, 999, 3, "level 5")]
    public async Task Noble_races_have_their_price(string race, int level, long crystals, int maxHeroes, string answer)
    {
        await using var server = await Peer.Start();
        // With one hero and room for one, undead needs 150 + 200 = 350 crystals: 349 is refused,
        // and 350 passes though only 150 is named. With room for three, 150 is enough.
        server.Answers["GET /crystals"] = (200, """{"addHero":200}""");
        TestScreen.Run(screen =>
        {
            using var wizard = new Wizard(screen, server.Host);
            PremiumAPI.RequestAll(null);
            screen.Until(() => PremiumAPI.IsLoaded, "the prices are known");
            var account = Project.Get<UserState>();
            (account.crystals, account.maxHeroes) = (crystals, maxHeroes);
            // This hero serves twice: its level is measured against the minimum of 5, where 4
            // fails even with 999 crystals, and it fills the account when maxHeroes is 1.
            account.heroes.Add(new("hero-1", "Brokk", "dwarf", "warrior", level, 0));
            wizard.Create.raceInfo.ChangeRace(true, race);
            wizard.Create.InitInterface();
            screen.Click("race.buy");
            screen.Until(() => screen.Shows(answer), answer);
            screen.Click("warning.accept");
            // Accepting the price moves on to the classes; accepting a refusal leaves the player
            // at the races.
            Assert.Equal(answer.Contains("costs") ? StartScreenState.Class : StartScreenState.Race, wizard.Create.CurrentState);
        });
    }

    private sealed class Wizard : IDisposable, IGameLoader
    {
        private const string Races = """
            [{"id":"human","classes":["warrior","knight","priest"]},
             {"id":"undead","classes":["witch"],"heroPrice":150,"restriction":{"$type":"Race.LevelRestriction","minLevel":5}}]
            """;
        private readonly TestScreen _screen;
        private readonly TestProject _game;

        /// <summary>
        /// The default host serves tests that only walk through the steps and need no answer.
        /// </summary>
        public Wizard(TestScreen screen, string server = "127.0.0.1:1")
        {
            _screen = screen;
            // Filled straight from the constant, so the steps do not depend on a race request.
            var races = new RaceToClassMap();
            races.ParseData([.. JsonNode.Parse(Races)!.AsArray()]);
            _game = new(server: server, install: b =>
            {
                b.RegisterModule<GameInstaller>();
                // Registered after the module because Autofac resolves a service to its last
                // registration.
                b.RegisterInstance(races).As<IRaceToClassMap>();
                // The test's using statement disposes this object, and Dispose then disposes the
                // game; the container must not do it as well.
                b.RegisterInstance(this).As<IGameLoader>().ExternallyOwned();
            });
            screen.Play(Project.Current);
            (LoginAPI.UserId, LoginAPI.Token) = ("user-1", "token");
            Create = Project.Current.Scenes.Lasting.Add(new CreateHero());
            // Both handlers are attached before InitInterface runs, so States includes the first
            // Race.
            Create.OnClose += () => Closed++;
            Create.OnStateChange += States.Add;
        }

        public CreateHero Create { get; }
        public List<StartScreenState> States { get; } = [];
        public int Closed { get; private set; }
        /// <summary>What each entry that was begun calls when it fails.</summary>
        public List<Action<string>> Entries { get; } = [];

        /// <summary>
        /// Opens the wizard and clicks through to the name step. The class must be one that the
        /// race table lists for the race, since its button is found by id. Tests type right
        /// afterwards without clicking the name field.
        /// </summary>
        public void ToName(string race, string heroClass)
        {
            Create.InitInterface();
            Create.raceInfo.ChangeRace(true, race);
            _screen.Click("race.select");
            _screen.Click("class." + heroClass);
            _screen.Frames(2);
        }

        /// <summary>
        /// Reports neither success nor failure: an entry stays open until the test calls its stored
        /// callback.
        /// </summary>
        public void LoadHeroInGame(Action? onEnd, Action<string> onFail, Action? onSignedOut) => Entries.Add(onFail);
        public void Dispose() => _game.Dispose();
    }
}
