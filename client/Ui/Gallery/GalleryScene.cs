/*
 * Puts all the gallery's pages into one scene and shows one at a time. Install registers the
 * factories and item widgets that the pages resolve; Build then makes all pages at once, gives
 * each its own scene object and leaves only the first active. A separate object, which stays
 * active, holds the buttons for reloading, for the next page and for a picture of the screen.
 */
using System.Globalization;
using Autofac;
using Containers;
using Engine;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using QMResources;
using Skills;
using static Engine.Widgets.Ui;

namespace Quillmere.Gallery;

/// <summary>
/// For the eyes of those who work on the widgets: every one of them, in all its states, with things that no server has to
/// tell of.
/// </summary>
public sealed class GalleryScene : Scene
{
    public const string Id = "Gallery";

    protected override void Install(ContainerBuilder builder)
    {
        builder.Register(c => new PictureNames(c.Resolve<PictureTable>().All.Keys)).SingleInstance();
        builder.RegisterType<StuffFactory>().As<IStuffFactory>().SingleInstance();
        builder.RegisterType<ResourceManager>().As<IResourceManager>().SingleInstance();
        builder.RegisterType<TroopFactory>().As<ITroopFactory>().SingleInstance();
        builder.RegisterType<TalentManager>().As<ITalentManager>().SingleInstance();
        builder.RegisterType<UI.ItemRenderer>().SingleInstance();
        // Not a single instance, unlike those above: each resolve gives a new storage, while the
        // renderer is shared by the pages that ask for it.
        builder.RegisterType<UI.ItemStorageWithBlock>();
    }

    protected override void Build(SceneObject root)
    {
        root.Add("ground").Add(new View(ScreenLayer.Scene, new Drawn(Skin.Plain(0x2A1A10), 0, 0) { Width = null, Height = null }.Fill()));
        // Made before the pages, because the bag page takes both dialogs.
        var (sell, store) = (root.Add("sell").Add<UI.SellDialog>(), root.Add("store").Add<UI.StoreDialog>());
        Widget[][] pages =
        [
            [BagPage.Make(Scope, sell, store).At(Spot.TopLeft, 14, 14), ControlsPage.Make().At(Spot.TopRight, right: 14, top: 14)],
            [HudPage.Make()], [StatesPage.Make()], [ChoosersPage.Make(Scope)], [CountersPage.Make()],
            [new AtlasViewer(Scope.Resolve<PictureTable>()).Root], [BehavioursPage.Make(out var cutter)],
        ];
        // The next button's action changes this variable, so it outlives Build.
        var shown = 0;
        var objects = pages.Select((page, i) => root.Add($"page {i + 1}", active: i == shown)).ToArray();
        foreach (var (i, page) in pages.Index())
            foreach (var widget in page) objects[i].Add(new View(ScreenLayer.Hud, widget));
        // The cutter belongs to the behaviours page and is added to the last object, so that page
        // has to stay last in the array.
        objects[^1].Add(cutter);
        root.Add("switch").Add(new View(ScreenLayer.Notices, Row(8,
            RoundButton("cycle", 40, () => Host.Load(Name), Sample("Load this scene again", "Загрузить сцену заново")).Named("reload"),
            RoundButton("next-button", 40, () =>
            {
                objects[shown].SetActive(false);
                // The index moves on inside the expression, after the old page is switched off;
                // with seven pages, 6 leads back to 0.
                objects[shown = (shown + 1) % pages.Length].SetActive(true);
            }).Named("next"),
            RoundButton("photo-camera", 40, () => Host.Loop.Post(TakePicture), Sample("Save a picture of the screen", "Сохранить снимок экрана"))
                .Named("screenshot")).At(Spot.Bottom, bottom: 4)));
    }

    private static void TakePicture()
    {
        // Relative to the working directory, and the name is fixed, so the path is the same for
        // each picture while that directory stays.
        var path = Path.GetFullPath("screenshot.png");
        Project.Current.Window!.SavePicture(path);
        Log.Info($"The picture is {path}");
    }

    /// <summary>In the language of the machine.</summary>
    internal static string Sample(string english, string russian) => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "ru" ? russian : english;
}
