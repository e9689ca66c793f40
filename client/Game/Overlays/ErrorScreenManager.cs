using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

/// <summary>
/// Tells of a failure from which the game cannot go on; its one button leads back to the start. It lies over all loading
/// screens and goes when its scene is replaced.
/// </summary>
public sealed class ErrorScreenManager : IErrorHandler, IDisposable
{
    private readonly Curtain _curtain;
    private readonly RichLabel _text;
    private readonly ILoader _loader;
    private readonly Func<IScenesManager> _scenesManager;
    private bool _isRead;

    public ErrorScreenManager(Screen screen, GameLoop loop, SceneHost scenes, ILoader loader, Func<IScenesManager> scenesManager)
    {
        (_loader, _scenesManager) = (loader, scenesManager);
        var texts = I18N.Instance;
        _curtain = new(screen, loop, ScreenLayer.Error, Layers(
            Ground(Backdrops.Dusk),
            Window(texts.GetString("error.header"), Column(20,
                Icon("direction-signs", 84, Tone.Gilt).At(Spot.Top),
                Paragraph("", 500).Centred().As(out _text),
                Button(texts.GetString("error.back"), OnOkClicked, ButtonStyle.Primary).Named("error.back").As(out var back).At(Spot.Top)))
                .Named("error").At(Spot.Middle)));
        _curtain.Pressed += key => { if (key == Keys.Enter) back.PressByKey(); };
        scenes.Opened += _ => { if (scenes.Open.Count == 1) _curtain.Hide(); };
        scenes.Failed += load => HandleError(texts.GetString("error.scene"));
    }

    public void HandleError(string text)
    {
        // What else fails now mostly follows from the first failure, and would hide it. Answers of the server may look like markup.
        if (_isRead || !_curtain.IsShown) _text.Text = Markup.Escape(text);
        _isRead = false;
        _curtain.Show();
        _loader.Disable();
    }

    public void Dispose() => _curtain.Dispose();

    private void OnOkClicked()
    {
        _isRead = true;
        _loader.Enable();
        _scenesManager().LoadLogin();
    }
}
