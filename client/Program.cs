/*
 * Saves a contact sheet and ends, or runs the client in the scene that the arguments choose.
 */
using Engine.Painting;
using Quillmere.Battle;
using Quillmere.Gallery;
using Quillmere.Shell;

// Matches exactly two arguments; with any more the client starts.
if (args is ["--sheet", var file])
{
    ContactSheet.Save(file, PictureTable.Load(Art.Path("pictures.json")));
    return;
}
// The gallery wins when both flags are given.
using var client = new Client(args.Contains("--gallery") ? GalleryScene.Id : args.Contains("--arena") ? ProvingScene.Id : StarterScene.Id);
// The window must be there first.
if (args.Contains("--messages")) client.Project.Loop.Post(() => client.Project.Scenes.Lasting.Add("messages").Add<MessageNames>());
client.Run();
