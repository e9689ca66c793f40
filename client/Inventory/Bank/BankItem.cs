namespace UI.Inventory;

public enum BankNames { gold, crystal, premium }

/// <summary>Something that is offered for crystals.</summary>
/// <param name="Picture">Its place among the pictures of its kind.</param>
/// <param name="Count">How much of it one gets; 0 for what is not counted.</param>
/// <param name="Benefit">Over the cheapest offer, in percent.</param>
/// <param name="Label">The key of the ribbon's text; empty for none.</param>
public sealed record BankItem(string Id, string Description, long Price, int Picture, long Count = 0, int Benefit = 0, string Label = "")
{
    public string Amount => Count > 0 ? ResourceHolderFormat.PriceFormat(Count) : "";
}
