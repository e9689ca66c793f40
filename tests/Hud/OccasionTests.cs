/*
 * Checks that a dialog queued with Occasions opens only when nothing hides or covers it. One
 * dialog, "feast", is queued while obstacles take over from one another: the disabled interface,
 * the loading screen, the end of a dungeon, and later a duel. It must stay away until the last has
 * gone.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using UI;

namespace Tests.Hud;

public class OccasionTests
{
    [Fact]
    public async Task Windows_that_come_by_themselves_wait_until_they_can_be_seen()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var loader = Project.Get<ILoader>();
            PlayedGame.AwaitWorld(screen);
            var (toggler, occasions) = (UIManager.GetComponent<UIToggler>()!, UIManager.GetComponent<Occasions>()!);
            var feast = Project.Current.Scenes.Find(SceneNames.UI)!.Root.Add("feast").Add(new UIDialog { Id = "feast" });
            toggler.Disable();
            occasions.Await(feast);
            // Queued twice on purpose: after it has been shown and closed once, it must not come
            // back.
            occasions.Await(feast);
            screen.Frames(5);
            Assert.Null(UIManager.GetCurrentDialog());
            // The next scene enables the interface while it still loads.
            loader.Enable();
            toggler.Enable();
            screen.Frames(5);
            Assert.Null(UIManager.GetCurrentDialog());
            game.Command("""push map {"$type":"Reflection.MissionCompleted"}""");
            screen.Until(() => screen.Get<GameButton>("outcome.leave").IsSeen(), "the end of a dungeon is told");
            // The message of the dungeon's end is not a current dialog, so the null below does not
            // mean that the screen is free.
            loader.Disable();
            screen.Frames(5);
            Assert.Null(UIManager.GetCurrentDialog());
            screen.Press(Keys.Enter);
            screen.Until(feast.IsShowing, "nothing lies over the screen");
            UIManager.Close();
            screen.Frames(5);
            Assert.Null(UIManager.GetCurrentDialog());

            game.Command("duel");
            screen.Until(() => screen.Has("duel.accept"), "somebody waits for an answer");
            // Here an open dialog is in the way, and the feast follows once the duel is declined.
            occasions.Await(feast);
            screen.Frames(5);
            Assert.False(feast.IsShowing());
            screen.Click("duel.cancel");
            screen.Until(feast.IsShowing, "there is time for it");
        });
    }
}
