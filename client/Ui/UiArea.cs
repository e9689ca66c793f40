/*
 * Registers the gallery scene, hangs the wait panel and the settings dialog under the root, and
 * registers shared services.
 */
using Autofac;
using Engine.Scenes;
using Quillmere;
using Quillmere.Gallery;

namespace UI;

public sealed class UiArea : Area
{
    public override void AddScenes(SceneHost scenes) => scenes.Add(GalleryScene.Id, () => new GalleryScene());

    public override void AddTo(SceneObject root)
    {
        root.Add("wait panel").Add(new OuterToggler { Id = nameof(OuterToggler) });
        root.Add("settings").Add(new SettingsDialogWrapper { Id = "settings" });
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ItemRenderer>().SingleInstance();
        // Shared, so that the door SettingsDialogWrapper adds is there for whoever else resolves
        // Doors.
        builder.RegisterType<Doors>().SingleInstance();
    }
}
