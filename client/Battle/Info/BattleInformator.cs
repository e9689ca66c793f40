using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using UI;

namespace Quillmere.Battle;

/// <summary>
/// The information mode: both armies stand as cards at the sides, and a grid of its own takes the place of the one for orders.
/// It shows how far the chosen troop walks and shoots, or where spells lie.
/// </summary>
/// <param name="infoGrid">Nobody else lights it.</param>
public sealed class BattleInformator(MovementGrid infoGrid, BattleView view) : View(ScreenLayer.Scene)
{
    private BattleModel battleModel = null!;
    private PlayerTroopsPanel troopsPanel = null!;
    private string? selectedTroop;

    /// <summary>It was switched on or off.</summary>
    public event Action? Switched;

    public bool IsOn => Object.ActiveSelf;

    private void Initialize(BattleModel model, ItemRenderer renderer)
    {
        (battleModel, infoGrid.IsOpen) = (model, false);
        troopsPanel = new(model.TroopModels(), model.PlayerId, model.PlayerIsAggressor, renderer);
        troopsPanel.OnTroopSelected += SelectTroop;
        view.Ready += LayGrid;
    }

    protected override Widget Build() => troopsPanel.Widget;

    protected override void OnStart() => Life.Add(Screen.Keyboard.Listen(key =>
    {
        if (key != Keys.Escape || !IsOn) return false;
        SetActive(false);
        return true;
    }, ScreenLayer.Scene));

    public void SetActive(bool value)
    {
        if (value == IsOn) return;
        Object.SetActive(value);
        infoGrid.IsOpen = value;
        Switched?.Invoke();
        if (!value) return;
        troopsPanel.ClearSelection();
        SelectTroop(null);
    }

    public void BattleFinishedHandler(BattleResult _) => SetActive(false);
    public void SpelledHandler(Spelled _) => SelectTroop(selectedTroop);
    public void TroopAttacked(TroopAttacked _) => SelectTroop(selectedTroop);

    public void TroopMovedHandler(TroopMoved info)
    {
        if (IsOn && info.troopId == selectedTroop) ShowRanges(battleModel.GetTroopById(info.troopId).Model, info.cell);
    }

    private void SelectTroop(string? troopId)
    {
        if (!IsOn) return;
        selectedTroop = troopId;
        if (battleModel.TryGetTroopById(troopId, out var troop) && troop.Model.IsAlive) ShowRanges(troop.Model, troop.CellIndex);
        else ShowSpellRanges();
    }

    /// <summary>As the bird flies, whatever stands between.</summary>
    private void ShowRanges(TroopParams troop, int cell)
    {
        var map = battleModel.Map;
        infoGrid.Light(new() { Green = [.. map.GetCellsAround(cell, troop.Speed, true).Where(near => near != cell)], Blue = [cell] });
        HashSet<int> shooting = troop.Range < 2 ? [] : [.. map.GetCellsAround(cell, troop.Parms.threshold, true), cell];
        infoGrid.Border(shooting);
    }

    private void ShowSpellRanges() => infoGrid.Light(new()
    {
        Blue = [.. battleModel.GetParticipantSpellCells(battleModel.PlayerId).Distinct()],
        Red = [.. battleModel.GetOpponentSpellCells(battleModel.PlayerId).Distinct()],
    });

    /// <summary>Without lines of its own: those of the other grid stay.</summary>
    private void LayGrid() => infoGrid.Lay(view.Arena!.Board, view.BattleGrid.Width, 0, []);
}
