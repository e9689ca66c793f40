using Engine.Painting;
using Engine.Widgets;
using Player;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>The heroes of the location, beneath its name. It has room for a few, and the rest is scrolled to.</summary>
public sealed class LocationHeroList() : View(ScreenLayer.Hud)
{
    private const int Width = 224, Face = 28, ButtonSize = 26, Highest = 210, Top = 54, BelowQuest = 92;
    private static readonly TextStyle Name = TextStyle.Count with { Size = 15 };

    private readonly Stack _rows = Column(5);
    private LocationHeroes _heroes = null!;
    private IHeroStateHolder _heroState = null!;
    private PictureTable _pictures = null!;
    private IHeroQuests _quests = null!;

    /// <summary>Without a listener a hero has no button for it.</summary>
    public event Action<ShortHeroProfile>? OnChatRequested, OnProfileRequested;

    protected override Widget Build()
    {
        var list = Layers(new ScrollView(_rows)).On(Skin.Panel, 10, 9).Wide(Width).Named("heroes").At(Spot.TopRight, right: 16);
        list.MaxHeight = Highest;
        return list;
    }

    protected override void OnEnable()
    {
        Refresh();
        Move("");
    }

    /// <summary>What the followed quest wants has its line between this list and the name of the place.</summary>
    private void Move(string _) => Widget.Top = _quests.HasQuest(_quests.ActiveQuestId) ? BelowQuest : Top;

    private void Initialize(LocationHeroes heroes, IHeroStateHolder heroState, PictureTable pictures, IHeroQuests quests)
    {
        (_heroes, _heroState, _pictures, _quests) = (heroes, heroState, pictures, quests);
        While(() => quests.OnActiveQuestChanged += Move, () => quests.OnActiveQuestChanged -= Move);
        While(() => heroes.Changed += Refresh, () => heroes.Changed -= Refresh);
    }

    /// <summary>The own hero stands last; while it is alone there is nothing to tell.</summary>
    private void Refresh()
    {
        _rows.Widgets.Clear();
        foreach (var hero in _heroes.All)
            _rows.Widgets.Add(Row(7, Portrait(hero.HeroPortraitId, Tone.Neutral), Text(Markup.Escape(hero.Name), Name).FillWide(),
                Ask("talk", "heroes.chat", OnChatRequested, hero), Ask("visored-helm", "heroes.profile", OnProfileRequested, hero)).FillWide());
        Widget.Visible = IsActive && _rows.Widgets.Count > 0;
        var own = _heroState.Identity;
        _rows.Widgets.Add(Row(7, Portrait(own.Race + own.ClassId, Tone.Own), Text(Markup.Escape(own.Nickname), Name, Tone.TextGold).FillWide()).FillWide());
    }

    private Drawn Portrait(string id, uint side) => new(Skin.Portrait(_pictures[$"heroes/{id}"], side, Face), Face, Face);

    private static GameButton? Ask(string icon, string tip, Action<ShortHeroProfile>? listener, ShortHeroProfile hero) =>
        listener == null ? null : RoundButton(icon, ButtonSize, () => listener(new(hero.UserId, hero.HeroId, hero.Name)), Say(tip));
}
