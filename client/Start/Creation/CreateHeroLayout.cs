/*
 * Builds the wizard's widgets once and lets events keep them up to date. The header follows the
 * wizard's state, while the race panel, the class cards and the name panel each listen to their
 * own step and show, hide or empty themselves. Clicks go to the step objects, whose events
 * CreateHero turns into the next state. Make therefore needs the three steps to exist already.
 */
using Engine.Widgets;
using StartedScreen;
using static Engine.Widgets.Ui;

namespace UI.HeroCreator;

/// <summary>The panels stand along the lower edge, so that the figures above them stay in sight.</summary>
internal static class CreateHeroLayout
{
    private const int PanelWidth = 388, Edge = 14, Gap = 14, WidestClass = 250, Room = 1280 - 2 * Edge;

    private static readonly TextStyle Prose = TextStyle.Label with { Size = 17.5f };

    public static Widget Make(CreateHero wizard)
    {
        RichLabel header;
        Stack race, classes, name;

        var root = Layers(
            Row(14, BackButton(wizard.BackButton), Text("", TextStyle.Title).As(out header)).On(Skin.Panel, 18, 8).At(Spot.Top, top: 22),
            RacePanel(wizard.raceInfo).As(out race),
            Columns(Gap).At(Spot.Bottom, bottom: Edge).As(out classes),
            NamePanel(wizard.heroName).As(out name)).Fill();

        wizard.classInfo.Changed += () =>
        {
            classes.Widgets.Clear();
            // Each card but the last brings a gap, so one Gap is added to Room before dividing and
            // taken off each share. Five classes give 1266 / 5 - 14 = 239, together 1251 of 1252
            // with their gaps; four would give 302 and are held to 250. The list is empty whenever
            // the step closes, hence the divisor of at least 1.
            var width = Math.Min(WidestClass, (Room + Gap) / Math.Max(1, wizard.classInfo.Classes.Count) - Gap);
            foreach (var one in wizard.classInfo.Classes) classes.Widgets.Add(ClassInfoHolder(one, width, () => wizard.classInfo.Select(one.ClassId)));
        };
        wizard.OnStateChange += state => header.Text = state switch
        {
            StartScreenState.Class => I18N.Instance.GetServerOrClientString("classes.caption"),
            StartScreenState.Name => Say("namechooser.caption"),
            _ => Say("races.caption"),
        };
        // Enter is the one large button, if there is only one.
        wizard.OnAccept += () => { if (root.GetChildren(true).OfType<GameButton>().Where(b => b.Label != null && b.IsSeen()).ToArray() is [var only]) only.PressByKey(); };
        return root;
    }

    private static Stack RacePanel(RaceInfo race)
    {
        RichLabel info;
        GameButton select, selectForCrystals;
        var panel = Column(10,
            Paragraph("", PanelWidth, Prose).Centred().As(out info),
            Button(Say("ui.select"), race.SelectRace, ButtonStyle.Primary).Named("race.select").At(Spot.Top).As(out select),
            Button("", race.SelectRaceForCrystals, ButtonStyle.Primary).Named("race.buy").At(Spot.Top).As(out selectForCrystals))
            .On(Skin.Panel, 18, 12).At(Spot.Bottom, bottom: Edge);
        race.Changed += Refresh;
        Refresh();
        return panel;

        // The panel hides while no race is in front, though infoRace still holds the last text.
        // The price is a whole number, so exactly one of the two buttons shows, and Enter finds a
        // single button to press.
        void Refresh()
        {
            panel.Visible = race.IsShown && race.currentRace != "";
            info.Text = race.infoRace;
            (select.Visible, selectForCrystals.Visible) = (race.Price < 1, race.Price > 0);
            selectForCrystals.Label!.Text = "<sprite=8> {0}".Fill(ResourceHolderFormat.PriceFormat(race.Price));
        }
    }

    /// <summary>All cards are as high as the one that says most, and their buttons stand in one line.</summary>
    private static Stack ClassInfoHolder(ClassInfo.Holder about, int width, Action onSelect) => Column(10,
        Paragraph(about.Info, width - 28, Prose).Centred(),
        Space(),
        Button(Say("ui.select"), onSelect, ButtonStyle.Primary).Named("class." + about.ClassId).At(Spot.Top)).On(Skin.Panel, 14, 12).FillHigh();

    private static Stack NamePanel(HeroName name)
    {
        TextInput inputName;
        GameButton create;
        Widget waiting;
        var panel = Row(12,
            new TextInput { MostLetters = 16, Hint = Say("namechooser.error.length") }.Wide(260).Named("hero.name").As(out inputName),
            Layers(
                Button("", Confirm, ButtonStyle.Primary).Named("hero.create").As(out create),
                new WaitingSign().At(Spot.Middle).Hidden().As(out waiting))).On(Skin.Panel, 18, 14).At(Spot.Bottom, bottom: Edge);
        inputName.Entered += _ => Confirm();
        name.Changed += Refresh;
        // The step's own Changed does not tell when an order begins or ends, and the button and
        // the waiting sign depend on it.
        name.Loader.Changed += Refresh;
        Refresh();
        return panel;

        void Confirm()
        {
            // A refused name is written anew.
            inputName.Focus();
            // Once the hero is created the text no longer matters: ConfirmName then only tries to
            // enter again, so one button serves for both.
            name.ConfirmName(inputName.Text);
        }

        void Refresh()
        {
            // Must come before panel.Visible is set, because the old value shows whether the panel
            // is only now opening. Thus the focus is taken once per opening, and a name is
            // forgotten when the step closes but kept after a refusal.
            if (!name.IsShown) inputName.Text = "";
            else if (!panel.Visible) inputName.Focus();
            panel.Visible = name.IsShown;
            inputName.Enabled = !name.IsCreated && !name.Loader.IsBusy;
            create.Label!.Text = Say(name.IsCreated ? "start.screen.play" : "ui.create");
            (create.Enabled, waiting.Visible) = (!name.Loader.IsBusy, name.Loader.IsBusy);
        }
    }
}
