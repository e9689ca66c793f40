/*
 * Makes the widgets for cards of creatures, either a single card or the table of army slots. Each
 * widget puts a function into the Looks of its ArmyItem, and the item calls it when its contents
 * change. MakeSlots rebuilds the table when the army reports a new set of cards, while a change
 * within a slot redraws just that slot.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Troops;

/// <summary>The widgets of cards of creatures. They follow what their card shows.</summary>
public static class ArmyCards
{
    public const int Size = 70;
    private const int SlotSize = 76, Gap = 12, Between = 7, RowWidth = 883, FewestAcross = 4, MostAcross = 5;
    private static readonly TextStyle Name = TextStyle.Small with { Size = 15, Colour = Tone.Text };

    public static ItemCard Make(ArmyItem item, ItemRenderer renderer, Action click, int size = Size)
    {
        var card = new ItemCard(size).Tip(() => item.IsEmptyItem ? null : Tooltip(Markup.Escape(item.Unit.unitName)));
        card.Click += click;
        // This replaces the function of any widget made earlier for the same item, which then no
        // longer follows it.
        item.Looks = () => item.Show(renderer, card);
        item.Looks();
        return card;
    }

    /// <summary>All slots of the army, also when it grows.</summary>
    public static Widget MakeSlots(BarrackArmyTab army, ItemRenderer renderer, TroopRoom room)
    {
        var slots = Layers();
        army.Changed += Show;
        Show();
        return slots;

        void Show()
        {
            // Three cards still get the width of four columns, and a sixth starts a second row.
            var across = Math.Clamp(army.Cards.Count, FewestAcross, MostAcross);
            // What a column leaves for text beside its card: with four across 895 / 4 = 223, less
            // 12, 76 and 7, is 128; with five it is 84.
            var textWidth = (RowWidth + Gap) / across - Gap - SlotSize - Between;
            slots.Widgets.Clear();
            slots.Widgets.Add(Table(across, Gap, 6, army.Cards.Select(item => MakeSlot(item, renderer, room, textWidth, () => army.Select(item)))));
        }
    }

    /// <summary>A slot of the army, with its share of the leadership and how much of it is taken.</summary>
    private static Widget MakeSlot(ArmyItem item, ItemRenderer renderer, TroopRoom room, int textWidth, Action click)
    {
        RichLabel name;
        Bar share;
        var slot = Row(Between, Make(item, renderer, click, SlotSize).As(out var card),
            Column(5, Text("", Name).As(out name).With(text => text.MaxWidth = textWidth), new Bar(Tone.Own, 15).Wide(textWidth).As(out share)));
        // Make has just set this. It is kept before Looks is replaced, because Show would
        // otherwise end up calling itself.
        var showCard = item.Looks!;
        item.Looks = Show;
        Show();
        return slot;

        void Show()
        {
            showCard();
            // Named at each redraw, since a card has the slot number -1 until it is first filled
            // for the army.
            card.Named($"army.{item.NumberSlot}");
            name.Text = item.IsEmptyItem ? Say("recruiting.slot.free") : Markup.Escape(item.Unit.unitName);
            name.Colour = item.IsArmyItem ? null : Tone.TextDim;
            (share.Share, share.Beyond) = (room.Share(item.Unit, item.UnitCount), room.Share(item.Unit, item.UnitCount + item.Coming));
            share.Text = $"{share.Share * 100:0}%";
        }
    }
}
