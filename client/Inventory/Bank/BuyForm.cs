using QMNet;

namespace UI.Inventory;

/// <summary>All offers of one kind: where the price list has them, and how they are ordered.</summary>
public abstract class BuyForm(string purchaseType)
{
    public string PurchaseType => purchaseType;

    public abstract IEnumerable<BankItem> Items { get; }

    /// <summary>What comes of it is pushed.</summary>
    public virtual void Order(BankItem item, Action done, Action<string> failed) =>
        HeroAPI.SendHeroData(PacketText.WriteQuoted(("itemId", item.Id)), PurchaseType, _ => done(), failed);

    protected static string Text(string key) => I18N.Instance.GetServerOrClientString(key);
}

public sealed class BuyGold() : BuyForm("exchange-crystals-to-gold")
{
    /// <summary>The descriptions go by the place in the list, not by the offer.</summary>
    public override IEnumerable<BankItem> Items => PremiumAPI.Gold.Select((offer, i) => new BankItem(
        offer.Text("id"), Text($"premium.gold.{i}.description"), offer.Long("crystals"), i, offer.Long("gold"), offer.Int("benefit"), offer.Text("label")));
}

/// <summary>Premium time belongs to the account, not to the hero.</summary>
public sealed class BuyPremium() : BuyForm("buy-premium")
{
    /// <summary>What is not for sale keeps its place, and so the others their pictures.</summary>
    public override IEnumerable<BankItem> Items =>
        from offer in PremiumAPI.Premiums.Index()
        where offer.Item.isBuyable
        select new BankItem(offer.Item.id, ConstructInfo(offer.Item), offer.Item.cost, offer.Index, Benefit: offer.Item.benefit, Label: offer.Item.labelKey);

    public override void Order(BankItem item, Action done, Action<string> failed) =>
        UserAPI.SendUserData(new QMNet.Packets.User.BuyPremium(item.Id).json, PurchaseType, done, failed);

    private static string ConstructInfo(UI.Premium.Premium premium) => Text("premium.info.template").Fill(
        Text($"premium.type.{premium.type}"), premium.expMultiplier, premium.duration, I18N.Instance.GetCase(premium.duration, "value.days"));
}

/// <summary>They stand on the bank's main page.</summary>
public sealed class Protection() : BuyForm("exchange-crystals-to-shield")
{
    public override IEnumerable<BankItem> Items => PremiumAPI.Shields.Select((offer, i) =>
        new BankItem(offer.Text("id"), Text($"premium.shields.{offer.Text("id")}.description"), offer.Long("crystals"), i));
}
