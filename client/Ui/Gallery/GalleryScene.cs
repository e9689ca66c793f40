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
    public const string Id = "Gallery";

    protected override void Build(SceneObject root)
    {
        root.Add("ground").Add(new View(ScreenLayer.Scene, new Drawn(Skin.Plain(0x2A1A10), 0, 0) { Width = null, Height = null }.Fill()));
        Widget[][] pages = [[BagPage.Make().At(Spot.TopLeft, 14, 14), ControlsPage.Make().At(Spot.TopRight, right: 14, top: 14)], [HudPage.Make()], [StatesPage.Make()]];
        var shown = 0;
        var objects = pages.Select((page, i) => root.Add($"page {i + 1}", active: i == shown)).ToArray();
        foreach (var (i, page) in pages.Index())
            foreach (var widget in page) objects[i].Add(new View(ScreenLayer.Hud, widget));
        root.Add("switch").Add(new View(ScreenLayer.Notices, RoundButton("next-button", 40, () =>
        {
            objects[shown].SetActive(false);
            objects[shown = (shown + 1) % pages.Length].SetActive(true);
        }).Named("next").At(Spot.Bottom, bottom: 4)));
    }

    /// <summary>In the language of the machine.</summary>
    internal static string Sample(string english, string russian) => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "ru" ? russian : english;
}
