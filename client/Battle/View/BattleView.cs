using System.Collections;
using Engine;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMNet;
using QMNet.AssetLoad;
using UI;

namespace Quillmere.Battle;

/// <summary>
/// The picture of the battle: it sets up the arena and lets the troops act out what the server tells, attacks and spells one
/// after the other, walks at once.
/// </summary>
public sealed partial class BattleView(MovementGrid grid) : Component, IBattleStage
{
    internal const float CardSize = .86f;

    private readonly Dictionary<string, TroopBehaviour> troops = [];
    private readonly ActiveSpells activeSpells = new();
    private BattleModel battleModel = null!;
    private IBattleLoader _loader = null!;
    private IBattleNetManager _battle = null!;
    private IErrorHandler _errorHandler = null!;
    private PictureTable _pictures = null!;
    private BattleLooks _looks = null!;
    private AnimationQueue animationQueue = null!;
    private ArenaLoader _arenas = null!;
    private TroopHighlighter _highlighter = null!;
    private BattleCaptain? playerCaptain, opponentCaptain;

    /// <summary>A troop's health was seen to change: whether it is the player's, and by how much.</summary>
    public event Action<bool, long>? BiomassChanged;
    /// <summary>The field is set up and the first deed may come.</summary>
    public event Action? Ready;

    public Arena? Arena { get; private set; }
    public MovementGrid BattleGrid => grid;
    public BattleLooks Looks => _looks;
    public Emitters Lights { get; private set; } = null!;
    /// <summary>The player's controls: to be seen only while there is something to order.</summary>
    public List<SceneObject> DisableOnOpponentTurn { get; } = [];

    /// <summary>What is covered as a whole need not be drawn. All goes on nevertheless.</summary>
    public bool IsShown { set => Arena?.Show(value); }

    /// <summary>Nothing is shown or waits to be shown, walks aside.</summary>
    public bool IsReady => !animationQueue.IsLooping;

    public TroopBehaviour? Find(string troopId) => troops.GetValueOrDefault(troopId);
    public Vector3 CellToPosition(int cell) => BattleGrid.CellToPosition(cell);

    /// <summary>The cell that a pixel of the window means: that of the foremost troop whose card is there, else the one on the ground.</summary>
    public int? CellAt(Vector2 pixel) =>
        Arena?.Board.FigureAt(pixel, piece => piece.Tag is TroopBehaviour { View.IsStanding: true })?.Tag is TroopBehaviour troop ? troop.TargetCell : grid.CellAt(pixel);

    /// <summary>All is still, and no walk is about to begin.</summary>
    public bool NoAnimationsPlaying()
    {
        if (!IsReady) return false;
        foreach (var troop in troops.Values) // asked in every frame, so it must not allocate
            if (!troop.IsReady) return false;
        return true;
    }

    /// <summary>Over to the other view of the field, or back.</summary>
    public void ToggleView()
    {
        if (_battle.IsReady) Arena?.Views.ToggleView();
    }

    public void ShowNumber(string troopId, long biomassLeft)
    {
        if (Find(troopId) is not { Biomass: > 0 } troop || !battleModel.TryGetTroopById(troopId, out var state)) return;
        BiomassChanged?.Invoke(troop.IsPlayers, biomassLeft - troop.Biomass);
        troop.ShowNumber(biomassLeft, state.Model.UnitHealth);
    }

    /// <summary>Not every effect is seen.</summary>
    public void AddEffect(BattleEffect effect)
    {
        if (_looks.Effect(effect.effectType) is { } look) activeSpells.Register(effect, () => SpellFX.Make(this, look));
    }

    public void EndEffect(string effectId) => activeSpells.End(effectId);
    public void AddActiveSpell(string effectId, SpellFX spell) => activeSpells.Add(effectId, spell);

    public void PlaceTroop(string troopId, int cell)
    {
        if (Find(troopId) is not { } troop) return;
        troop.TargetCell = cell;
        troop.View.Place(CellToPosition(cell));
    }

    private void Initialize(IBattleLoader loader, IBattleNetManager battle, IErrorHandler errorHandler, BattleModel model, AssetLoaderFactory assets,
        PictureTable pictures, BattleLooks looks)
    {
        (_loader, _battle, _errorHandler, battleModel, _pictures, _looks) = (loader, battle, errorHandler, model, pictures, looks);
        _arenas = new(assets, Object.Scene.Host);
        animationQueue = new(steps => Run(steps));
    }

    protected override void OnStart()
    {
        if (_battle.BattleState is { HasArena: true } state) Run(InitArena(state));
    }

    protected override void OnDestroy() => _arenas.Dispose();

    private IEnumerator InitArena(BattleStateData state)
    {
        var chance = new Random(ArenaLand.Seed(state.BattleId));
        var (width, rows) = (state.MapWidth, state.BattlerMap.Length / state.MapWidth);
        var loading = _arenas.Load(state.ArenaId, new(width, rows), chance.Next(3), _loader);
        while (!loading.IsCompleted) yield return null;
        if (_arenas.Arena is not { } arena)
        {
            if (loading.Exception != null) Log.Exception(loading.Exception);
            _errorHandler.HandleError(Say("ui.load.failed"));
            yield break;
        }
        Arena = arena;
        Lights = Object.Add(new Emitters(arena, _looks));
        _highlighter = Object.Add(new TroopHighlighter(arena.Board));
        var map = battleModel.Map;
        BattleGrid.Lay(arena.Board, width, rows, map.GetCells());
        foreach (var troop in state.playerProfiles.SelectMany(side => side.Troops)) AddTroop(troop);
        RotateTroops();
        foreach (var effect in state.Effects) AddEffectOrSpell(effect);
        SetCaptains(state);
        arena.BuildObstacles(BattleGrid.CellsToPositions(map.GetObstacles()), chance);

        var painting = arena.Board.Paint();
        while (!painting.IsCompleted) yield return null;
        arena.Show(true);
        _loader.Disable();
        // The first blows, and perhaps the last one, wait until they can be seen.
        while (_loader.IsShown) yield return null;
        Ready?.Invoke();
        _battle.SetReady();
    }

    private void AddTroop(TroopInfo info)
    {
        var isPlayers = info.ownerId == battleModel.PlayerId;
        var (figure, look, atlas) = (_pictures["units/" + info.unitType], _looks.Troop(info.unitType), Arena!.Board.Atlas);
        var piece = Arena.Board.Stand(atlas.Card(figure, isPlayers ? Tone.Own : Tone.Enemy), default, CardSize);
        var at = Object.Add("troop " + info.id);
        var view = at.Add(look.Dives ? new ViperView(Arena, Lights, _looks, look, piece)
            : new TroopView(Arena, Lights, _looks, look, piece) { Stone = look.Petrifies ? atlas.Stone(figure) : null });
        piece.Tag = troops[info.id] = at.Add(new TroopBehaviour(info, view, new(Arena, piece, isPlayers), at.Add(new BattleStanceEffect(Lights, piece)), isPlayers));
        view.Place(CellToPosition(info.cellIndex));
        if (info.currentBiomass <= 0) view.SetDead();
    }

    /// <summary>Each side looks to the middle of the other.</summary>
    private void RotateTroops()
    {
        foreach (var foes in troops.Values.ToLookup(troop => !troop.IsPlayers, troop => troop.View.Position))
            foreach (var troop in troops.Values)
                if (troop.IsPlayers == foes.Key) troop.View.TurnTo(foes.Aggregate((sum, place) => sum + place) / foes.Count());
    }

    private void AddEffectOrSpell(BattleEffect effect)
    {
        if (!effect.IsCellEffect && Find(effect.troopId) == null) return;
        activeSpells.Register(effect, () => SpellFX.Make(this, _looks.Effect(effect.effectType) ?? _looks.Spell(effect.spellTypeId)));
    }

    /// <summary>The aggressor stands on the left.</summary>
    private void SetCaptains(BattleStateData state)
    {
        BattleCaptain Captain(ParticipantProfile profile, bool isLeft) => Object.Add("captain").Add(new BattleCaptain(Arena!, Lights, _looks,
            isLeft ? Arena!.LeftCaptain : Arena!.RightCaptain,
            profile.Model == "" ? null : _pictures.Match(profile.Picture), profile.IsPlayer ? Tone.Own : Tone.Enemy));
        playerCaptain = Captain(state.PlayerProfile, battleModel.PlayerIsAggressor);
        opponentCaptain = Captain(state.OpponentProfile, !battleModel.PlayerIsAggressor);
    }
}
