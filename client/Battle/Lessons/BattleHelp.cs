using Engine.Settings;
using Engine.Widgets;
using Player;

namespace Quillmere.Battle;

/// <summary>What one should know of battles, a page for each of the tutorial's. Whoever asks sees all of them.</summary>
public sealed class BattleHelp : BattleWindow
{
    private const string HELP_PROGRESSION_KEY = "BattleHelpShowed";

    private StoredSettings _settings = null!;
    private IHeroStateHolder heroState = null!;
    private BattleHelpLayout? _layout;
    /// <summary>The page for this battle.</summary>
    private int currentHelpStatus;

    protected override WindowFrame Frame => (_layout ??= new(Hide)).Frame;

    private void Initialize(StoredSettings settings, IHeroStateHolder state) =>
        (_settings, heroState, currentHelpStatus) = (settings, state, Math.Max(0, settings.GetInt(HELP_PROGRESSION_KEY)));

    public void ShowPage()
    {
        if (heroState.Identity.IsSuperHero && currentHelpStatus < BattleHelpLayout.PageCount) Open(currentHelpStatus);
    }

    public void ShowFullHelp() => Open(null);

    /// <summary>Only the battles of the tutorial turn the page.</summary>
    public void OnBattleFinish()
    {
        Hide();
        if (heroState.Identity.IsSuperHero && currentHelpStatus < BattleHelpLayout.PageCount) _settings.Set(HELP_PROGRESSION_KEY, currentHelpStatus + 1);
    }

    private void Open(int? page)
    {
        Show();
        _layout!.Show(page);
    }
}
