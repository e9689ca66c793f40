/*
 * Clicks and sets the selecting widgets, from equipment regions to stepped lists, and checks which
 * choices they report and in what order. Handlers write the reports into a list as the test goes
 * on. The list is then compared with the whole expected sequence, so a missing, doubled or extra
 * report fails the test.
 */
using Engine.Widgets;
using QMResources;
using Tests.State;
using UI;
using static Engine.Widgets.Ui;
using Slot = Equipment.Slot;

namespace Tests.Ui;

public class SelectorTests
{
    [Fact]
    public void Things_are_filtered_by_one_region_or_none() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        var chosen = new List<Slot>();
        var filter = new BigRegionToggler();
        filter.onSelect += chosen.Add;
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(filter);
        screen.Frames();
        screen.Click("region.Torso");
        screen.Click("region.Bag");
        Assert.True(filter.IsFilterActive(Slot.Bag) && !filter.IsFilterActive(Slot.Torso));
        screen.Click("region.Bag");
        Assert.True(filter.IsFiltersNotActive() && filter.IsFilterActive(Slot.None));
        filter.SelectRegion(Slot.Back);
        screen.Click("region.reset");
        // Clicking Bag a second time clears the filter and reports None; SelectRegion reports just
        // as a click does, and the reset adds the last None.
        Assert.Equal([Slot.Torso, Slot.Bag, Slot.None, Slot.Back, Slot.None], chosen);
        Assert.Equal(Slot.None, filter.SelectedRegion);
    });

    [Fact]
    public void What_is_only_shown_is_told_to_nobody() => TestScreen.Run(screen =>
    {
        var told = new List<string>();
        var (row, alone) = (Radio(["a", "b", "c"], out var choice), Switch(changed: on => told.Add($"{on}")));
        choice.Changed += index => told.Add($"{index}");
        foreach (var toggle in choice.Toggles) toggle.Changed += on => told.Add($"toggle {on}");
        // SetValue moves the choice and the toggles without raising Changed, so told stays empty
        // until Press and the Selected setter.
        choice.SetValue(2);
        alone.SetValue(true);
        Assert.Equal((2, true, false, true), (choice.Selected, choice.Toggles[2].IsOn, choice.Toggles[0].IsOn, alone.IsOn));
        choice.Toggles[1].SetValue(true);
        Assert.Equal((1, false), (choice.Selected, choice.Toggles[2].IsOn));
        Assert.Empty(told);
        alone.Press();
        choice.Selected = 0;
        // alone stood at true, so Press reports False; the newly chosen toggle reports before the
        // one it replaces, and the row's index comes last.
        Assert.Equal(["False", "toggle True", "toggle False", "0"], told);
    });

    [Fact]
    public void Numbers_are_used_again_for_other_ids() => TestScreen.Run(screen =>
    {
        var chosen = new List<string>();
        var numbers = new NumberedTogglers();
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(numbers);
        numbers.Init(["a", "b", "c"], chosen.Add);
        screen.Click("number.3");
        // Init selects its first id and reports it, which is why a and d stand in chosen without a
        // click; the third toggle is hidden until AddToggle needs it for f.
        numbers.Init(["d", "e"], chosen.Add);
        Assert.False(screen.Get<Toggle>("number.3").Visible);
        screen.Click("number.2");
        numbers.AddToggle("f", chosen.Add);
        numbers.AddToggle("g", chosen.Add);
        screen.Frames();
        Assert.True(screen.Get<Toggle>("number.4").IsOn && !screen.Get<Toggle>("number.3").IsOn);
        numbers.Init([], chosen.Add);
        Assert.Equal(["a", "c", "d", "e", "f", "g"], chosen);
    });

    [Fact]
    public void A_price_is_in_one_currency() => TestScreen.Run(screen =>
    {
        using var hero = new PlayedHero();
        var (chosen, resources) = (new List<string>(), hero.Get<IResourceManager>());
        resources.ParseResources("""{"resources":[{"id":"gold"}]}""");
        var currencies = new CurrencyToggler("gold", "crystal");
        Assert.False(currencies.IsGold);
        currencies.Init(chosen.Add, resources);
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(currencies);
        screen.Frames();
        // Gold becomes current through Init, which reports it without a click; the second click on
        // crystal changes nothing and is not reported.
        Assert.True(currencies.IsGold);
        screen.Click("currency.crystal");
        screen.Click("currency.crystal");
        Assert.Equal(["gold", "crystal"], chosen);
        Assert.Equal("crystal", currencies.CurrentCurrency);
    });

    [Fact]
    public void A_list_is_stepped_through_to_its_ends() => TestScreen.Run(screen =>
    {
        var places = new List<int>();
        var list = new ListSelector();
        list.OnSwitch += places.Add;
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(list);
        list.Init(["One"]);
        screen.Frames();
        Assert.False(screen.Get<GameButton>("selector.next").Enabled || screen.Get<GameButton>("selector.back").Enabled);
        list.Init(["One", "Two", "Three"]);
        screen.Click("selector.next");
        screen.Click("selector.next");
        Assert.True(screen.Shows("Three") && !screen.Get<GameButton>("selector.next").Enabled);
        screen.Click("selector.back");
        // Init reports no place: the entries are the steps from 0 to 1, to 2 and back to 1.
        Assert.Equal([1, 2, 1], places);
    });
}
