using Engine.Painting;
using Engine.Widgets;
using Player;
using QMSkills;
using R3;

namespace UI;

/// <summary>How full the bag is: of things, or of the resource that comes nearest to what can be carried of it.</summary>
public sealed class BagLoadState(IHeroResources heroResources, IHeroBag heroBag, IHeroSkills heroSkills) : Bar(Tone.Experience)
{
    /// <summary>They weigh nothing.</summary>
    private static readonly string[] Weightless = ["luck", "ancient_key", "key"];

    /// <summary>Follows the bag until the given life ends.</summary>
    public BagLoadState Follow(IResourcesController resources, IBagController bag, ICollection<IDisposable> life)
    {
        void Thing(Equipment _) => UpdateBagLoadState();
        resources.OnResourcesUpdated += UpdateBagLoadState;
        bag.OnThingsAdded += Thing;
        bag.OnThingDropped += Thing;
        life.Add(Disposable.Create(() =>
        {
            resources.OnResourcesUpdated -= UpdateBagLoadState;
            bag.OnThingsAdded -= Thing;
            bag.OnThingDropped -= Thing;
        }));
        UpdateBagLoadState();
        return this.Tip(() => Ui.Tooltip(Describe()));
    }

    public void UpdateBagLoadState()
    {
        var (ofThings, ofResources) = (GetBagLoad(), GetResLoad());
        Share = Math.Max(ofThings, ofResources);
        Colour = Share < 1 ? Tone.Experience : Tone.Bad;
        // The numbers are those of what is seen: a red bar with places left would be a riddle.
        Text = ofResources > ofThings && Fullest is var (id, amount, capacity)
            ? $"<sprite name={id}> {ResourceHolderFormat.PriceFormat(amount)} / {ResourceHolderFormat.PriceFormat(capacity)}"
            : $"{heroBag.BagSlots} / {heroSkills.GetSkill(SKILLS.BAGCAPACITY)}";
    }

    /// <summary>Resources take no places in the bag, and outside cities nothing else shows them.</summary>
    private string Describe()
    {
        var places = Say("tooltip.bag").Fill(heroBag.BagSlots, heroSkills.GetSkill(SKILLS.BAGCAPACITY));
        var carried = heroResources.Resources.Where(r => r.Value > 0 && r.Key != "gold")
            .Select(r => $"{Markup.Escape(Equipment.GetTagName(r.Key))}: {ResourceHolderFormat.PriceFormat(r.Value)}").ToArray();
        return carried.Length == 0 ? places : $"{places}\n\n{Say("tooltip.bag.resources")}\n{string.Join('\n', carried)}";
    }

    /// <summary>A bag without room is full as soon as something is in it.</summary>
    public float GetBagLoad() =>
        heroSkills.GetSkill(SKILLS.BAGCAPACITY) is > 0 and var capacity ? heroBag.BagSlots / (float)capacity : heroBag.BagSlots > 0 ? 1 : 0;

    public float GetResLoad() => Fullest is var (_, amount, capacity) ? (float)(amount / (double)capacity) : 0;

    /// <summary>The resource that comes nearest to what can be carried of it.</summary>
    private (string Id, long Amount, long Capacity)? Fullest => heroResources.Resources.Where(r => !Weightless.Contains(r.Key))
        .Select(r => ((string Id, long Amount, long Capacity)?)(r.Key, r.Value, heroSkills.GetSkill(r.Key)))
        .Where(r => r!.Value.Capacity > 0).MaxBy(r => r!.Value.Amount / (double)r.Value.Capacity);
}
