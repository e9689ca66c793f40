/*
 * Tests the dialogs for scouting, duels, hiring a bot's army and confirming an attack, without a
 * map behind them. Play loads a small scene holding the three dialogs on top of a test project and
 * hands the test a screen to click on and a line. What the dialogs send can be read from the line,
 * and what the test pushes into it reaches them as news from the server. Each test therefore goes
 * from showing a dialog, through news and clicks, to the messages sent.
 */
using System.Text.Json.Nodes;
using Autofac;
using ContentManagers;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using Player;
using QMNet;
using Quillmere.Shell;
using StrategicalMap;
using UI;
using UI.StrategicMap;

namespace Tests.Map;

/// <summary>The dialogs in which one hero meets another, or a bot.</summary>
public class MeetingTests
{
    /// <summary>
    /// The last argument is the separator of thousands: a comma in English, a no-break space in
    /// Russian.
    /// </summary>
    [Theory, InlineData("en-US", "Level: 4", ","), InlineData("ru-RU", "Уровень: 4", "\u00A0")]
    public void Scouting_tells_what_it_can(string culture, string level, string apart) => Play(culture, (screen, map) =>
    {
        var scouting = UIManager.GetComponent<ScoutDialog>()!;
        var attacked = new List<string>();
        scouting.targetSelected += attacked.Add;
        scouting.Show("bot-1", "<b>Wolves</b>", PictureTable.Load(Art.Path("pictures.json"))["units/wolf"], Tone.Enemy, isBot: true);
        screen.Frames(2);
        // The name comes with markup of its own and has to be shown literally, not in bold.
        Assert.True(screen.Shows(Markup.Escape("<b>Wolves</b>")));
        Assert.Equal("""{"$type":"Reflection.Scout","id":"bot-1"}""", map.Sent.Last());

        // Gold is told as a number of zeros, so 4 is shown as 10k, whereas mana, strength and unit
        // counts are plain numbers. Some units come without a count, with or without an exponent.
        map.Push("""
            {"$type":"Reflection.Scouted","level":"4","gold":"4","mana":"1350","strength":"2005","stamina":"1","intellect":"2","resistance":"0","army":[
                {"unitId":"wolf","count":"12","level":1}, {"unitId":"goblin","count":"","level":2,"exponent":"1"},
                {"unitId":"troll","count":"","level":8}, {"unitId":"dragon","count":"","level":15,"exponent":"6"},
                {"unitId":"archer","count":"1204","level":1}, {"unitId":"ent","count":"3","level":1}]}
            """);
        screen.Frames(2);
        screen.Picture("scouting-" + culture);
        Assert.True(screen.Shows(level) && screen.Shows("10k") && screen.Shows("×12"));
        Assert.All([$"1{apart}350", $"2{apart}005", $"×1{apart}204"], number => Assert.True(screen.Shows(number), number));
        screen.Click("scouting.attack");
        Assert.Equal(["bot-1"], attacked);
        Assert.Null(UIManager.GetCurrentDialog());
    });

    /// <summary>
    /// For a player of level 16, 18 is not yet dangerous but 19 is. The word strong makes even
    /// level 1 dangerous, yet not a level that is no number, which is shown as it came.
    /// </summary>
    [Theory]
    [InlineData(16, "18", "", false)]
    [InlineData(16, "19", "", true)]
    [InlineData(16, "1", "strong", true)]
    [InlineData(16, "ancient", "strong", false)]
    public void Who_is_far_above_the_player_is_dangerous(int own, string level, string attractiveness, bool expected)
    {
        using var texts = new TestProject();
        var report = new ScoutingReport().With(JsonNode.Parse($$"""{"level":"{{level}}","attractiveness":"{{attractiveness}}"}""")!, own);
        Assert.Equal((level, expected), (report.Level, report.IsDangerous));
    }

    /// <summary>
    /// Two zeros make 100 and seven make 10kk. Negative input counts as none, and a huge one is
    /// capped at eighteen zeros, which gives 1kkkkkk.
    /// </summary>
    [Theory]
    [InlineData("0", "1"), InlineData("2", "100"), InlineData("7", "10kk"), InlineData("-3", "1"), InlineData("2000000000", "1kkkkkk")]
    public void Gold_is_known_by_its_zeros(string zeros, string shown) =>
        Assert.Equal(shown, new ScoutingReport().With(JsonNode.Parse($$"""{"gold":"{{zeros}}"}""")!, 1).Gold);

    [Fact]
    public void A_challenger_is_shown_and_answered_once() => Play("en-US", (screen, map) =>
    {
        var scouting = UIManager.GetComponent<ScoutDialog>()!;
        var answers = new List<string>();
        scouting.Show("hero-2", "Maelis", PictureTable.Unknown, Tone.Enemy, isBot: false);
        scouting.ShowDuel();
        scouting.OnCancelDuel += () => answers.Add("declined");
        scouting.OnAcceptDuel += () =>
        {
            answers.Add("accepted");
            UIManager.Close();
        };
        // The scouting answer is not enough for a duel: the dialog goes on loading and names
        // nobody until the profile arrives. Level 7 from the profile then shows, not the 9 told
        // here.
        map.Push("""{"$type":"Reflection.Scouted","level":"9","userId":"u2","heroId":"hero-2"}""");
        screen.Frames(2);
        Assert.True(scouting.IsLoading && screen.Shows("??? challenges you"));

        scouting.OnDuelProfile(new("Brenna", "elf", "ranger", 4, 3, 2, 1, 7, 90, [new("elf", 0, 30, 1)]));
        screen.Frames(2);
        screen.Picture("challenged");
        Assert.True(screen.Shows("Brenna challenges you") && screen.Shows("Level: 7") && screen.Shows("×30"));
        Assert.False(screen.Get<GameButton>("scouting.attack").Visible || screen.Get<GameButton>("scouting.profile").Visible);
        screen.Click("duel.accept");
        // The duel has already been accepted, so showing it again and clicking the other button
        // must not add a second answer.
        scouting.ShowDuel();
        screen.Click("duel.cancel");
        Assert.Equal(["accepted"], answers);
    });

    [Fact]
    public void A_refused_challenge_is_told_and_can_be_tried_again() => Play("en-US", (screen, map) =>
    {
        var scouting = UIManager.GetComponent<ScoutDialog>()!;
        void Scout()
        {
            scouting.Show("hero-2", "Maelis", PictureTable.Unknown, Tone.Enemy, isBot: false);
            map.Push("""{"$type":"Reflection.Scouted","level":"1","userId":"u2","heroId":"hero-2"}""");
        }
        Scout();
        screen.Click("scouting.duel");
        Assert.Null(UIManager.GetCurrentDialog());
        // The dialog closes as soon as the duel is asked for, so the failure has to be told
        // outside it. Afterwards the way to ask must be open again.
        screen.Until(() => screen.Shows(I18N.Instance.GetString("net.noanswer")), "the failure is told");
        Scout();
        Assert.True(scouting.CanAskForDuel);

        // Who is attacked has no eyes for others.
        map.Push("""{"$type":"Reflection.HeroIsAttacked"}""");
        Assert.Null(UIManager.GetCurrentDialog());
    });

    [Fact]
    public void A_bots_army_is_hired_when_it_can_be_paid() => Play("en-US", (screen, map) =>
    {
        var diplomacy = UIManager.GetComponent<DiplomacyDialog>()!;
        I18N.Instance.SetServerStrings("ex.308=Not enough: {0}\nstuff.none.name=gold");
        // The player owns 500 gold, set in Play. A price of 501 is one too many and 500 is just
        // enough, while wood at 0 must not stand in the way.
        void Offer(long price) => diplomacy.Show("bot-1", [new("wolf", 12, 1), new("orc", 5, 1)], [new("wood", 0), new("gold", price)]);
        Offer(501);
        screen.Frames(2);
        screen.Click("diplomacy.accept");
        screen.Until(() => screen.Shows("Not enough: gold"), "the warning is there");
        screen.Picture("diplomacy");
        screen.Click("warning.accept");
        // Failing to pay only warns and sends nothing to the server; the offer stays open. Leaving
        // it with Escape counts as a refusal and is sent.
        Assert.Empty(map.Sent);
        screen.Press(Keys.Escape);
        Assert.Equal("""{"$type":"Reflection.RefuseBotArmy","botId":"bot-1"}""", Assert.Single(map.Sent));

        Offer(500);
        screen.Click("diplomacy.accept");
        Assert.Equal("""{"$type":"Reflection.AcceptBotArmy","botId":"bot-1"}""", map.Sent[^1]);
        Assert.False(screen.Shows("An offer"));
    });

    [Fact]
    public void A_shield_is_given_up_only_on_purpose() => Play("en-US", (screen, map) =>
    {
        var question = UIManager.GetComponent<AttackConfirmDialog>()!;
        // Attack before anybody has been named must do nothing, as the check for an empty line
        // further down confirms.
        question.Attack();
        question.Show("hero-2");
        screen.Frames(2);
        screen.Picture("attackconfirm");
        screen.Click("attackconfirm.cancel");
        question.Show("hero-2");
        // Being attacked takes the question away unanswered, so no challenge may go out for it.
        map.Push("""{"$type":"Reflection.HeroIsAttacked"}""");
        Assert.False(screen.Shows("Attack a hero?"));
        Assert.Empty(map.Sent);
        question.Show("hero-2");
        screen.Click("attackconfirm.accept");
        Assert.Equal("""{"$type":"Reflection.Challenge","opponentId":"hero-2"}""", Assert.Single(map.Sent));

        // He was attacked in the same moment: that his own challenge is refused does not end the battle.
        map.Push("""{"$type":"Reflection.AttackIsCancelled","reason":"busy"}""");
        // The scene opened last is the meeting, and its Attacks is a single instance, so this is
        // the very object that heard both messages.
        Assert.True(Project.Current.Scenes.Open[^1].Scope.Resolve<Attacks>().IsPending);
    });

    /// <summary>
    /// Order matters: the project has to exist before the player is read and the scene is loaded,
    /// and the test begins only when the dialogs are there.
    /// </summary>
    private static void Play(string culture, Action<TestScreen, Line> test) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(culture, install: b => b.RegisterModule<GameInstaller>());
        HeroAPI.ParsePlayer("""{"level":1,"skills":{"strength":3,"stamina":3,"intellect":2},"resources":[{"id":"gold","count":500}]}""");
        screen.Play(Project.Current);
        var line = new Line();
        Project.Current.Scenes.LoadOnTop("meeting", () => new Meeting(line));
        screen.Until(() => Project.Current.Scenes.IsLoaded("meeting"), "the dialogs are there");
        test(screen, line);
    });

    private sealed class Meeting(Line line) : Scene
    {
        protected override void Install(ContainerBuilder builder)
        {
            builder.RegisterModule<UIScenePlayerInstaller>();
            builder.RegisterType<ItemRenderer>();
            builder.RegisterType<BattlerUnits>();
            // The one line serves both as the way out for messages and as the source of events,
            // which lets a test play the server through it.
            builder.RegisterInstance(line).As<IReflectionNetManager>().As<IEventManager>();
            builder.RegisterInstance(StandIn.For<IContentAwaiter>());
            builder.RegisterInstance<IBattleNetManager>(new PlayedMap.Connections());
            builder.RegisterInstance(StandIn.For<IConnectionInstaller>());
            builder.RegisterType<Attacks>().SingleInstance();
        }

        protected override void Build(SceneObject root)
        {
            // These objects are what the tests fetch by type through UIManager, so a dialog left
            // out here would be null there.
            root.Add("scouting").Add(new ScoutDialog { Id = "scouting" });
            root.Add("attack").Add(new AttackConfirmDialog { Id = "attack" });
            root.Add("diplomacy").Add(new DiplomacyDialog { Id = "diplomacy" });
        }
    }
}
