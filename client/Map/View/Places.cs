/*
 * Gives each object of a loaded location a scene object with its picture, its behaviour and its
 * name. Put sends people to Meet and sorts the rest by type. Names wait for the content awaiter,
 * and by then the place may be gone, so both callbacks ask IsAlive first. PlacePiece ties the
 * picture on the board to the life of the scene object, and the behaviours find it there.
 */
using ContentManagers;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using UI;

namespace StrategicalMap;

/// <summary>What stands in the location for good, each with its name: cities, villages, portals, dungeons, milestones and people to talk to.</summary>
public sealed class Places : Component
{
    private const uint Folk = 0x4F7A35;
    private const float FolkSize = .84f;
    /// <summary>
    /// The texts greeting.npc.0 to greeting.npc.3 belong to this count; a higher one needs more
    /// texts.
    /// </summary>
    private const int FolkSayings = 4;

    private Map _map = null!;
    private IContentAwaiter _contentAwaiter = null!;
    private ITroopFactory _troopFactory = null!;
    private PictureTable _pictures = null!;

    private void Initialize(IContentAwaiter contentAwaiter, ITroopFactory troopFactory, PictureTable pictures)
    {
        (_map, _contentAwaiter, _troopFactory, _pictures) = (Object.Get<Map>()!, contentAwaiter, troopFactory, pictures);
        // Location and board are read only once the map has loaded.
        _map.MapLoaded += () =>
        {
            foreach (var thing in _map.Location.MapObjects) Put(thing);
        };
    }

    private void Put(MapObject thing)
    {
        var (atlas, at) = (_map.Board.Atlas, _map.ToBoard(_map.GetScenePosition(thing.Position)));
        var place = Object.Add(thing.DbId);
        if (thing.MapObjectType == MapObject.Type.NPC)
        {
            Meet(place, thing, place.Add(new PlacePiece(_map.Board.Stand(atlas.Card(FaceOf(thing), Folk), at, FolkSize), thing)).Piece);
            return;
        }
        // A new type needs an arm in both switches: here the default looks like a dungeon, below
        // it acts as a village. The last number is how far beneath the piece the name hangs.
        var (model, size, side, below) = thing.MapObjectType switch
        {
            MapObject.Type.City => ("city", 2, Tone.Own, 66),
            MapObject.Type.Village => (thing.ModelId == "orc" ? "camp" : "village", 1.35f, Tone.Neutral, 44),
            MapObject.Type.Checkpoint => ("tower", .8f, Tone.Neutral, 24),
            MapObject.Type.Teleport => ("portal", 1.1f, Tone.Neutral, 34),
            _ => ("dungeon", 1.3f, Tone.Enemy, 40),
        };
        // This comes before the behaviours, because CastleBehaviour looks for the PlacePiece as
        // soon as it is created.
        place.Add(new PlacePiece(_map.Board.Plant(atlas.Model(model, _map.Board.Camera.Pitch), at, size), thing));
        if (thing.MapObjectType == MapObject.Type.Teleport) place.Add(new PortalLight(_map.Board, at));
        switch (thing.MapObjectType)
        {
            case MapObject.Type.City: place.Add(new CastleBehaviour(thing.DbId)); break;
            case MapObject.Type.Teleport: place.Add(new Portal(thing.DbId)); break;
            case MapObject.Type.Dungeon: place.Add(new DungeonEntrance(thing.DbId)); break;
            case MapObject.Type.PersonalDungeon: place.Add(new PersonalDungeonEntrance(thing.DbId)); break;
            case MapObject.Type.Checkpoint: place.Add(new CheckpointBehaviour(_map.Board, thing.DbId)); break;
            default: place.Add(new VillageGate(thing.DbId)); break;
        }
        // TeleportInfo.Name builds its key in the same form, location/place, so a place can bear
        // one name on the map and in the list of ways.
        Name(place, $"teleport.name.{_map.Location.Id}/{thing.DbId}", side, below);
    }

    /// <summary>The portrait says more than the model, which many share.</summary>
    private Figure FaceOf(MapObject who) =>
        _pictures.FindPerson(who.PortraitId) ?? _pictures[_troopFactory.GetNpcObject(who.ModelId).ToString()];

    private void Meet(SceneObject place, MapObject who, Piece piece)
    {
        var name = new RichLabel(BoardSigns.Writing);
        var npc = place.Add(new NPCBehaviour(who, piece, name));
        // The cell picks the greeting, so the same person says the same at each visit: column 7
        // and row 12 give 19 % 4 = 3.
        var saying = Say($"greeting.npc.{(who.Col + who.Row) % FolkSayings}");
        Object.Get<NPCController>()!.AddNpc(npc, place.Add(new Greeting(piece, saying)));
        _contentAwaiter.Ready(() =>
        {
            if (!place.IsAlive || I18N.Instance.GetServerString($"npc.{who.DbId}.name") is not { Length: > 0 } known) return;
            // Escaped, so that signs in the server's text are shown and not read as markup.
            npc.SetName(Markup.Escape(known));
            Object.Get<MapSigns>()!.Signs.Under(piece, BoardSigns.Plate(name, Folk));
        });
    }

    /// <summary>The names come with the server's texts.</summary>
    private void Name(SceneObject place, string key, uint side, int below) => _contentAwaiter.Ready(() =>
    {
        // Without a text in either source the place stays without a plate.
        if (!place.IsAlive || I18N.Instance.GetServerOrClientString(key) is not { Length: > 0 } name) return;
        Object.Get<MapSigns>()!.Signs.Under(place.Get<PlacePiece>()!.Piece, BoardSigns.Plate(Markup.Escape(name), side), below);
    });
}

/// <summary>The picture of a place, which goes with it.</summary>
public sealed class PlacePiece : Component
{
    public PlacePiece(Piece piece, MapObject thing)
    {
        Piece = piece;
        // Whoever holds only the piece can tell its cell from the tag.
        piece.Tag = thing.Position;
    }

    public Piece Piece { get; }

    /// <summary>
    /// The piece stands on the board, not in the scene's tree, so it has to be taken off by hand.
    /// </summary>
    protected override void OnDestroy() => Piece.Remove();
}

/// <summary>What turns between the pillars of a portal.</summary>
public sealed class PortalLight(Board board, Vector3 at, float size = 1.1f) : Component
{
    private readonly Sprite _swirl = board.Atlas.Model("swirl"), _glow = board.Atlas.Glow();

    /// <summary>
    /// The handler is taken off again with the component; otherwise the board would go on drawing
    /// the light of a portal that is gone.
    /// </summary>
    protected override void OnCreate() => While(() => board.Drawing += Draw, () => board.Drawing -= Draw);

    private void Draw(BoardBatch batch, float time)
    {
        batch.Lay(_glow, at, 2.7f * size, Tone.Light(0x7A6AF0, .5f));
        // The swirl's brightness swings between .7 and 1, once in about 3.14 of time. The alpha is
        // set afterwards and does not swing with it.
        batch.Stand(_swirl, at, .62f * size, (Color.White * (.85f + .15f * MathF.Sin(time * 2))) with { A = 60 }, nearer: .1f);
    }
}
