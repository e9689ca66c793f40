/*
 * Lists the heroes of the location in a scrolling column, which Refresh rebuilds whole whenever
 * LocationHeroes raises Changed. The buttons in a row pass its hero to the chat and profile
 * events. The constructor adds no rows, so the list is empty until the first Refresh.
 */
using Engine.Painting;
using Engine.Widgets;
using Player;
using StrategicalMap;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>The heroes of the location. The own one stands last.</summary>
public sealed class LocationHeroList : INameHolder
{
    private readonly Stack _rows = Column(5).FillWide();
    private readonly LocationHeroes _heroes;
    private readonly IHeroStateHolder _heroState;
    private readonly PictureTable _pictures;

    public LocationHeroList(LocationHeroes heroes, IHeroStateHolder heroState, PictureTable pictures)
    {
        (_heroes, _heroState, _pictures) = (heroes, heroState, pictures);
        Root = new ScrollView(_rows);
        heroes.Changed += Refresh;
    }

    /// <summary>Without a listener a hero has no button for it.</summary>
    public event Action<ShortHeroProfile>? OnChatRequested, OnProfileRequested;

    public Widget Root { get; }
    public string Name => I18N.Instance.GetServerOrClientString($"location.{_heroState.Location.LocationId}");

    /// <summary>
    /// Ask looks at the listeners while the rows are made, so one that subscribes later gets its
    /// buttons only at the next Refresh.
    /// </summary>
    public void Refresh()
    {
        _rows.Widgets.Clear();
        foreach (var hero in _heroes.All)
            _rows.Widgets.Add(HeroRow.Make(_pictures, hero, Tone.Neutral,
                HeroRow.Ask("visored-helm", "heroes.profile", OnProfileRequested, hero), HeroRow.Ask("envelope", "heroes.chat", OnChatRequested, hero)));
        // Put together from the hero's identity, with an empty user id, and given no buttons.
        var own = _heroState.Identity;
        _rows.Widgets.Add(HeroRow.Make(_pictures, new("", own.HeroId, own.Nickname, own.Race, own.ClassId, "", 1), Tone.Own));
    }
}
