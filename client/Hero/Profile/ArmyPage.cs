/*
 * Builds the army page of the profile: the chosen troop's card, the leadership bar, the buttons to
 * split and dismiss, and the slots of the army below. The widgets are made once; after that the
 * local Refresh rewrites their state from dialog.Army whenever the army or the dialog's waiting
 * state changes. The buttons only pass the request on to the dialog.
 */
using Engine.Painting;
using Engine.Widgets;
using UI.Troops;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>The chosen troop on its card and on parchment, the whole army beneath it.</summary>
internal static class ArmyPage
{
    private const int SideWidth = 298;

    public static Widget Make(FullProfile dialog, ItemRenderer renderer, TroopRoom room, BarrackInfo info)
    {
        var heroArmy = dialog.Army;
        RichLabel hint;
        Bar leadership;
        GameButton split, dismiss;

        var page = Column(12,
            Ui.Columns(14, info,
                Column(12,
                    Row(8, Icon("flying-flag", 22, Tone.TextGold), Text(Say("skill.leadership"), TextStyle.Caption)),
                    new Bar(Tone.Own, 22).Wide(SideWidth).As(out leadership),
                    Paragraph(Say("profile.army.hint"), SideWidth, TextStyle.Body with { Colour = TextValueUpdater.Loss }).Named("army.hint").As(out hint),
                    Space(),
                    Row(8,
                        Button(Say("profile.army.split"), dialog.AskToSplit).Named("army.split").As(out split),
                        Button(Say("profile.army.dismiss"), dialog.AskToDismiss).Named("army.dismiss").As(out dismiss))).Wide(SideWidth).FillHigh()),
            Row(8, Icon("swords-emblem", 22), Text(Say("recruiting.army"), TextStyle.Caption)),
            ArmyCards.MakeSlots(heroArmy.Slots, renderer, room));

        // Subscribed only after the page is built, because Refresh uses the bar, hint and buttons
        // that the layout assigns.
        heroArmy.Changed += Refresh;
        dialog.WaitingChanged += Refresh;
        Refresh();
        return page;

        void Refresh()
        {
            var (taken, all) = (heroArmy.Subordination, heroArmy.Leadership);
            // The cast makes this a fractional division: 300 of 1200 gives 0.25. Without any
            // leadership the bar stays empty instead of dividing by zero.
            leadership.Share = all > 0 ? taken / (float)all : 0;
            leadership.Text = Say("profile.army.leadership").Fill(ResourceHolderFormat.PriceFormat(taken), ResourceHolderFormat.PriceFormat(all));
            hint.Visible = heroArmy.IsLowArmy;
            (split.Enabled, dismiss.Enabled) = (heroArmy.CanSplit && !dialog.Busy.IsBusy, heroArmy.CanDismiss && !dialog.Busy.IsBusy);
            // A choice that is no army item clears the card, as does no choice at all.
            if (heroArmy.Selected is { IsArmyItem: true } troop) info.ShowHeroArmy(troop);
            else info.ClearAll();
        }
    }
}
