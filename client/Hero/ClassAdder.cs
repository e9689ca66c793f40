using System.Text.Json.Nodes;
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using QMNet;
using QMNet.Packets.Hero;
using StartedScreen;
using Utils.WebRequest;

namespace UI.HeroCreator;

/// <summary>Chooses the hero's class: the first one for nothing, another for crystals. Opens by itself when the hero has none.</summary>
public sealed class ClassAdder : UIDialog
{
    private IScenesManager _scenesManager = null!;
    private IHeroStateHolder _stateHolder = null!;
    private WindowFrame? _frame;

    public event Action? Changed;

    public ClassSelector classSelector { get; } = new();
    /// <summary>Who the hero is now.</summary>
    public string CurrentClassText { get; private set; } = "";
    public bool HasClass => _stateHolder.Identity.ClassId != "";

    protected internal override WindowFrame Frame => _frame ??= ClassAdderLayout.Make(this);

    private void Initialize(IScenesManager scenesManager, IHeroStateHolder stateHolder) =>
        (_scenesManager, _stateHolder) = (scenesManager, stateHolder);

    protected internal override void OnAwake() => classSelector.classChosen += AddClass;

    protected override void OnStart()
    {
        if (!HasClass) UIManager.TryToPush(this);
    }

    protected internal override void Open()
    {
        var hero = _stateHolder.Identity;
        CurrentClassText = $"{Calling.Of(hero, "-")}, {_stateHolder.Stats.Level} {Say("scouting.level").ToLower(QmCultureInfo.CurrentCulture)}";
        Changed?.Invoke();
        Ask<IReadOnlyList<JsonNode?>>(ContentAPI.RequestRaces, races =>
        {
            if (races.Select(race => new RaceData(race)).FirstOrDefault(race => race.RaceId == hero.Race) is { RaceId: not null } found)
                classSelector.Init(hero.Race, hero.ClassId, found.Classes);
        });
    }

    protected internal override void Accept() => classSelector.ConfirmClass();

    private void AddClass(string classId)
    {
        if (HasClass && UserAPI.crystals < PremiumAPI.ClassResetCost)
        {
            UIManager.Push("bank");
            return;
        }
        Order((_, refused) => WebRequest.Put(ServerUrl.Http($"users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}/class"), new UpdateClass(classId))
            .Run(_ => EnterAnew(), error => UserAPI.GetUserState(() =>
            {
                // Only the answer may have been lost, and nobody pays twice for that.
                if (UserAPI.heroes.Exists(hero => hero.heroId == HeroAPI.HeroId && hero.heroClass == classId)) EnterAnew();
                else refused(error);
            }, _ => refused(error))));
    }

    /// <summary>
    /// The hero's talents and looks follow the class. The dialog may have been closed meanwhile; by a battle, too, which is fought
    /// to its end first.
    /// </summary>
    private void EnterAnew()
    {
        if (IsAlive) UIManager.GetComponent<Occasions>()?.Await(this, open: _scenesManager.LoadLogin);
    }
}
