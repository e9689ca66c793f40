using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Player;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;
using UI;
using UI.Quests;

namespace Tests.Quests;

/// <summary>People of the stories speak, and the journal remembers. The practice server tells them.</summary>
public class TalkTests
{
    /// <summary>Waits for these words, and has not the patience to read them letter by letter.</summary>
    private static void Hear(TestScreen screen, string words)
    {
        screen.Until(() => screen.Has("teller.text") && screen.Get<RichLabel>("teller.text").Text.Contains(words), words);
        if (screen.Get<RichLabel>("teller.text").ShownLetters != null) screen.Click("teller.text");
    }

    private static void Read(TestScreen screen, params string[] texts)
    {
        foreach (var words in texts)
        {
            Hear(screen, words);
            screen.Click("teller.text");
        }
    }

    private static void Enter(TestScreen screen)
    {
        PlayedGame.AwaitWorld(screen);
        screen.Until(() => !screen.Screen.IsCovered(ScreenLayer.Notices), "nothing hides it");
    }

    [Fact]
    public async Task A_story_is_heard_answered_and_followed_to_its_end()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            game.Command("quest hens");
            Hear(screen, "seven dents in the straw");
            Assert.Null(screen.Get<RichLabel>("teller.text").ShownLetters); // the first tap shows all of it and closes nothing
            screen.Press(Keys.Escape);
            Hear(screen, "BOROWD");
            // All of the parchment leads on, also where nothing is written.
            var page = screen.Get<Pile>("teller.page");
            screen.Click(page.ToGlobal(new Point(page.Bounds.Width - 30, page.Bounds.Height - 20)));
            Assert.False(screen.Shows(I18N.Instance.GetString("warning.quitting.game")));
            Hear(screen, "Will you go");
            screen.Press(Keys.Escape); // a question stays
            screen.Click("teller.text");

            // What the server has not taken can be said again.
            game.Command("refuse give-answer ex.practice 1");
            screen.Click("teller.answer.0");
            screen.Until(() => !screen.Has("teller.text"), "the answer is given");
            Hear(screen, "Will you go");
            screen.Click("teller.answer.0");
            Read(screen, "camped right behind");
            Assert.Contains("0 of 1", screen.Get<GameButton>("hud.quest").Content is RichLabel line ? line.Text : "");

            // A battle hides the people of the stories, and they speak when it is over.
            var toggler = UIManager.GetComponent<UIToggler>()!;
            toggler.Disable();
            game.Command("deed defeat goblin");
            screen.Until(() => PlayedGame.Get<IHeroQuests>().GetDisplayableNodes().Any(), "the goblins have something to say");
            Assert.False(screen.Has("teller.text"));
            toggler.Enable();
            Read(screen, "We give up", "a hundred today");
            Hear(screen, "Take five");
            screen.Click("teller.answer.1");
            Read(screen, "NOT BOROWD");

            // The main interface is made anew, as with the next start of the game.
            PlayedGame.Get<IScenesManager>().LoadUI();
            Enter(screen);
            screen.Until(() => screen.Has("hud.quest"), "the story is still followed");
            screen.Click("hud.quest");
            screen.Frames(30);
            Assert.True(screen.Shows("Seven Hens"));
            Assert.Contains(screen.Get<Stack>("quests.page").Widgets, part => part is RichLabel { Text: "Speak with Old Marta" });
            game.Command("deed meet marta");
            UIManager.Close();
            Hear(screen, "count past five");
            screen.Click("teller.answer.0");
            Read(screen, "A hundred years old", "mended my fence");
            screen.Until(() => PlayedGame.Get<IHeroQuests>().GetQuestsCount() == 0, "the story ends");
            Assert.False(screen.Has("hud.quest"));

            // The next story comes after a while, which is counted down.
            UIManager.Close(); // the story has brought a new level
            UIManager.GetComponent<AvailableQuestsDialog>()!.OpenFor("elf", "lirael", () => { });
            screen.Until(() => screen.Has("offer.bell"), "she will have something");
            var offer = screen.Get<GameButton>("offer.bell");
            Assert.False(offer.Enabled);
            var before = offer.Label!.Text;
            Assert.StartsWith("The Bell Under the Lake (in ", before);
            screen.Frames(110);
            Assert.NotEqual(before, offer.Label.Text);
            screen.Frames(60 * 50);
            screen.Until(() => screen.Has("offer.kettle"), "all that there is for the hero is listed anew");
        });
    }

    [Fact]
    public async Task Two_stories_take_turns_and_what_a_broken_line_has_swallowed_is_said_later()
    {
        await using var game = await PlayedGame.Start("Rowena", pace: 1);
        game.Play(screen =>
        {
            Enter(screen);
            game.Command("quest hens");
            Hear(screen, "seven dents");
            game.Command("quest kettle");
            screen.Until(() => PlayedGame.Get<IHeroQuests>().GetDisplayableNodes().Count() == 2, "both want to speak");
            screen.Click("teller.text");
            Read(screen, "BOROWD");
            Hear(screen, "Will you go");
            screen.Click("teller.answer.0");
            Hear(screen, "something new to do"); // by now the player follows the other one
            screen.Click("teller.answer.0");
            Read(screen, "camped right behind", "Quiet!");
            Assert.Equal("hens", PlayedGame.Get<IHeroQuests>().ActiveQuestId);

            Hear(screen, "Forty years");
            game.Command("deaf bus 1");
            game.Command("deed defeat goblin");
            screen.Click("teller.text");
            screen.Until(() => PlayedGame.Get<IHeroQuests>().GetDisplayableNodes().Count() == 2, "what was missed has come");
            Hear(screen, "We give up");

            // News that overtake the list of the hero's quests are not undone by it.
            var (quests, isDone) = (PlayedGame.Get<IHeroQuests>(), false);
            game.Command("slow /quests 1 1");
            PlayedGame.Get<IEnumerable<ICatchUp>>().OfType<QuestCatchUp>().Single().CatchUp(_ => isDone = true);
            screen.IsHeldBack = true;
            screen.Frames(5);
            screen.IsHeldBack = false;
            Thread.Sleep(300); // by now the server has made its list
            game.Command("quest bell");
            screen.Until(() => isDone, "the quests are compared");
            Assert.True(quests.HasQuest("bell"));

            // What was read is read, also when the quest was fetched anew meanwhile.
            isDone = false;
            QuestsAPI.RefreshTakenQuests(() => isDone = true, quests, Assert.Fail);
            screen.Until(() => isDone, "the quests are there anew");
            Read(screen, "We give up");
            Hear(screen, "a hundred today");
        });
    }

    [Fact]
    public async Task People_offer_what_they_have_or_only_a_greeting()
    {
        await using var game = await PlayedGame.Start("Rowena", pace: 1);
        game.Play(screen =>
        {
            Enter(screen);
            var (dialog, greeted) = (UIManager.GetComponent<AvailableQuestsDialog>()!, 0);
            void Meet(string who) => dialog.OpenFor(who, who, () => greeted++);
            Meet("osric");
            screen.Until(() => greeted == 1, "he has only a word");
            Assert.False(dialog.IsShowing);

            // Whom the hero asks twice answers once, and a lost answer leaves nothing behind.
            game.Command("empty npc-quests 1");
            Meet("marta");
            screen.Frames(30);
            screen.Until(() => !dialog.IsShowing, "nobody can tell what she has");
            Meet("borin");
            Meet("marta");
            screen.Until(() => dialog.IsShowing, "she has something");
            Assert.False(screen.Has("offer.kettle"));
            screen.Click("offer.hens");
            Assert.False(dialog.IsShowing);
            Read(screen, "seven dents");
            Hear(screen, "BOROWD");

            // Of what the hero follows already the journal tells more.
            screen.Click("teller.text");
            Hear(screen, "Will you go");
            screen.Click("teller.answer.2");
            Read(screen, "So does winter");
            Meet("marta"); // he was asked to come back
            Hear(screen, "about breakfast");
            Assert.False(dialog.IsShowing);
        });
    }
}
