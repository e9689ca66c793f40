/*
 * Paints the farewell picture on a worker in Prepare, then shows it in Build together with the
 * words. isWin picks both the picture and the prefix of the text keys, so a victory begins with
 * "posttutor.win.0".
 */
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using SkiaSharp;

namespace Tutor;

/// <summary>How the tutorial ends: a painted view and a few words.</summary>
public sealed class PostTutorScene(bool isWin) : Scene
{
    private const int Width = 1600, Height = 900;

    private SKBitmap _view = null!;

    protected override async Task Prepare(CancellationToken cancelled)
    {
        var pictures = Engine.Project.Get<PictureTable>();
        _view = await Task.Run(() => Farewell.Paint(pictures, Width, Height, isWin), cancelled);
    }

    protected override void Build(SceneObject root)
    {
        root.Add("view").Add(new Backdrop(_view));
        root.Add("words").Add(new PostTutorScreen(isWin ? "posttutor.win." : "posttutor.loss."));
    }
}
