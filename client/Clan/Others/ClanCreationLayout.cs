/*
 * Builds the window for founding a clan and ties it to its dialog. Typing and waiting switch the
 * button, a change of crystals renews the price, and both the button and the Entered event of the
 * title end in dialog.Create. Both refreshing methods also run once at the end, so that the window
 * is right before any event.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

internal static class ClanCreationLayout
{
    private const int Width = 440;

    public static WindowFrame Make(ClanCreationDialog dialog)
    {
        TextInput title, description;
        GameButton create;
        var price = new MultiStateResourceHolder();
        var frame = Window(Say("clan.creation.caption"), Column(8,
            Paragraph(Say("clan.creation.message"), Width),
            Text(Say("clan.creation.name"), TextStyle.Caption).Inside(0, 8, 0, 0),
            new TextInput { MostLetters = ClanCreationDialog.titleMaxLength, Hint = Say("clan.creation.placeholder") }.FillWide().Named("found.title").As(out title),
            Text(Say("clan.creation.description"), TextStyle.Caption).Inside(0, 8, 0, 0),
            new TextInput(manyLines: true) { Hint = Say("clan.creation.description-placeholder") }.FillWide().Named("found.description").As(out description),
            Button("", Create, ButtonStyle.Primary).Single().Named("found.create").At(Spot.Top, top: 10).As(out create)).Wide(Width));
        create.Content = Row(14, Text(Say("clan.button.create"), TextStyle.Label), price.On(Skin.Plate, 8, 1)).At(Spot.Middle);
        title.Changed += _ => Refresh();
        title.Entered += _ => Create();
        dialog.WaitingChanged += Refresh;
        dialog.Changed += ShowPrice;
        // The dialog keeps its frame, so without this the old texts would still stand there at the
        // next opening.
        dialog.Settled += () => title.Text = description.Text = "";
        ShowPrice();
        Refresh();
        return frame;

        void Create() => dialog.Create(title.Text, description.Text);
        void ShowPrice() => price.Init("crystal", dialog.Price, !dialog.CanPay);
        // "ab" is too short, "abc" will do, and "123" is refused as a number. Missing crystals
        // leave the button on, because the dialog answers the click with a warning.
        void Refresh() => create.Enabled = ClanCreationDialog.IsTitle(title.Text) && !dialog.Busy.IsBusy;
    }
}
