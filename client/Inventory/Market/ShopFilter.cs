using Slot = Equipment.Slot;

namespace UI.Inventory;

/// <summary>Narrows the offers of a market: to one place where things are worn, and to some currencies.</summary>
public sealed class ShopFilter
{
    /// <summary>Those that can be chosen. Who wants only some of them wants no others either.</summary>
    public static readonly string[] Currencies = ["gold", "crystal"];

    private readonly HashSet<string> _refused = [];

    public event Action? Changed;

    public Slot Slot { get; private set; }

    public bool Passes(LotInfo lot) => (Slot == Slot.None || Slot == lot.Item.Slot)
        && (_refused.Count == 0 || Currencies.Contains(lot.Currency) && !_refused.Contains(lot.Currency));

    public void SetSlot(Slot slot)
    {
        Slot = slot;
        Changed?.Invoke();
    }

    public bool Takes(string currency) => !_refused.Contains(currency);

    public void SetCurrency(string currency, bool isTaken)
    {
        if (isTaken ? _refused.Remove(currency) : _refused.Add(currency)) Changed?.Invoke();
    }

    public void Clear()
    {
        Slot = Slot.None;
        _refused.Clear();
        Changed?.Invoke();
    }
}
