/*
 * Builds the window that asks for a typed word before a hero is deleted, and hands its widgets to
 * DeleteHeroWarning, which fills in the message, hooks up the buttons and decides when Delete is
 * enabled.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StartedScreen;

internal sealed class DeleteHeroLayout
{
    private const int Width = 440;

    /// <summary>
    /// The word serves only as a hint here; what is typed gets compared in DeleteHeroWarning.
    /// </summary>
    public DeleteHeroLayout(string word) => Frame = Window(Say("start.screen.deletehero.header"), Column(18,
        Paragraph("", Width).As(out Message),
        new TextInput { Hint = word, MostLetters = 40 }.Named("delete.word").As(out Input).FillWide(),
        Row(12,
            Button(Say("start.screen.deletehero.delete"), style: ButtonStyle.Primary).Named("delete.accept").As(out Delete),
            Button(Say("start.screen.deletehero.cancel")).Named("delete.cancel").As(out Cancel)).At(Spot.Top)));

    public readonly WindowFrame Frame;
    public readonly RichLabel Message;
    public readonly TextInput Input;
    public readonly GameButton Delete, Cancel;
}
