using Containers;
using QMNet;
using QMSkills;

namespace Player;

/// <summary>What the hero wears, at most one thing in each place.</summary>
public interface IHeroEquipment
{
    /// <summary>Whatever was worn there is gone; the server tells of it beforehand.</summary>
    void PutOn(Equipment thing);
    Equipment? TakeOff(Equipment.Slot slot);
    void DropStuffFromEquipment(Equipment.Slot slot);
    /// <summary>The bag has something to wear there at this level.</summary>
    bool IsAvailableForTheSlot(Equipment.Slot slot, int lvl, string raceId);
    IEnumerable<Equipment> WornStuff { get; }
    Equipment? GetSlotStuff(Equipment.Slot slot);
    Equipment? FindInEquipment(string id);
    void SetEquipment(IEnumerable<Equipment> things);
    /// <summary>Whether a hero of this level may wear it; if not, why.</summary>
    bool IsEquipmentAvailable(Equipment bagStuff, int lvl, string raceId, string classId, out string info);
}

/// <summary>What the hero carries. Worn things take room in the bag too.</summary>
public interface IHeroBag
{
    IEnumerable<Equipment> BagContents { get; }
    int BagSlots { get; }
    /// <summary>Below 0 when the hero carries more than the bag holds: the server may always give.</summary>
    int FreeSlots { get; }
    int WornSlots { get; }
    Equipment? FindInBag(string id);
    void TakeStuffOutBag(Equipment thing);
    void PutStuffIntoBag(Equipment thing);
    void UpdateBagWithList(IEnumerable<Equipment> things);
}

public sealed class HeroEquipment : IHeroEquipment, IHeroBag
{
    private readonly IHeroSkills _heroSkills;
    private readonly List<Equipment> _bag = [];
    /// <summary>A place once used keeps its turn, so that things do not jump about when they are changed.</summary>
    private readonly Dictionary<Equipment.Slot, Equipment?> _wornStuff = [];

    public HeroEquipment(IStuffFactory stuffFactory, IHeroSkills heroSkills)
    {
        _heroSkills = heroSkills;
        UpdateBagWithList(HeroAPI.PlayerJSON.Items("bag").Select(t => Equipment.ParseFromJson(t, stuffFactory)));
        SetEquipment(HeroAPI.PlayerJSON.Items("equipment").Select(t => Equipment.ParseFromJson(t, stuffFactory)));
        foreach (var thing in WornStuff) thing.IsEquipped = true;
    }

    public IEnumerable<Equipment> WornStuff => _wornStuff.Values.OfType<Equipment>();
    public IEnumerable<Equipment> BagContents => _bag;
    public int WornSlots => WornStuff.Count();
    public int BagSlots => _bag.Count + WornSlots;
    public int FreeSlots => (int)Math.Clamp(_heroSkills.GetSkill(SKILLS.BAGCAPACITY) - BagSlots, int.MinValue, int.MaxValue);

    public void PutOn(Equipment thing)
    {
        _wornStuff[thing.slot] = thing;
        _bag.Remove(thing);
    }

    public Equipment? TakeOff(Equipment.Slot slot)
    {
        if (GetSlotStuff(slot) is not { } thing) return null;
        _wornStuff[slot] = null;
        _bag.Add(thing);
        return thing;
    }

    public void DropStuffFromEquipment(Equipment.Slot slot) => _wornStuff[slot] = null;
    public bool IsAvailableForTheSlot(Equipment.Slot slot, int lvl, string raceId) => _bag.Exists(t => t.slot == slot && t.Level <= lvl);
    public Equipment? GetSlotStuff(Equipment.Slot slot) => _wornStuff.GetValueOrDefault(slot);
    public Equipment? FindInEquipment(string id) => WornStuff.FirstOrDefault(t => t.Id == id);

    public void SetEquipment(IEnumerable<Equipment> things)
    {
        _wornStuff.Clear();
        foreach (var thing in things) _wornStuff[thing.slot] = thing;
    }

    public bool IsEquipmentAvailable(Equipment bagStuff, int lvl, string raceId, string classId, out string info)
    {
        var isAvailable = lvl >= bagStuff.Level;
        info = isAvailable ? "" : $"<color=red>{Say("skilltree.lowlvl").Fill(bagStuff.Level)}</color>";
        return isAvailable;
    }

    public Equipment? FindInBag(string id) => _bag.Find(t => t.Id == id);
    public void TakeStuffOutBag(Equipment thing) => _bag.Remove(thing);
    public void PutStuffIntoBag(Equipment thing) => _bag.Add(thing);

    public void UpdateBagWithList(IEnumerable<Equipment> things)
    {
        Equipment[] contents = [.. things]; // the list may be made from this very bag
        _bag.Clear();
        _bag.AddRange(contents);
    }
}
