/*
 * Keeps the herbs and chests of the map in step with the server and lets the hero take them. An
 * update message creates or moves a thing by its id, and a message that it is gone only hides it.
 * Each InteractableBehaviour watches the hero's distance through a trigger and shows a button,
 * whose press goes back to the controller's Take and from there to the server.
 */
using System.Text.Json.Nodes;
using Engine;
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMNet;
using QMNet.Packets.Reflection;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>What the server lays out on the map for heroes to take, moves about and takes away again: herbs, chests.</summary>
public sealed class InteractablesController : Component
{
    private static readonly Dictionary<string, (float Size, string Icon)> Models = new() { ["herbs"] = (.7f, "herbs-bundle"), ["chest"] = (.75f, "chest") };

    /// <summary>
    /// Hidden things stay in here, so a later update with the same id brings the old object back
    /// instead of planting a second piece.
    /// </summary>
    private readonly Dictionary<string, InteractableBehaviour> interactables = [];
    private IReflectionNetManager _reflection = null!;
    private Map _map = null!;

    public IReadOnlyDictionary<string, InteractableBehaviour> All => interactables;

    private void Initialize(IReflectionNetManager reflection, INotifier notifier)
    {
        (_reflection, _map) = (reflection, Object.Get<Map>()!);
        // Updates that come before the map is loaded are dropped, not queued.
        reflection.AddHandler("Reflection.InteractableUpdated", m => { if (_map.IsLoaded) Put(m); });
        reflection.AddHandler("Reflection.InteractableIsGone", m => interactables.GetValueOrDefault(m.Text("id"))?.Hide());
        reflection.AddHandler("Reflection.InteractionCancelled", m => notifier.Notify(Reason(m.Text("message"))));
    }

    /// <summary>
    /// A message that begins with a brace is handed over whole as an error. Any other is a key:
    /// "busy" is looked up as "reflection.interactable.busy", and shown as it is when no text is
    /// found.
    /// </summary>
    private static string Reason(string message)
    {
        if (message.StartsWith('{')) return I18N.Instance.GetError(message);
        return I18N.Instance.GetServerOrClientString($"reflection.interactable.{message}") is { Length: > 0 } known ? known : message;
    }

    private void Take(string id)
    {
        // Must come before the packet: Harvest copies the present resources here and later reports
        // the gain against them.
        Object.Get<Harvest>()?.Begin();
        _reflection.SendPacket(new Interact(id));
    }

    private void Put(JsonNode message)
    {
        var (id, model) = (message.Text("id"), message.Text("modelId"));
        if (!interactables.TryGetValue(id, out var thing))
        {
            if (!Models.TryGetValue(model, out var look))
            {
                Log.Warning($"couldn't spawn {id} of type {model}");
                return;
            }
            // The default place does not matter, since Show below moves the piece for new and
            // known things alike.
            var piece = _map.Board.Plant(_map.Board.Atlas.Model(model, _map.Board.Camera.Pitch), default, look.Size);
            interactables[id] = thing = Object.Add(id).Add(new InteractableBehaviour(_map, piece, look.Icon, () => Take(id)));
        }
        thing.Show(_map.GetScenePosition(Crowd.CellOf(message)), message.Bool("isInteractable"));
    }
}

/// <summary>Something small to be taken. There is a button over it while the own hero stands near.</summary>
public sealed class InteractableBehaviour(Map map, Piece piece, string icon, Action interact) : Component
{
    private const float Radius = .6f;
    private const int ButtonSize = 38;
    private static readonly Color Spent = new(120, 112, 104);

    private readonly HeroCollider _heroCollider = new();
    private Vector3 _place;
    private Widget? _button;

    public void Show(Vector3 place, bool isInteractable)
    {
        _place = place;
        piece.Jump(map.ToBoard(place));
        (piece.IsVisible, piece.Tint) = (true, isInteractable ? Color.White : Spent);
        // A spent thing stays visible in grey but cannot be taken.
        _heroCollider.Enabled = isInteractable;
    }

    public void Hide()
    {
        piece.IsVisible = false;
        _heroCollider.Enabled = false;
    }

    public void Interact() => interact();

    protected override void OnCreate()
    {
        _heroCollider.Changed += Refresh;
        // The trigger gets a function, not a value, so it finds the latest place after Show has
        // moved the thing.
        Life.Add(map.Triggers.Add(() => _place, Radius, _heroCollider.SetChallengeEnabled));
    }

    protected override void OnDestroy() => piece.Remove();

    private void Refresh()
    {
        var signs = Object.FindUp<MapSigns>()!.Signs;
        // Changed may come again while the button is up; ??= keeps the one there is, and clearing
        // the field below lets a new one be made on the next approach.
        if (_heroCollider.IsChallengeShown)
            _button ??= signs.Over(piece, RoundButton(icon, ButtonSize, Interact, Say("map.gather"), 0xC8F0A0).Named("map.gather"));
        else if (_button != null)
        {
            signs.Remove(_button);
            _button = null;
        }
    }
}
