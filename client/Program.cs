using Autofac;
using Engine;
using Engine.Sound;
using Quillmere.Gallery;
using Quillmere.Shell;

using var project = new Project(builder =>
{
    builder.RegisterModule<ProjectInstaller>();
    builder.RegisterModule<GameInstaller>();
});
GameScenes.AddTo(project.Scenes);
using var window = new GameWindow(project, "Quillmere");
project.Scenes.Load(args.Contains("--gallery") ? GalleryScene.Id : StarterScene.Id);
project.Scope.Resolve<SoundSystem>().Open();
window.Run();
