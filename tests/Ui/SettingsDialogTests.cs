/*
 * Drives the settings dialog as a player would and checks what reaches the game. One test compares
 * the stored settings after closing and after applying, in two languages; the other opens the
 * dialog through UIManager and follows the way to the login scene. Both play a project with
 * GameInstaller registered and put the dialog into the lasting scene.
 */
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using QM.SceneManagement;
using Quillmere.Shell;
using UI;

namespace Tests.Ui;

public class SettingsDialogTests
{
    [Theory, InlineData("en-US", "Energy saving: on"), InlineData("ru-RU", "Экономия энергии: вкл.")]
    public void What_is_set_counts_when_it_is_applied(string culture, string saving) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(culture, install: b => b.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        var settings = Project.Get<IGameSettings>();
        var window = Project.Current.Scenes.Lasting.Add(new SettingsWindow());
        screen.Frames(2);
        Assert.False(screen.Shows("50%"));

        window.Dialog.Open();
        screen.Frames(2);
        var slider = screen.Get<Slider>("settings.music");
        // The knob travels the width less its thickness, starting 13 units in, so a quarter of
        // that way stands for 25%.
        screen.Click(slider.ToGlobal(new Point(13 + (slider.Bounds.Width - Slider.Thickness) / 4, 13)));
        screen.Click("settings.fps");
        Assert.True(screen.Shows("25%") && screen.Shows(saving));
        Assert.False(screen.Get<GameButton>("settings.logout").Visible);
        screen.Picture("settings-" + culture);
        screen.Click("close");
        // Closing drops both changes: 25% and the saving mode were shown, yet the stored 0.5 and
        // false remain.
        Assert.Equal((0.5f, false), (settings.MusicVolume, settings.EnergySaving));

        window.Dialog.Open();
        screen.Frames(2);
        Assert.False(screen.Shows("25%"));
        screen.Click("settings.fps");
        screen.Click("settings.apply");
        Assert.Equal((0.5f, true, false), (settings.MusicVolume, settings.EnergySaving, window.Dialog.IsOpen));
    });

    [Fact]
    public void In_the_game_one_can_go_back_to_the_start_screen() => TestScreen.Run(screen =>
    {
        var calls = new List<string>();
        using var game = new TestProject(install: b =>
        {
            b.RegisterModule<GameInstaller>();
            // It must come after GameInstaller, because Autofac resolves the last registration of
            // a service; calls then records what is asked of the scenes.
            b.RegisterInstance(StandIn.For<IScenesManager>(calls));
            b.RegisterType<Doors>();
        });
        screen.Play(Project.Current);
        Project.Current.Scenes.Lasting.Add(new SettingsDialogWrapper { Id = "settings" });
        UIManager.Push("settings");
        screen.Click("settings.chat");
        screen.Click("settings.logout");
        screen.Picture("settings-logout");
        screen.Click("logout.cancel");
        Assert.True(screen.Shows("Chat messages over the game: off"));
        screen.Click("settings.logout");
        screen.Click("logout.accept");
        // Cancel has loaded nothing, so the single LoadLogin comes from accept.
        Assert.Equal(["LoadLogin"], calls);

        UIManager.Push("settings");
        screen.Click("settings.apply");
        Assert.Null(UIManager.GetCurrentDialog());
    });
}
