using System.Globalization;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Gallery;

/// <summary>
/// For the eyes of those who work on the widgets: every one of them, in all its states. Its texts are its own, so that it
/// depends on nothing.
/// </summary>
public sealed class GalleryScene : Scene
{
    protected override void Build(SceneObject root)
    {
        root.Add("ground").Add(new View(ScreenLayer.Scene, new Drawn(Skin.Plain(0x2A1A10), 0, 0) { Width = null, Height = null }.Fill()));
        root.Add("controls").Add(new View(ScreenLayer.Dialogs, ControlsPage.Make().At(Spot.TopRight, right: 14, top: 14)));
    }

    /// <summary>In the language of the machine.</summary>
    internal static string Say(string english, string russian) => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "ru" ? russian : english;
}
