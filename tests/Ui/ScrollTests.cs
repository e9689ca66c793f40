/*
 * Steps through the installed game's gallery to its choosers and checks when the panel leaves the
 * screen and when it comes back.
 */
using Autofac;
using Engine.Widgets;
using Quillmere.Gallery;
using Quillmere.Shell;

namespace Tests.Ui;

public class ScrollTests
{
    [Fact]
    public void A_panel_makes_room_for_who_reads_on() => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        Project.Current.Scenes.LoadOnTop("gallery", () => new GalleryScene());
        screen.Until(() => Project.Current.Scenes.IsLoaded("gallery"), "the gallery opens");
        for (var i = 0; i < 3; i++) screen.Click("next");
        screen.Rest();
        screen.Picture("gallery choosers");
        var (lines, panel) = (screen.Get<ScrollView>("gallery.lines"), screen.Get<RichLabel>("gallery.panel"));
        // The same .9 is expected shown at first but hidden after .8, so the panel's place depends
        // on where the reader came from.
        foreach (var (left, isHidden) in new[] { (.9f, false), (.8f, true), (.9f, true), (1f, false) })
        {
            // With .8 left the offset is a fifth of Most; thirty frames let the panel finish
            // moving.
            lines.Offset = (int)(lines.Most * (1 - left));
            screen.Frames(30);
            Assert.Equal(isHidden, panel.Top < 0);
        }
    });
}
