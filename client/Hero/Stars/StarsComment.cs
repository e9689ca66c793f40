using System.Text.Json.Nodes;
using ContentManagers;
using Engine.Settings;
using Engine.Widgets;
using Player;
using QMNet;

namespace UI.Stars;

/// <summary>
/// Asks how many stars the player would give the game: after a battle, once for every fifth level, until there is an answer.
/// </summary>
public sealed class StarsComment : UIDialog
{
    public const int MostStars = 5;
    private const int LevelsBetween = 5;
    private const string Gate = "stars";

    private IHeroStateHolder _heroState = null!;
    private LevelDependentRestrictor? _levelRestrictor;
    private StoredSettings _settings = null!;
    private ExternalLinks _links = null!;
    private WindowFrame? _frame;

    public event Action? Changed;

    /// <summary>How many are lit.</summary>
    public int currentCountActiveStars { get; private set; }
    /// <summary>The stars are given; what remains is to thank.</summary>
    public bool IsConfirmed { get; private set; }
    public bool HasAllStars => currentCountActiveStars == MostStars;
    /// <summary>Where the thanks can lead; empty where nobody has named such a page.</summary>
    public string Page => !IsConfirmed ? "" : HasAllStars ? _links.Store : _links.Support;

    protected internal override WindowFrame Frame => _frame ??= StarsCommentLayout.Make(this);

    private static Occasions? Occasions => UIManager.GetComponent<Occasions>();

    /// <summary>Whether the hero is to be asked after its next battle.</summary>
    private static string Flag => $"FLAG_LEVEL_{HeroAPI.HeroId}";

    public void ShowStars() => PushWindow();

    /// <summary>Another click on the last lit star puts all of them out.</summary>
    public void ActiveStars(int count) => ActiveStar(count == currentCountActiveStars ? 0 : count);

    public void ActiveStar(int count)
    {
        currentCountActiveStars = count;
        Changed?.Invoke();
    }

    public void NextStep2()
    {
        if (IsConfirmed || currentCountActiveStars == 0) return;
        IsConfirmed = true;
        UserAPI.SetStars(currentCountActiveStars);
        Changed?.Invoke();
    }

    public void GoToMarket()
    {
        ExternalLinks.Open(_links.Store);
        CloseDialog();
    }

    public void GoToSupport() => _links.OpenVKSupportConversation();

    /// <summary>Also takes back the stars just given, so that the question comes again.</summary>
    public void Late()
    {
        UserAPI.SetStars(0);
        CloseDialog();
    }

    public void CloseDialog() => UIManager.Close();

    protected internal override void Accept()
    {
        if (!IsConfirmed) NextStep2();
        else if (Page == "") CloseDialog();
    }

    protected internal override void Open() => _settings.Set(Flag, 0);

    /// <summary>However it was closed, it begins anew.</summary>
    protected internal override void Close()
    {
        if (!IsConfirmed) Occasions?.ComesAgain(this);
        IsConfirmed = false;
        ActiveStar(0);
    }

    private void Initialize(IHeroStateHolder heroState, IStateController state, IEventManager events, LevelGates gates,
        StoredSettings settings, ExternalLinks links)
    {
        (_heroState, _levelRestrictor, _settings, _links) = (heroState, gates.Find(Gate), settings, links);
        state.OnLevelUpped += OnLvlUp;
        events.AddPersistentHandler("HeroEvents.BattleFinished", FinishBattle);
    }

    private void OnLvlUp()
    {
        if (_settings.GetInt(Flag) == 1) return;
        var isTime = _levelRestrictor?.IsAvailable(_heroState) != false && _heroState.Stats.Level % LevelsBetween == 0;
        _settings.Set(Flag, isTime ? 1 : 0);
    }

    /// <summary>The battle is still on the screen, and what it has brought, like a new level, is told first.</summary>
    private void FinishBattle(JsonNode message)
    {
        if (!message.Bool("relocateToCity") && _settings.GetInt(Flag) == 1 && UserAPI.starCount == 0) Occasions?.Await(this, isModest: true);
    }
}
