using Engine.Widgets;
using Player;
using QMSkills;
using R3;

namespace UI;

/// <summary>How full the bag is.</summary>
public sealed class BagLoadState(IHeroResources heroResources, IHeroBag heroBag, IHeroSkills heroSkills) : LoadState
{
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

    public void UpdateBagLoadState() => Show(GetBagLoad(), heroBag.BagSlots, heroSkills.GetSkill(SKILLS.BAGCAPACITY), Fullest);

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

    public float GetResLoad() => Fullest.Share;

    private Stockpile Fullest => Stockpile.FindFullest(heroResources.Resources, heroSkills.GetSkill);
}
