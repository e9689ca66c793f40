/*
 * Builds the siege window once and then keeps it current from the dialog's events. Make lays out
 * the widgets, catches those that change in locals and hands them to two local functions through
 * their closure. Refresh runs on Changed and WaitingChanged and sets whatever depends on the
 * dialog's state; Tick runs on SecondPassed and at the end of Refresh, and touches only the
 * countdowns. The dialog holds the state, so nothing is remembered here between two runs.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>The city between the banners of those who hold it and those who want it; below, what time it is.</summary>
internal static class SiegeLayout
{
    private const int Width = 720, SideWidth = 240, SideHeight = 236, MiddleHeight = 150, ButtonWidth = 230;

    /// <summary>
    /// Call it once per dialog: each call adds handlers that keep its own window up to date.
    /// </summary>
    public static WindowFrame Make(SiegeDialog dialog)
    {
        var (owner, offense) = (new SiegeBanner("checked-shield"), new SiegeBanner("crossed-swords"));
        var (timeline, price) = (new SiegeTimeline(Width - 60), new MultiStateResourceHolder());
        RichLabel ownerText, offenseText, siegeText, coolDownTimerText, registerErrorText;
        Widget offenseObject, canBeSiegedLayout, beingSiegedLayout, registering;
        GameButton registerButton, attackButton, defendButton, retryButton;

        // The tree must be complete before Refresh runs, as the out variables are filled while it
        // is built. Parchment and timeline lie in one layer of fixed height, and the three actions
        // share one spot at the right, so swapping them does not move the rest of the window.
        var frame = Window(dialog.CityName, Column(14,
            Layers(
                Side(owner, out ownerText).At(Spot.TopLeft),
                Side(offense, out offenseText).As(out offenseObject).At(Spot.TopRight)).On(SiegeScenery.Evening, 24, 16).Wide(Width),
            Layers(
                Column(8,
                    Paragraph("", Width - 60, TextStyle.Ink).As(out siegeText),
                    Space(),
                    // Far from the button that costs gold, which may come while somebody clicks.
                    Button(Say("siege.retry"), dialog.TryAgain).Named("siege.retry").As(out retryButton),
                    Text("", TextStyle.InkTitle with { Size = 19 }).As(out coolDownTimerText)).On(Skin.Parchment, 30, 18).Fill().As(out canBeSiegedLayout),
                Layers(timeline.Root).On(Skin.Page, 30, 16).Fill().As(out beingSiegedLayout)).Sized(Width, MiddleHeight),
            Row(14,
                Text("", TextStyle.Body, Tone.Bad).As(out registerErrorText),
                Space(),
                Layers(
                    Row(14, price, Button(Say("siege.register"), dialog.OnRegisterRequest, ButtonStyle.Primary, "hunting-horn").Wide(ButtonWidth).Named("siege.register").As(out registerButton))
                        .At(Spot.Right).As(out registering),
                    Button(Say("siege.attack"), dialog.AttackButtonClick, ButtonStyle.Primary, "crossed-swords").Wide(ButtonWidth).Named("siege.attack").As(out attackButton).At(Spot.Right),
                    Button(Say("siege.defend"), dialog.DefendButtonClick, ButtonStyle.Agree, "checked-shield").Wide(ButtonWidth).Named("siege.defend").As(out defendButton).At(Spot.Right))).FillWide().High(44)));

        dialog.Changed += Refresh;
        dialog.SecondPassed += Tick;
        dialog.WaitingChanged += Refresh;
        // The events tell only of later changes; without this call the window would start with
        // empty texts and with each action on top of the other.
        Refresh();
        return frame;

        void Refresh()
        {
            // Any state but Register counts as a siege ahead and swaps the parchment for the
            // timeline.
            var isAhead = dialog.State != SiegeDialog.DialogState.Register;
            frame.Title = dialog.CityName;
            (ownerText.Text, offenseText.Text) = (dialog.OwnerText, dialog.OffenseText);
            // && binds before ||, so a city without owner, or a hero on neither side, gives
            // Neutral. A defender then sees Own, and whoever is left is an attacker and sees
            // Enemy.
            owner.Team = !dialog.HasOwner || !dialog.IsDefender && !dialog.IsAttacker ? Tone.Neutral : dialog.IsDefender ? Tone.Own : Tone.Enemy;
            // There is no neutral tone here: a bystander sees the offense as Enemy, just as a
            // defender does.
            offense.Team = dialog.IsAttacker ? Tone.Own : Tone.Enemy;
            offenseObject.Visible = isAhead && dialog.HasOffense;
            (canBeSiegedLayout.Visible, beingSiegedLayout.Visible) = (!isAhead, isAhead);
            siegeText.Text = dialog.SiegeText;

            var (button, isFree) = (dialog.ActiveButton, !dialog.Busy.IsBusy);
            retryButton.Visible = dialog.Error != "";
            // ActiveButton has one value, so at most one of the three actions shows, and none
            // until the dialog is known.
            registering.Visible = dialog.IsKnown && button == SiegeDialog.ButtonTypes.Register;
            attackButton.Visible = dialog.IsKnown && button == SiegeDialog.ButtonTypes.Attack;
            defendButton.Visible = dialog.IsKnown && button == SiegeDialog.ButtonTypes.Defend;
            registerButton.Enabled = isFree && dialog.IsInClan;
            // Whoever may fight waits for the field to open; the others are told why not.
            attackButton.Enabled = isFree && !(dialog.IsAttacker && dialog.State == SiegeDialog.DialogState.Wait);
            // No exception for bystanders here, unlike above: during Wait it is off for whoever
            // sees it.
            defendButton.Enabled = isFree && dialog.State != SiegeDialog.DialogState.Wait;
            // Reads the visibility set above, so it has to come after it; an error of registering
            // vanishes together with its button.
            registerErrorText.Text = registering.Visible ? dialog.RegisterError : "";
            var cost = SiegeAPI.Options.price;
            // Clan comes before gold: without a clan the price is Disabled even if the hero could
            // pay. With one, it is Normal when affordable and Highlighted when not.
            price.Init(cost.resId, cost.value, !dialog.IsInClan ? ResourceHolderStates.Disabled : dialog.HasPrice ? ResourceHolderStates.Normal : ResourceHolderStates.Highlighted);
            Tick();
        }

        void Tick()
        {
            var (times, now) = (dialog.Times, dialog.Now);
            // With Peace at 190 and now at 100, the text counts down from 90 seconds; from 190 on
            // it says that the city can be besieged.
            coolDownTimerText.Text = !dialog.IsKnown ? "" : times.Peace > now ? $"{Say("siege.cooldown")} {TimeUtils.PrettyPrintSeconds(times.Peace - now)}" : Say("siege.cool");
            timeline.Show(times, now);
        }
    }

    /// <summary>A long name takes a second line, which reaches over the end of the cloth.</summary>
    private static Pile Side(SiegeBanner banner, out RichLabel text) =>
        Layers(banner.At(Spot.Top), new RichLabel(TextStyle.Label) { Wraps = true, MaxWidth = SideWidth - 28 }.Centred().As(out text).On(Skin.Veil, 14, 5).At(Spot.Bottom)).Sized(SideWidth, SideHeight);
}
