/*
 * Leafs through the gallery's picture page by clicks and typed input, then reloads the scene and
 * expects its opening page.
 */
using Autofac;
using Engine.Painting;
using Microsoft.Xna.Framework.Input;
using Quillmere.Gallery;
using Quillmere.Shell;

namespace Tests.Ui;

public class AtlasViewerTests
{
    [Fact]
    public void All_pictures_can_be_leafed_through_in_a_circle_and_the_scene_begins_anew() => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        Project.Current.Scenes.Add(GalleryScene.Id, () => new GalleryScene());
        Project.Current.Scenes.Load(GalleryScene.Id);
        for (var page = 0; page < 5; page++) screen.Click("next");
        // The expected indices come from the table itself, so adding pictures doesn't break the
        // test.
        var count = Project.Get<PictureTable>().All.Count;
        screen.Click("picture.previous");
        // The trailing newline keeps "index: 1" from matching "index: 12".
        Assert.True(screen.Shows($"index: {count - 1}\n"));
        screen.Click("picture.next");
        Assert.True(screen.Shows("index: 0\n"));
        screen.Click("picture.number");
        // A negative number counts back from the end: -2 gives count - 2.
        screen.Type("-2");
        screen.Press(Keys.Enter);
        Assert.True(screen.Shows($"index: {count - 2}\n"));
        screen.Rest();
        screen.Picture("gallery-pictures");

        screen.Click("reload");
        // The opening page shows no index, so its disappearance proves the new start.
        screen.Until(() => !screen.Shows("index: "), "the first page is there again");
    });
}
