/*
 * Builds the panel that tells how a dungeon ended. The heads for win and loss are stacked in the
 * same spot and handed out through the out parameters, because nothing here chooses between them.
 */
using Engine.Painting;
using Engine.Widgets;
using Myra.Graphics2D;
using static Engine.Widgets.Ui;

namespace Dungeon;

internal static class OutcomeLayout
{
    private const int Emblem = 84;

    /// <summary>
    /// The text widget belongs to the caller, who can still write to it after the layout is built.
    /// </summary>
    public static Widget Make(RichLabel text, Action close, out Widget win, out Widget loss) => Layers(Shade(),
        Column(16,
            Layers(
                Head("trophy", Tone.Gilt, Skin.Ribbon, "dungeon.outcome.win").As(out win),
                Head("death-skull", 0xB8A8A0, Skin.Panel, "dungeon.outcome.loss").As(out loss)).At(Spot.Top),
            text,
            Button(Say("dungeon.outcome.leave"), close, ButtonStyle.Primary, "exit-door").Named("outcome.leave").At(Spot.Top))
            .On(Skin.Parchment, 44, 26).At(Spot.Middle)).Fill();

    private static Stack Head(string icon, uint colour, IBrush ground, string caption) => Column(10,
        new Drawn(Skin.Figure(new(icon, Dye.Of(colour), colour), Emblem), Emblem, Emblem).At(Spot.Top),
        Text(Say(caption), TextStyle.Title).On(ground, 34, 7).At(Spot.Top));
}
