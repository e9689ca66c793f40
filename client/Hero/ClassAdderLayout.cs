/*
 * Builds the window of the class dialog and keeps it in step with the selector. Make creates the
 * widgets once, subscribes three local functions that share them, and returns the frame, which
 * ClassAdder keeps. A new list of classes rebuilds the buttons, another class looked at changes
 * the figure and texts, and a change in the dialog renews the hero's description and the price.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.HeroCreator;

internal static class ClassAdderLayout
{
    private const int Width = 330;

    public static WindowFrame Make(ClassAdder dialog)
    {
        var (selector, texts, pictures) = (dialog.classSelector, I18N.Instance, Engine.Project.Get<PictureTable>());
        var group = new Choice();
        HeroViewer heroViewer;
        RichLabel currentClassText, name, classInfoText;
        Stack toggles;
        ResourceHolder priceHolder;
        GameButton selectButton;

        var frame = Window(texts.GetServerOrClientString("classes.caption"), Columns(26,
            Column(8,
                new HeroViewer(300).As(out heroViewer),
                Row(20, RoundButton("previous-button", 40, () => selector.GoDelta(-1)).Named("class.previous"),
                    RoundButton("next-button", 40, () => selector.GoDelta(1)).Named("class.next")).At(Spot.Top)),
            Column(12,
                Text("", TextStyle.Dim).As(out currentClassText),
                Row(8).As(out toggles),
                Column(6,
                    Text("", TextStyle.InkTitle).As(out name),
                    Paragraph("", Width - 40, TextStyle.Ink).As(out classInfoText)).On(Skin.Parchment, 20, 16).Sized(Width, 150),
                Space(),
                Row(16,
                    Button(texts.GetString("ui.select"), selector.ConfirmClass, ButtonStyle.Primary).Named("class.select").As(out selectButton),
                    new ResourceHolder().As(out priceHolder))).FillHigh()));

        selector.Listed += MakeToggles;
        selector.Changed += ShowClass;
        dialog.Changed += Refresh;
        // Events raised before the window was made are not repeated, so it is filled by hand. The
        // buttons come before ShowClass, which selects one of them; ClassSelector.Init raises its
        // events in the same order.
        Refresh();
        MakeToggles();
        ShowClass();
        return frame;

        void MakeToggles()
        {
            toggles.Widgets.Clear();
            // A fresh group counts places from zero again, so that they match the indices in
            // availableClasses.
            group = new();
            foreach (var id in selector.availableClasses)
            {
                var picture = pictures[$"classes/{id}"];
                toggles.Widgets.Add(group.Add(ToggleButton(Icon(picture.Icon, 30, picture.Colour), staysOn: true)
                    .Tip(texts.GetServerOrClientString($"classes.{id}.name")).Named($"class.{id}")));
            }
            // A choice goes to the selector, whose Changed leads back to ShowClass. The circle
            // ends there, since SwitchClassTo ignores the place that is already current.
            group.Changed += selector.SwitchClassTo;
        }

        void ShowClass()
        {
            group.Selected = selector.current;
            // Race and class are joined without a separator: "elf" and "mage" give "elfmage". With
            // no class to look at only the race is left.
            heroViewer.SwitchRaceTo(selector.currentRace + selector.currentClass);
            name.Text = texts.GetServerOrClientString($"classes.{selector.currentClass}.name");
            classInfoText.Text = texts.GetServerOrClientString($"classes.{selector.currentClass}.description");
            selectButton.Enabled = selector.CanConfirm;
        }

        void Refresh()
        {
            currentClassText.Text = dialog.CurrentClassText;
            // The price is seen only by heroes who already have a class, as the first is free. The
            // condition reads the crystals whenever it is called, not once here.
            priceHolder.Init("crystal", PremiumAPI.ClassResetCost, (_, price) => UserAPI.crystals >= price).Visible = dialog.HasClass;
        }
    }
}
