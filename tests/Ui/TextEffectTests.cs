/*
 * Checks how AnimatorLetter tells a text on a label: the first line stands at once, the rest
 * follows by letters, and the callback runs when all is told.
 */
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

public class TextEffectTests
{
    [Fact]
    public void A_story_is_told_letter_by_letter() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        screen.Play(Project.Current);
        var label = Paragraph("", 300).Hidden();
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(label);
        var (story, told) = (new AnimatorLetter(label), 0);

        story.StartAnimation("The first line stands\n<b>at once</b>.", () => told++);
        // Twenty frames pass without progress because the telling waits for a visible label.
        screen.Frames(20);
        Assert.Equal("", label.Text);
        label.Visible = true;
        screen.Frames(2);
        Assert.InRange(label.ShownLetters!.Value, "The first line stands".Length, "The first line stands".Length + 3);
        screen.Until(() => told == 1, "all is told");
        Assert.Null(label.ShownLetters);

        story.StartAnimation("One more\ntime.", () => told++);
        screen.Frames();
        story.StopAnimation();
        screen.Frames(40);
        // Stopping shows the whole text but does not call back, so told stays at 1.
        Assert.Equal((1, "One more\ntime.", null), (told, label.Text, label.ShownLetters));
        // With no line break all of it is first line, so one frame ends it.
        story.StartAnimation("Short.", () => told++);
        screen.Frames();
        Assert.Equal(2, told);
    });
}
