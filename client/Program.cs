using Quillmere.Gallery;
using Quillmere.Shell;

using var client = new Client(args.Contains("--gallery") ? GalleryScene.Id : StarterScene.Id);
client.Run();
