using Engine.Settings;
using Engine.Widgets;
using Player;
using QMNet;

namespace Quillmere.Battle;

/// <summary>What one should know of battles, a page for each of the tutorial's. Whoever asks sees all of them.</summary>
public sealed class BattleHelp : BattleWindow
{
    private const string HELP_PROGRESSION_KEY = "BattleHelpShowed", READ_IN_KEY = "BattleHelpReadIn";

    private StoredSettings _settings = null!;
    private IHeroStateHolder heroState = null!;
    private BattleHelpLayout? _layout;
    /// <summary>The page for this battle.</summary>
    private int currentHelpStatus;
    private string _battleId = "";
    private bool _isRead;

    protected override WindowFrame Frame => (_layout ??= new(Hide)).Frame;

    /// <summary>Whoever learns may take his time: the server waits for him, too.</summary>
    public bool IsStudied => IsShowing && heroState.Identity.IsSuperHero;

    /// <summary>The tutorial has something new to say.</summary>
    private bool HasPage => heroState.Identity.IsSuperHero && currentHelpStatus < BattleHelpLayout.PageCount;

    private void Initialize(StoredSettings settings, IHeroStateHolder state, IBattleNetManager battle)
    {
        (_settings, heroState, _battleId) = (settings, state, battle.BattleState?.BattleId ?? "");
        currentHelpStatus = Math.Max(0, settings.GetInt(HELP_PROGRESSION_KEY));
        // A battle that has ended without the player has turned no page.
        var readIn = settings.GetString(READ_IN_KEY);
        if (readIn == _battleId) _isRead = readIn != "";
        else if (readIn != "") currentHelpStatus++;
    }

    /// <summary>Whoever comes back to a battle has read it.</summary>
    public void ShowPage()
    {
        if (HasPage && !_isRead) Open(currentHelpStatus);
    }

    public void ShowFullHelp() => Open(null);

    public override void Hide()
    {
        if (HasPage && IsShowing) Remember(currentHelpStatus, _battleId);
        base.Hide();
    }

    /// <summary>Only the battles of the tutorial turn the page.</summary>
    public void OnBattleFinish()
    {
        Hide();
        if (HasPage) Remember(currentHelpStatus + 1, "");
    }

    private void Remember(int page, string readIn)
    {
        _settings.Set(HELP_PROGRESSION_KEY, page);
        _settings.Set(READ_IN_KEY, readIn);
    }

    protected override void Accept() => Hide();

    private void Open(int? page)
    {
        Show();
        _layout!.Show(page);
    }
}
