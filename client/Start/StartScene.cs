using Engine.Scenes;
using Engine.Widgets;
using QM.SceneManagement;
using QMAudio;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Start;

/// <summary>Signs in, shows the account's heroes and enters with one of them.</summary>
public sealed class StartScene : Scene
{
    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.MAIN });
        root.Add("start").Add<HeroList>();
    }
}

internal sealed class HeroList() : View(ScreenLayer.Scene)
{
    private readonly Stack _heroes = Column(8);
    private readonly Busy _busy = new();
    private AbstractAuth _auth = null!;
    private ILoader _loader = null!;
    private IErrorHandler _errors = null!;
    private IScenesManager _scenes = null!;
    private TextInput _name = null!;

    private void Initialize(AbstractAuth auth, ILoader loader, IErrorHandler errors, IScenesManager scenes) =>
        (_auth, _loader, _errors, _scenes) = (auth, loader, errors, scenes);

    protected override Widget Build() => Window("Quillmere", Column(14,
        _heroes,
        Row(10, new TextInput { MostLetters = 16 }.Named("hero.name").Wide(200).As(out _name), Button(I18N.Instance.GetString("hero.create"), Create).Named("hero.create")))).At(Spot.Middle);

    protected override void OnStart()
    {
        if (LoginAPI.HasUser) UserAPI.GetUserState(Refresh, _errors.HandleError);
        else _auth.LoginAnonymous(() => UserAPI.GetUserState(Refresh, _errors.HandleError), _errors.HandleError);
    }

    private void Refresh()
    {
        _loader.Disable();
        _heroes.Widgets.Clear();
        foreach (var hero in UserAPI.heroes)
            _heroes.Widgets.Add(Button($"{Markup.Escape(hero.heroName)}, {I18N.GetLevelFormat(hero.heroLvl)}", () => Enter(hero.heroId)).Named("hero." + hero.heroName));
    }

    private void Create() => _busy.Run(end => UserAPI.AddHero(_name.Text, "human", "warrior",
        () => { end(); UserAPI.GetUserState(Refresh, _errors.HandleError); }, error => { end(); _errors.HandleError(error); }));

    private void Enter(string heroId)
    {
        HeroAPI.SetHeroId(heroId, false);
        _busy.Run(end => HeroAPI.RequestProfile(() => { end(); _scenes.LoadUI(); }, error => { end(); _errors.HandleError(error); }));
    }
}
