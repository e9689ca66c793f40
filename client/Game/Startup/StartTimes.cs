using System.Diagnostics;
using Engine;
using Engine.Widgets;

namespace Quillmere.Shell;

/// <summary>Tells the log how long whoever has started the game waits for it.</summary>
internal sealed class StartTimes
{
    /// <summary>The buttons that lead on; which of them comes first depends on the player.</summary>
    private static readonly (string Place, string Name)[] Ways = [("start", "tutorial"), ("start", "play"), ("start", "create"), ("news", "ok")];

    private readonly Project _project;
    private readonly GameWindow _window;
    private bool _isShown;

    public StartTimes(Project project, GameWindow window)
    {
        (_project, _window) = (project, window);
        window.Shown += Look;
    }

    private void Look()
    {
        if (_project.Scenes.Open.Count == 0) return; // the window is there, but dark
        if (!_isShown) Tell("first picture");
        _isShown = true;
        if (!Ways.Any(way => CanBePressed($"{way.Place}.{way.Name}"))) return;
        Tell("first button");
        _window.Shown -= Look;
    }

    /// <summary>Nothing lies over it, however transparent.</summary>
    private bool CanBePressed(string id)
    {
        var desktop = _window.Screen.Desktop;
        if (desktop.Find<GameButton>(id) is not { Enabled: true } button || !button.IsSeen()) return false;
        for (var hit = desktop.At(button.ToGlobal(button.Bounds.Center - button.Bounds.Location)); hit != null; hit = hit.Parent)
            if (hit == button) return true;
        return false;
    }

    private static void Tell(string what)
    {
        using var self = Process.GetCurrentProcess();
        Log.Info($"{what} after {(DateTime.Now - self.StartTime).TotalMilliseconds:F0} ms");
    }
}
