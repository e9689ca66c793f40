using Containers;
using QMNet;
using Storage;

namespace Player;

/// <summary>
/// Whether the hero that the interface shows is still the one that the server knows, after a time in which nothing that was
/// pushed could be heard.
/// </summary>
public sealed class HeroLikeness(
    IHeroStateHolder state, IHeroResources resources, IHeroSkills skills, IHeroArmy army, IHeroEquipment equipment, IHeroBag bag,
    IHeroTalents talents, HeroStorage storages, IStuffFactory stuffFactory) : ICatchUp
{
    public void CatchUp(Action<bool> done)
    {
        if (HoldsStill()) AskForStorages(done);
        else done(false);
    }

    /// <summary>What nobody shows is only taken over.</summary>
    private bool HoldsStill()
    {
        var (now, nowSkills) = (new HeroStateHolder(), new HeroSkills());
        state.Stats = state.Stats with { ManaValue = now.Stats.ManaValue, ShieldDuration = now.Stats.ShieldDuration };
        var things = new HeroEquipment(stuffFactory, nowSkills);
        return (state.Stats, state.Identity, state.Clan.ClanInfo) == (now.Stats, now.Identity, now.Clan.ClanInfo)
            && Same(resources.Resources, new HeroResources().Resources) && Same(skills.Skills, nowSkills.Skills)
            && Describe(army) == Describe(new HeroArmy())
            && Describe(equipment, bag) == Describe(things, things)
            && HeroAPI.PlayerJSON.Items("talents").All(talent => talents.HasTalent(talent.Text()));
    }

    /// <summary>What lies in the cities is no part of the hero's state. Where it cannot be compared, it does not hold.</summary>
    private void AskForStorages(Action<bool> holdStill) => StorageAPI.RequestStates(
        now => holdStill(now.All(storage => !storages.HasStorage(storage.id) || Describe(storages.GetStorage(storage.id)) == Describe(storage))),
        _ => holdStill(false), stuffFactory);

    private static bool Same(IReadOnlyDictionary<string, long> a, IReadOnlyDictionary<string, long> b) =>
        a.Keys.Union(b.Keys).All(id => a.GetValueOrDefault(id) == b.GetValueOrDefault(id));

    private static string Describe(IHeroArmy army) => string.Join(' ', [
        $"{army.Subordination}",
        .. army.GetArmySlots().Select(slot => $"{slot.Uid}:{slot.Count}"),
        .. army.GetReserveContents().OrderBy(unit => unit.Key, StringComparer.Ordinal).Select(unit => $"{unit.Key}:{unit.Value}")]);

    private static string Describe(IHeroEquipment worn, IHeroBag bag) => string.Join(' ',
        worn.WornStuff.Select(thing => "worn " + Describe(thing)).Concat(bag.BagContents.Select(Describe)).Order(StringComparer.Ordinal));

    private static string Describe(Equipment thing) => $"{thing.Id}:{thing.CraftCount}:{thing.Fatigue}";

    private static string Describe(StorageState storage) => string.Join(' ', [
        $"{storage.Level}",
        .. storage.resources.Select(resource => $"{resource.Key}:{resource.Value}").Order(StringComparer.Ordinal),
        .. storage.things.Select(Describe).Order(StringComparer.Ordinal),
        .. storage.blocks.Select(block => block.Id).Concat(storage.crafting.Select(craft => craft.CraftId)).Order(StringComparer.Ordinal)]);
}
