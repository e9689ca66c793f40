/*
 * Builds the widget tree of the start screen and exposes the parts that change. It holds no state
 * of the game: StartScreenView attaches the clicks and decides after each change what is visible
 * and what the labels say. The names given to the buttons, such as "start.play", are set here as
 * well.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StartedScreen;

internal sealed class StartScreenLayout
{
    private const int Round = 50, Edge = 18, PlayWide = 72;
    private static readonly TextStyle Motto = new(Face.Title, 20, 0xFFE6B8);

    /// <summary>
    /// The As(out ...) calls fill the readonly fields while the tree is being built, which C#
    /// permits only inside the constructor. The four large buttons and the waiting sign lie in one
    /// box of 600 by 78, so they count on the view to show the fitting one.
    /// </summary>
    public StartScreenLayout() => Root = Layers(
        Column(-14,
            Picture(UI.Lettering.Title),
            Text(Say("start.screen.motto"), Motto).At(Spot.Top)).At(Spot.Top, top: 8).As(out Title),
        Layers(
            Large(Say("start.screen.tutorial")).Named("start.tutorial").As(out Tutorial),
            Large(Say("start.screen.play")).Named("start.play").As(out Play),
            Large(Say("start.screen.newhero")).Named("start.create").As(out Create),
            Large("").Named("start.buy").As(out CreateForCrystals),
            new UI.WaitingSign().At(Spot.Middle).As(out Waiting)).Sized(600, 78).At(Spot.Bottom, bottom: 16).As(out Buttons),
        Row(10,
            RoundButton("trash-can", Round, tip: Say("start.screen.deletehero.header")).Named("start.delete").As(out Delete))
            .At(Spot.BottomLeft, left: Edge, bottom: Edge),
        Row(10,
            RoundButton("person", Round, tip: Say("start.screen.guestaccount")).Named("start.account").As(out Account),
            Button("", icon: "person", size: 17).Named("start.logout").Tip(Say("start.screen.auth")).With(button => button.Label!.MaxWidth = WidestName).As(out Logout),
            RoundButton("cog", Round, tip: Say("settings.title")).Named("start.settings").As(out Settings),
            RoundButton("exit-door", Round, tip: Say("warning.quit")).Named("start.leave").As(out Leave)).At(Spot.BottomRight, right: Edge, bottom: Edge),
        Counter("crystal-growth", 0x7CC4FF, "", out Crystals).At(Spot.TopRight, right: Edge, top: Edge).As(out Purse)).Fill();

    /// <summary>Long names end in dots before they reach the large button.</summary>
    private const int WidestName = 140;

    public readonly Pile Root;
    /// <summary>
    /// Purse is the whole counter and is what gets hidden; Crystals is only the label with its
    /// number.
    /// </summary>
    public readonly Widget Title, Buttons, Waiting, Purse;
    /// <summary>
    /// CreateForCrystals and Logout begin without a caption, and StartScreenView writes theirs at
    /// each refresh.
    /// </summary>
    public readonly GameButton Tutorial, Play, Create, CreateForCrystals, Delete, Account, Logout, Settings, Leave;
    public readonly RichLabel Crystals;

    private static GameButton Large(string caption) => Button(caption, style: ButtonStyle.Primary, size: 32).Inside(PlayWide, 8, PlayWide, 8).At(Spot.Bottom);
}
