using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;
using QMNet;
using UI;

namespace StartedScreen;

/// <summary>Builds on the stage what belongs to each state of the start screen, and lets the player turn the drum.</summary>
public sealed class HeroChooseController(TouchEventsGenerator touches, InterfaceSwitch blackBackground) : Component
{
    private const int CountHero = 3;

    private Board _board = null!;
    private Screen _screen = null!;
    private IErrorHandler _errorHandler = null!;
    private IRaceToClassMap _raceToClassMap = null!;
    private PositionController _positions = null!;
    private ControlRotaryController _rotaryCylinder = null!;
    private MovePlatformController _movePlatform = null!;
    private ShaderController _shader = null!;
    private HeroSelection _heroSelector = null!;
    private RaceSelection _raceSelector = null!;
    private ClassSelection _classSelector = null!;
    private HeroName _nameSelector = null!;
    private Routine? _awaitsRaces;
    private int? _numberLastRace;

    /// <summary>A hero's id, or "none", when the drum rests; false while it turns.</summary>
    public event Action<bool, string>? OnSelectionChanged;

    /// <summary>The stage shows something else.</summary>
    public event Action? OnRebuilt;

    private void Initialize(
        Board board, Screen screen, IErrorHandler errorHandler, IRaceToClassMap raceToClassMap,
        PositionController positions, ControlRotaryController rotaryCylinder, MovePlatformController movePlatform, ShaderController shader,
        HeroSelection heroSelector, RaceSelection raceSelector, ClassSelection classSelector, HeroName nameSelector)
    {
        (_board, _screen, _errorHandler, _raceToClassMap) = (board, screen, errorHandler, raceToClassMap);
        (_positions, _rotaryCylinder, _movePlatform, _shader) = (positions, rotaryCylinder, movePlatform, shader);
        (_heroSelector, _raceSelector, _classSelector, _nameSelector) = (heroSelector, raceSelector, classSelector, nameSelector);
    }

    /// <summary>The legend whom new players lead through the tutorial.</summary>
    private static HeroInfo TutorialHero => new("", Say("start.screen.quillmere"), "super-hero", "warrior", 50, 0);

    protected override void OnCreate()
    {
        touches.OnSwipe += way => _rotaryCylinder.OnSwipe(way.X / _screen.Scale);
        touches.OnUp += _rotaryCylinder.OnUp;
        touches.OnTap += at =>
        {
            var tapped = _board.FigureAt(at);
            if (_positions.Slots.ToList().FindIndex(slot => slot.Owns(tapped)) is >= 0 and var position) _rotaryCylinder.TurnTo(position);
        };
        // Who has an account sees nobody until the server has told who is there.
        if (!LoginAPI.HasUser) InitTutorial();
    }

    protected override void OnFrame(float delta) => _rotaryCylinder.Advance(delta);

    public void InitTutorial() => Rebuild(() =>
    {
        var slots = _positions.InitPosition(1);
        _heroSelector.OnSelectionChange = null;
        _heroSelector.Init(slots, [TutorialHero], out var start);
        SetDrum(slots, start, isBlocked: true);
    });

    /// <summary>All heroes have their place, however many there are, and there is always room for one more.</summary>
    public void InitHeroSelector() => Rebuild(() =>
    {
        var slots = _positions.InitPosition(Math.Max(CountHero, UserAPI.heroes.Count + 1));
        // First, since the drum tells at once who stands in front.
        _heroSelector.OnSelectionChange = (isActive, heroId) => OnSelectionChanged?.Invoke(isActive, heroId);
        _heroSelector.Init(slots, UserAPI.heroes, out var start);
        SetDrum(slots, start, isBlocked: false);
    });

    /// <summary>The races may still be on their way; the stage stays dark until then.</summary>
    public void InitRaceSelector()
    {
        blackBackground.Switch(true);
        ClearInfo();
        if (_raceSelector.Count == 0) _raceToClassMap.Init(_errorHandler);
        _awaitsRaces = Run(ShowRaces());
    }

    public void InitClassSelector(string race) => Rebuild(() => ShowStands(() => _classSelector.Init(race), race));

    public void InitNameSelector(string heroRace, string heroClass) => Rebuild(() => ShowStands(() => _nameSelector.Init(heroRace, heroClass), heroRace));

    private void Rebuild(Action build)
    {
        ClearInfo();
        build();
        blackBackground.Switch(false);
        OnRebuilt?.Invoke();
    }

    private void ClearInfo()
    {
        _awaitsRaces?.Stop();
        _heroSelector.ClearInfo();
        _raceSelector.ClearInfo();
        _classSelector.ClearInfo();
        _nameSelector.ClearInfo();
        _movePlatform.IsPlatformEnable(true);
    }

    private IEnumerator ShowRaces()
    {
        while (_raceSelector.Count == 0) yield return null;
        Rebuild(() =>
        {
            var slots = _positions.InitPosition(_raceSelector.Count);
            _raceSelector.Init(slots);
            _numberLastRace ??= _raceSelector.Suggest();
            SetDrum(slots, _numberLastRace.Value, isBlocked: false);
        });
    }

    private void SetDrum(HeroStarted[] slots, int start, bool isBlocked)
    {
        _shader.InitShader(slots.Select(slot => slot.Race));
        _rotaryCylinder.IsBlocked = isBlocked;
        _rotaryCylinder.SetStartPosition(start, slots.Length);
    }

    private void ShowStands(Action init, string race)
    {
        _positions.InitPosition(0);
        _rotaryCylinder.IsBlocked = true;
        _rotaryCylinder.SetStartPosition(0, 1);
        _movePlatform.IsPlatformEnable(false);
        _shader.InitShader([race]);
        init();
    }
}
