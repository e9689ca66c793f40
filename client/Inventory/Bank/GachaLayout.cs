/*
 * Lays out a fixed row of places for the chests dialog and, whenever the dialog changes, hands
 * each place its chest or null.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

internal static class GachaLayout
{
    private const int Gap = 12;

    public static WindowFrame Make(GachaHelper dialog)
    {
        RichLabel none;
        var slots = Enumerable.Range(0, GachaHelper.Slots).Select(_ => new GachaElement(dialog)).ToArray();
        var frame = Window(Say("ui.gacha"), Layers(
            Row(Gap, slots),
            Text(Say("gacha.none"), TextStyle.Dim).At(Spot.Middle).As(out none)));
        dialog.Changed += Refresh;
        // Whether chests can be taken or bought depends on Busy, too, not on the list alone.
        dialog.WaitingChanged += Refresh;
        Refresh();
        return frame;

        void Refresh()
        {
            // With three chests, places 3 and 4 get null and hide.
            foreach (var (i, slot) in slots.Index()) slot.Show(i < dialog.Gachas.Count ? dialog.Gachas[i] : null);
            none.Visible = dialog.Gachas.Count == 0;
        }
    }
}
