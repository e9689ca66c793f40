/*
 * Makes a card for each troop and keeps at most one chosen. A click runs SelectTroop, which moves
 * the mark and then raises OnTroopSelected; ClearSelection takes the mark away without telling
 * anyone.
 */
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>All troops of the battle: the aggressor's on the left, the defender's on the right. One of them can be chosen.</summary>
internal sealed class PlayerTroopsPanel
{
    private const int InColumn = 7, UnderLeader = 124, Edge = 14;

    private readonly List<TroopInformator> _left = [], _right = [];
    private TroopInformator? selectedInfo;

    public PlayerTroopsPanel(IEnumerable<TroopParams> troops, string playerId, bool isPlayerAggressor, ItemRenderer renderer)
    {
        foreach (var troop in troops)
        {
            // The two comparisons run from left to right: if the player defends, an enemy's troop
            // gives false == false, so it goes left.
            var card = new TroopInformator(troop, renderer);
            (troop.ownerId == playerId == isPlayerAggressor ? _left : _right).Add(card);
            card.OnClick += () => SelectTroop(card);
        }
        Widget = Layers(Army(_left).At(Spot.TopLeft, left: Edge, top: UnderLeader), Army(_right).At(Spot.TopRight, top: UnderLeader, right: Edge)).Fill();
    }

    /// <summary>Null when the chosen one was let go.</summary>
    public event Action<string?>? OnTroopSelected;

    public Widget Widget { get; }

    public void ClearSelection()
    {
        if (selectedInfo != null) selectedInfo.Selected = false;
        selectedInfo = null;
    }

    private void SelectTroop(TroopInformator card)
    {
        // Asked before ClearSelection empties the field, or a second click could not let the card
        // go.
        var isNew = card != selectedInfo;
        ClearSelection();
        if (isNew) (selectedInfo, card.Selected) = (card, true);
        OnTroopSelected?.Invoke(selectedInfo?.TroopId);
    }

    /// <summary>
    /// Rounds up: 7 cards give 1, 8 give 2.
    /// </summary>
    private static Widget Army(List<TroopInformator> cards) =>
        Layers(Table((cards.Count + InColumn - 1) / InColumn, 6, 6, cards.Select(card => card.Widget))).On(Skin.Panel, 9, 9).Hidden(cards.Count == 0);
}
