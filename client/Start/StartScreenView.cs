/*
 * Connects the widgets of StartScreenLayout to StartScreen. Clicks and the Enter key go to
 * StartScreen, the account windows, the settings or UIManager; StartScreen answers by raising
 * Changed, and Refresh then derives the whole display anew from its properties. Prices arrive
 * without that event, so OnFrame watches for them.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;
using R3;
using UI;

namespace StartedScreen;

/// <summary>Shows what <see cref="StartScreen"/> offers.</summary>
internal sealed class StartScreenView(SettingsWindow settings, AccountWindows accounts) : View(ScreenLayer.Scene)
{
    private readonly StartScreenLayout _layout = new();
    private StartScreen _startScreen = null!;
    /// <summary>
    /// Set once, when the prices have been seen; until then the button that costs crystals stays
    /// disabled and shows no price.
    /// </summary>
    private bool _hasPrices;

    private void Initialize(StartScreen startScreen)
    {
        _startScreen = startScreen;
        _layout.Tutorial.Click += startScreen.EnterTutorial;
        // Goes through the reminder of the account windows instead of straight to
        // StartScreen.EnterTheGame.
        _layout.Play.Click += accounts.Reminder.Play;
        _layout.Create.Click += startScreen.CreateNewHero;
        _layout.CreateForCrystals.Click += startScreen.CreateNewHeroForCrystals;
        _layout.Delete.Click += startScreen.DeleteHero;
        _layout.Account.Click += startScreen.LoginOrRegisterListener;
        _layout.Logout.Click += accounts.Logout.Show;
        _layout.Settings.Click += () => settings.Dialog.Open();
        // With nothing open, stepping back asks whether to leave.
        _layout.Leave.Click += UIManager.Back;
        startScreen.Changed += Refresh;
        // Changed tells only of later changes, so the present state must be drawn here once.
        Refresh();
    }

    protected override Widget Build() => _layout.Root;

    protected override void OnCreate()
    {
        base.OnCreate();
        Screen.Keyboard.Listen(Hear).AddTo(Life);
    }

    protected override void OnFrame(float delta)
    {
        // StartScreen passes PremiumAPI only a handler for failure, so success is found by
        // polling. After the first hit the flag ends the check and one Refresh shows the price.
        if (_hasPrices || !PremiumAPI.IsLoaded) return;
        _hasPrices = true;
        Refresh();
    }

    /// <summary>Enter is the one large button.</summary>
    private bool Hear(Keys key)
    {
        // While a hero is being created the panel is hidden, and Enter is reported as not handled.
        if (key != Keys.Enter || !_startScreen.IsShown) return false;
        foreach (var button in (GameButton[])[_layout.Tutorial, _layout.Play, _layout.Create, _layout.CreateForCrystals])
            if (button.Visible)
            {
                button.PressByKey();
                break;
            }
        // Enter counts as handled even when no large button is visible, as while the game is
        // loading.
        return true;
    }

    private void Refresh()
    {
        // All four large buttons are compared with this one value, so at most one is visible, and
        // with None there is none.
        var button = _startScreen.Button;
        _layout.Tutorial.Visible = button == StartButton.Tutorial;
        _layout.Play.Visible = button == StartButton.Play;
        _layout.Create.Visible = button == StartButton.CreateHero;
        _layout.CreateForCrystals.Visible = button == StartButton.CreateHeroForCrystals;
        _layout.CreateForCrystals.Enabled = _hasPrices;
        // N0 groups the digits by the current culture and drops decimals: a cost of 1500 reads
        // 1,500 in English.
        _layout.CreateForCrystals.Label!.Text = Say("start.screen.newhero") + (_hasPrices ? $"  <sprite=8> {PremiumAPI.AddHeroCost:N0}" : "");
        _layout.Waiting.Visible = _startScreen.IsWaiting;
        _layout.Delete.Visible = _startScreen is { IsShown: true, CanDelete: true };
        // Guests see Account and others see Logout, never both; on the way into the game both are
        // hidden.
        _layout.Account.Visible = _startScreen is { IsShown: true, IsEntering: false } && LoginAPI.IsAnonymous;
        _layout.Logout.Visible = _startScreen is { IsShown: true, IsEntering: false } && !LoginAPI.IsAnonymous;
        _layout.Logout.Label!.Text = StartScreen.AccountName;
        _layout.Title.Visible = _layout.Buttons.Visible = _startScreen.IsShown;
        _layout.Purse.Visible = _startScreen.ShowsCrystals;
        _layout.Crystals.Text = $"{UserAPI.crystals:N0}";
    }
}
