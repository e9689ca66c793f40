using Engine.Widgets;

namespace UI;

/// <summary>
/// Opens windows that come by themselves. They wait while a battle has the screen for itself, and while a loading screen or
/// other news would hide them, and each waits until the player has closed the one before.
/// </summary>
public sealed class Occasions : UIComponent
{
    /// <summary>Seconds in which nothing else may have wanted the player's attention before something modest comes.</summary>
    private const float Peace = 1.2f;

    private readonly List<(UIComponent News, bool IsModest, Action Open)> _waiting = [];
    private UIDialog? _told;
    private Screen _screen = null!;
    private float _peace;

    /// <summary>Opens it as soon as it can be seen.</summary>
    /// <param name="isModest">It lies over nothing else, and comes only after everything else has been told.</param>
    /// <param name="news">A dialog, or whoever tells of something by a popup.</param>
    /// <param name="open">For what has to be prepared, or may have become needless meanwhile.</param>
    public void Await(UIComponent news, bool isModest = false, Action? open = null)
    {
        if (!_waiting.Exists(next => next.News == news)) _waiting.Add((news, isModest, open ?? (() => UIManager.TryToPush(news))));
    }

    /// <summary>For a dialog that closes: false when the player has closed it, true when a battle has, and it comes again after that.</summary>
    public bool ComesAgain(UIDialog dialog)
    {
        if (!UIManager.IsInterrupted) return false;
        Await(dialog, isModest: true);
        return true;
    }

    protected override void OnEnable() => _peace = 0;

    /// <summary>It stands with what a battle hides, so no frame comes here meanwhile.</summary>
    protected override void OnFrame(float delta)
    {
        if (_waiting.Count == 0 || _told != null && UIManager.IsOpen(_told) || UIManager.GetCurrentDialog() is { IsUrgent: true }) return;
        _peace = _screen.IsCovered(ScreenLayer.Hud) ? 0 : _peace + delta;
        if (_screen.IsCovered(ScreenLayer.Notices) || _screen.Layer(ScreenLayer.Popups).Widgets.Any(popup => popup.Visible)) return;
        var next = _waiting.FindIndex(waiting => !waiting.IsModest || _peace >= Peace);
        if (next < 0) return;
        var (news, _, open) = _waiting[next];
        _told = news as UIDialog;
        _waiting.RemoveAt(next);
        _peace = 0;
        open();
    }

    private void Initialize(Screen screen) => _screen = screen;
}
