using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;
using QM.SceneManagement;
using QMAudio;

namespace UI;

/// <summary>
/// The popup that the whole game warns and asks with. It appears a frame after it was asked for. A newer question takes
/// the place of an older one, which counts as declined: what cannot be seen must not be accepted.
/// </summary>
public sealed class WarningMessage : IWarningMessage
{
    private readonly PopupBox _box;
    private readonly GameLoop _loop;
    private readonly string _defaultAcceptText;
    private Action? _handler;
    private Routine? _opening;

    public WarningMessage(Screen screen, GameLoop loop, SceneHost scenes)
    {
        _loop = loop;
        _defaultAcceptText = Say("warning.defaultaccept");
        _box = new(screen, "warning") { Header = Say("warning.header") };
        _box.Declined += Close;
        _box.Accepted += () =>
        {
            var handler = _handler;
            Close();
            handler?.Invoke();
        };
        // What was asked on the map means nothing in a battle, and would cover its first turn.
        scenes.Opened += scene => { if (scenes.Open.Count == 1 || scene.Name == SceneNames.Battler) Close(); };
    }

    public void Show(string warning, Action? handler = null) => Show(warning, _defaultAcceptText, "", handler);
    public void Show(string warning, string acceptText, Action? handler = null) => Show(warning, acceptText, "", handler);

    public void Show(string warning, string acceptText, string cancelText, Action? handler = null)
    {
        _opening?.Stop();
        _opening = _loop.Routines.Run(Opening(warning, acceptText, cancelText, handler));
    }

    public void Close()
    {
        _box.Hide();
        _handler = null;
    }

    private System.Collections.IEnumerator Opening(string warning, string acceptText, string cancelText, Action? handler)
    {
        yield return null;
        (_box.Message, _box.AcceptText, _box.CancelText, _handler) = (warning, acceptText, cancelText, handler);
        _box.Show();
        Sounds.Play(handler == null ? Sounds.Error : Sounds.Notice);
    }
}
