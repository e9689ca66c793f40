/*
 * Keeps the figures of heroes and bots on the map in step with the server. Listen ties packets to
 * handlers that find a figure by id in one of two dictionaries, change it and raise Came, Stepped
 * or Left. The _figures list holds both kinds, so a figure has to enter and leave it together with
 * its dictionary entry; Introduce and Dismiss do the list's half. PlaceOwn brings in the player's
 * own hero, which Recount spares. Recount gives the server some time to name everybody again, then
 * Sweep clears away whoever was not named.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Containers;
using Engine;
using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Player;
using QMNet;
using Tasks;

namespace StrategicalMap;

/// <summary>Everybody on the map: heroes and bots, as the server tells of them. Nobody here moves by himself.</summary>
public sealed class Crowd : Component
{
    private const string standardHeroModelId = "humanwarrior", StandardBotModel = "peasant";
    /// <summary>
    /// BodyRadius is the reach of the trigger that switches a figure's collider; Elbow is how far
    /// aside the first guests on the own hero's cell are shown.
    /// </summary>
    private const float BodyRadius = .4f, Elbow = .85f, RecountTime = 3;

    private readonly Dictionary<string, HeroBehaviour> heroes = [];
    private readonly Dictionary<string, BotBehaviour> bots = [];
    /// <summary>
    /// Kept in order of arrival, which decides the side each guest gets in OnFixedStep.
    /// </summary>
    private readonly List<ActiveBehaviour> _figures = [];
    /// <summary>
    /// Those the running recount has not heard of yet, or null when none is running. The set itself
    /// also tells Sweep whether its recount is still the latest.
    /// </summary>
    private HashSet<ActiveBehaviour>? _missing;
    private Map _map = null!;
    private PictureTable _pictures = null!;
    private PictureNames _names = null!;
    private IHeroQuests _heroQuests = null!;

    /// <summary>
    /// Raised before the cell from the message is set, so a listener that needs the position should
    /// wait for Stepped or read it later.
    /// </summary>
    public event Action<ActiveBehaviour>? Came;
    /// <summary>Somebody is on another cell.</summary>
    public event Action<ActiveBehaviour>? Stepped;
    /// <summary>
    /// Raised only when a figure is taken off the map for good; a hero who is merely hidden does
    /// not raise it.
    /// </summary>
    public event Action<ActiveBehaviour>? Left;
    /// <summary>The player wants to know more about somebody.</summary>
    public event Action<ActiveBehaviour>? Scouted;

    /// <summary>The player's own hero, once the server has told where it stands.</summary>
    public HeroBehaviour? Own { get; private set; }
    public IReadOnlyList<ActiveBehaviour> Figures => _figures;

    public ActiveBehaviour? Find(string id) => heroes.TryGetValue(id, out var hero) ? hero : bots.GetValueOrDefault(id);

    /// <summary>Whatever comes before the map stands is left out: the server repeats it all when it is asked for.</summary>
    public void Listen(IReflectionNetManager reflection)
    {
        On("Reflection.Hero", m => Meet(m));
        On("Reflection.HeroIsCome", Show);
        // The hero keeps its dictionary entry, because Show ignores ids it does not know and could
        // not bring it back otherwise.
        On("Reflection.HeroIsGone", m => Find(m.Text("id"))?.SetHidden(true));
        On("Reflection.HeroDisconnected", Remove);
        On("Reflection.Bot", SeeBot);
        // Moves of the own hero and of ids not met yet are both dropped here.
        On("Reflection.CoordinateChanged", m => { if (heroes.GetValueOrDefault(m.Text("id")) is { IsOwn: false } hero) Step(hero, CellOf(m)); });
        On("Reflection.BotMoved", m => { if (bots.GetValueOrDefault(m.Text("id")) is { } bot) Step(bot, CellOf(m)); });
        On("Reflection.StatusChanged", m =>
        {
            Find(m.Text("id"))?.SetStatus(m.Text("status"));
            UpdateTargets();
        });
        On("Reflection.ShieldChanged", m => heroes.GetValueOrDefault(m.Text("id"))?.ShieldDurationChanged(m.Long("duration")));

        // The map is checked at each packet, not once at registration, so Listen may be called
        // before the map has loaded.
        void On(string name, PacketHandler handler) => reflection.AddHandler(name, m => { if (_map.IsLoaded) handler(m); });
    }

    /// <summary>Puts the own hero on the map, or where the server says it is.</summary>
    public HeroBehaviour PlaceOwn(JsonNode message, Identity identity)
    {
        if (Own == null)
        {
            // The server may have told of this hero through Meet already. Add would overwrite the
            // dictionary entry but leave the earlier figure in _figures, so that one is dismissed
            // first.
            if (heroes.Remove(message.Text("id"), out var stranger)) Dismiss(stranger);
            Own = Add(message.Text("id"), identity.Race + identity.ClassId, message, isOwn: true);
        }
        // Runs on repeated calls too: a hero already placed is only moved, and the identity is not
        // looked at again.
        Own.Position = CellOf(message);
        Own.UpdatePosition(_map.GetScenePosition(Own.Position));
        return Own;
    }

    /// <summary>The server is about to tell of everybody anew: whoever is not among them has gone meanwhile.</summary>
    public void Recount() => Run(Sweep(_missing = [.. _figures.Where(figure => figure != Own)]));

    public static GridPosition CellOf(JsonNode message) => new(message.Int("x"), message.Int("y"));

    protected override void OnCreate()
    {
        // These read _heroQuests when they run, so Initialize has to have set it by then.
        While(() => _heroQuests.QuestStateChanged += UpdateTargets, () => _heroQuests.QuestStateChanged -= UpdateTargets);
        While(() => _heroQuests.QuestsChanged += UpdateTargets, () => _heroQuests.QuestsChanged -= UpdateTargets);
    }

    /// <summary>Whoever comes to the own hero's cell is shown beside it: two cards in one place look like one with the wrong name.</summary>
    protected override void OnFixedStep()
    {
        if (Own == null) return;
        var guests = 0;
        foreach (var figure in _figures)
        {
            var isGuest = figure != Own && !figure.IsHidden && figure.Position == Own.Position;
            // Guests go right and left in turn, one step further out after each pair: +0.85,
            // -0.85, +1.7, -1.7. The side is worked out before guests++ raises the count. All
            // others get the default, which also clears the offset of a guest who has moved on.
            figure.Aside = isGuest ? _map.Board.Camera.Right * (guests % 2 == 0 ? Elbow : -Elbow) * (1 + guests++ / 2) : default;
        }
    }

    private void Initialize(PictureTable pictures, PictureNames names, IHeroQuests heroQuests)
    {
        (_pictures, _names, _heroQuests) = (pictures, names, heroQuests);
        _map = Object.Get<Map>()!;
    }

    private void Meet(JsonNode message)
    {
        // A repeated message must not reach Add, which would put a second figure in the list under
        // the same id. This also covers the own hero.
        if (heroes.ContainsKey(message.Text("id"))) return;
        // No cell is read here, so the hero stays hidden until Show gives it one.
        Add(message.Text("id"), message.Text("raceId") + message.Text("classId"), message, isOwn: false).SetHidden(true);
    }

    private void Show(JsonNode message)
    {
        if (!heroes.TryGetValue(message.Text("id"), out var hero)) return;
        // Only being shown counts as an answer to the recount; Meet alone does not tick a hero
        // off.
        _missing?.Remove(hero);
        hero.SetHidden(false);
        hero.Position = CellOf(message);
        hero.UpdatePosition(_map.GetScenePosition(hero.Position));
        hero.SetStatus(message.Text("status"));
        hero.InitShield(message.Long("shieldDuration"));
        Stepped?.Invoke(hero);
    }

    private void Remove(JsonNode message)
    {
        // The pattern fails for an unknown id as well as for the own hero, so neither is removed.
        if (heroes.GetValueOrDefault(message.Text("id")) is not { IsOwn: false } hero) return;
        heroes.Remove(hero.id);
        Dismiss(hero);
    }

    /// <summary>
    /// The caller has already taken the figure out of its dictionary. Left comes last, so listeners
    /// no longer find it in Find or Figures.
    /// </summary>
    private void Dismiss(ActiveBehaviour figure)
    {
        _figures.Remove(figure);
        figure.Object.Destroy();
        Left?.Invoke(figure);
    }

    private IEnumerator Sweep(HashSet<ActiveBehaviour> missing)
    {
        yield return new Wait(RecountTime);
        // Another Recount during the wait has put a new set in _missing; this older sweep then
        // gives up and leaves the work to the later one.
        if (missing != _missing) yield break;
        _missing = null;
        // Figures dismissed during the wait can still be in the set, hence the check for IsAlive.
        // Bots are removed, since SeeBot can make them anew from one message; heroes are only
        // hidden, since Show needs their entry.
        foreach (var figure in missing.Where(figure => figure.IsAlive))
            if (bots.Remove(figure.id)) Dismiss(figure);
            else figure.SetHidden(true);
    }

    private void SeeBot(JsonNode message)
    {
        var (id, cell) = (message.Text("id"), CellOf(message));
        if (!bots.TryGetValue(id, out var bot))
        {
            var (modelId, figure) = Model("units", message.Text("modelId"), StandardBotModel);
            bots[id] = bot = new(_map, id, modelId, figure, message.Text("templateId"), message.Text("nameColor"), message.Text("attractiveness"));
            bot.Zone = AggressivenessController.Make(_map.Board, message.Int("aggressiveness"), message.Int("attackRadius"));
            Introduce(bot);
            if (bot.Zone is { } zone) bot.Life.Add(_map.Triggers.Add(() => bot.ScenePosition, zone.Reach, zone.SetStirred));
            // UpdateTargets marks only bots already known when a quest or status changes, so a new
            // one is marked here.
            bot.SetQuestTarget(Targets().Contains(bot.TemplateId));
        }
        _missing?.Remove(bot);
        bot.SetHidden(false);
        bot.Position = cell;
        bot.UpdatePosition(_map.GetScenePosition(cell));
        bot.SetStatus(message.Text("status"));
        Stepped?.Invoke(bot);
    }

    private void Step(ActiveBehaviour figure, GridPosition cell)
    {
        figure.Position = cell;
        figure.MoveHeroTo(_map.GetScenePosition(cell));
        Stepped?.Invoke(figure);
    }

    private HeroBehaviour Add(string id, string modelId, JsonNode message, bool isOwn)
    {
        // The hero is given the modelId asked for even when the standard picture stands in,
        // whereas SeeBot passes on the replaced id.
        var (_, figure) = Model("heroes", modelId, standardHeroModelId);
        var hero = heroes[id] = new(_map, id, modelId, figure, message.Text("name"), message.Text("rankId"), isOwn);
        Introduce(hero);
        return hero;
    }

    private void Introduce(ActiveBehaviour figure)
    {
        _figures.Add(figure);
        Object.Add(figure.id).Add(figure);
        figure.scout += who => Scouted?.Invoke(who);
        figure.Life.Add(_map.Triggers.Add(() => figure.ScenePosition, BodyRadius, figure.Collider.SetChallengeEnabled));
        Came?.Invoke(figure);
    }

    /// <summary>
    /// An id without a picture falls back to the standard one of its group: an unknown "heroes/x"
    /// becomes "heroes/humanwarrior". The returned id is the one whose picture was taken.
    /// </summary>
    private (string Id, Figure Figure) Model(string group, string id, string standard)
    {
        if (!_names.Knows($"{group}/{id}"))
        {
            Log.Warning($"unknown hero prefabId: {id}");
            id = standard;
        }
        return (id, _pictures[$"{group}/{id}"]);
    }

    private void UpdateTargets(QuestStateChangedEventArgs change) => UpdateTargets();

    private void UpdateTargets()
    {
        var targets = Targets();
        foreach (var bot in bots.Values) bot.SetQuestTarget(targets.Contains(bot.TemplateId));
    }

    /// <summary>Whom the hero's quests want beaten.</summary>
    private HashSet<string> Targets() => [.. _heroQuests.QuestList.SelectMany(quest => quest.State.task switch
    {
        KillTemplateProcess { IsCompleted: false } kill => [kill],
        ParallelTask several => several.tasks.OfType<KillTemplateProcess>(),
        _ => [],
    }).Select(kill => kill.TemplateId)];
}
