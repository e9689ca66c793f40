namespace UI.Inventory;

/// <summary>The one card that is chosen in a storage or in the bag beside it.</summary>
public sealed class SelectionUpdater
{
    private readonly ItemStorage _storage, _bag;

    public SelectionUpdater(ItemStorage storage, ItemStorage bag)
    {
        (_storage, _bag) = (storage, bag);
        foreach (var list in new[] { storage, bag })
        {
            list.OnItemSelected += card => Select(card, list == bag);
            list.OnItemChanged += card => { if (card == Selected) Changed?.Invoke(); };
            list.Changed += () => { if (Selected != null && IsInBag == (list == bag) && !list.Cards.Contains(Selected)) Leave(list); };
        }
    }

    /// <summary>Another card is chosen, or the chosen one shows something else.</summary>
    public event Action? Changed;

    public SellableItem? Selected { get; private set; }
    public bool IsInBag { get; private set; }

    /// <summary>An order about it was sent: its cards wait for the answer, and the player can go on with the next.</summary>
    /// <param name="isInBag">Only the card there will change, or only the one in the storage; null when both will.</param>
    public void Await(string id, bool? isInBag = null)
    {
        if (isInBag != true) _storage.SetCardAwaitBlock(id, true);
        if (isInBag != false) _bag.SetCardAwaitBlock(id, true);
        if (Selected?.Id == id) SelectNext();
    }

    public void ActionFailHandler(string id)
    {
        _storage.SetCardAwaitBlock(id, false);
        _bag.SetCardAwaitBlock(id, false);
    }

    public void SelectFirst()
    {
        if (!_storage.SelectFirstItem() && !_bag.SelectFirstItem()) ClearSelection();
    }

    public void ClearSelection() => Select(null, false);

    /// <summary>Somebody else may have taken it: a click that was meant for it must not hit another card.</summary>
    private void Leave(ItemStorage list)
    {
        if (list.Holds(Selected!)) SelectNext();
        else ClearSelection();
    }

    /// <summary>
    /// The card waits for an answer, or is filtered out. After a resource comes a resource, after anything else what stands
    /// first; and what stands first on the other side when there is none.
    /// </summary>
    private void SelectNext()
    {
        var (id, isResource) = (Selected!.Id, Selected.Kind == CardKind.Resource);
        var (here, there) = IsInBag ? (_bag, _storage) : (_storage, _bag);
        if (!(isResource ? here.SelectNextResource(id) : here.SelectFirstItem(id)) && !there.SelectFirstItem(id)) ClearSelection();
    }

    private void Select(SellableItem? card, bool isInBag)
    {
        Selected?.Selected = false;
        (Selected, IsInBag) = (card, isInBag);
        card?.Selected = true;
        Changed?.Invoke();
    }
}
