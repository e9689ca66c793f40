/*
 * Builds the window in which a player rates with stars and is then sent on to one of two places.
 * Make lays out the widgets once, and its local Refresh alone decides what is seen, from the state
 * of the dialog. A click goes from a star to dialog.ActiveStars, and the window catches up when
 * the dialog raises Changed. The steps lie in one stack, and their conditions let exactly one be
 * visible.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Stars;

internal static class StarsCommentLayout
{
    private const int Width = 470, Emblem = 92;
    private const float BetweenStars = .07f;

    public static WindowFrame Make(StarsComment dialog)
    {
        var stars = Enumerable.Range(0, StarsComment.MostStars).Select(number => new StarElement(number)).ToArray();
        Widget step1, step2a, step2b;
        GameButton nextStep2, goToMarket, goToSupport, late;
        // The count at the last Refresh, kept by the closure so that newly lit stars can be told
        // from those already lit.
        var lit = 0;

        var frame = Window(Say("stars.comment.title"), Column(22,
            Layers(
                Step(Row(10, stars), "stars.comment.step1.description").As(out step1),
                Step(Picture(new Figure("laurels-trophy", Dye.Of(0xFFB52E), 0xFFB52E), Emblem), "stars.comment.step2.allstars").As(out step2a),
                Step(Picture(new Figure("scroll-quill", Dye.Of(Tone.ParchmentShade), Tone.ParchmentShade), Emblem), "stars.comment.step2.littlestars")
                    .As(out step2b)),
            Row(12,
                Button(Say("stars.comment.step2.button.later"), dialog.Late).Single().Named("stars.later").As(out late),
                Button(Say("warning.defaultaccept"), dialog.Accept, ButtonStyle.Primary).Single().Named("stars.accept").As(out nextStep2),
                Button(Say("stars.comment.step2.button.GooglePlay"), dialog.GoToMarket, ButtonStyle.Primary).Single().Named("stars.market").As(out goToMarket),
                Button(Say("stars.comment.step2.button.support"), dialog.GoToSupport, ButtonStyle.Primary).Single().Named("stars.support").As(out goToSupport))
                .At(Spot.Top)));

        // Stars are numbered from 0 but the dialog counts them, so a click on star 2 reports 3.
        foreach (var star in stars) star.OnClick += number => dialog.ActiveStars(number + 1);
        dialog.Changed += Refresh;
        // Changed tells only of later changes, so the first state has to be drawn by hand.
        Refresh();
        return frame;

        void Refresh()
        {
            var (count, isConfirmed, hasPage) = (dialog.currentCountActiveStars, dialog.IsConfirmed, dialog.Page != "");
            // From 2 lit stars to 5, stars 2, 3 and 4 get 0, .07 and .14, and those below get 0.
            foreach (var star in stars) star.SetSelection(star.number < count, Math.Max(0, star.number - lit) * BetweenStars);
            // Only after the loop, which still needs the old count.
            lit = count;
            (step1.Visible, step2a.Visible, step2b.Visible) = (!isConfirmed, isConfirmed && dialog.HasAllStars, isConfirmed && !dialog.HasAllStars);
            // Where there is nowhere to go, there is nothing to put off.
            (late.Visible, nextStep2.Visible) = (!isConfirmed || hasPage, !hasPage);
            (goToMarket.Visible, goToSupport.Visible) = (hasPage && dialog.HasAllStars, hasPage && !dialog.HasAllStars);
            // Without a star there is nothing to accept.
            nextStep2.Enabled = count > 0;
        }
    }

    private static Stack Step(Widget picture, string text) => Column(14,
        Layers(picture.At(Spot.Middle)).High(Emblem).FillWide(),
        Paragraph(Say(text), Width).Centred());
}
