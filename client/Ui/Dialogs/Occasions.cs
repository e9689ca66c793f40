using QM.SceneManagement;

namespace UI;

/// <summary>
/// Opens windows that come by themselves. They wait while a battle has the screen for itself, and while a loading screen would
/// hide them.
/// </summary>
public sealed class Occasions : UIComponent
{
    private readonly List<UIDialog> _waiting = [];
    private ILoader _loader = null!;

    /// <summary>Opens it as soon as it can be seen.</summary>
    public void Await(UIDialog dialog)
    {
        if (!_waiting.Contains(dialog)) _waiting.Add(dialog);
    }

    private void Initialize(ILoader loader) => _loader = loader;

    /// <summary>It stands with what a battle hides, so no frame comes here meanwhile.</summary>
    protected override void OnFrame(float delta)
    {
        if (_waiting.Count == 0 || _loader.IsShown) return;
        var next = _waiting[0];
        _waiting.RemoveAt(0);
        UIManager.TryToPush(next);
    }
}
