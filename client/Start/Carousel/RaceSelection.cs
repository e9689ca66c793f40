using QMNet;

namespace StartedScreen;

/// <summary>The races on the drum, each shown by its first class.</summary>
public sealed class RaceSelection(ControlRotaryController rotaryCylinder, IRaceToClassMap raceToClassMap) : ObjectSelection(rotaryCylinder)
{
    /// <summary>Nobody can be of a race that has no class.</summary>
    public int Count => Races.Count();

    private IEnumerable<RaceData> Races => raceToClassMap.GetRaces().Where(race => race.Classes.Length > 0);

    /// <summary>Some race that the player can have at once, if there is any: nobody shall begin with a refusal.</summary>
    public int Suggest()
    {
        int[] open = [.. from race in Races.Index() where race.Item.Restriction.IsAvailable() && race.Item.HeroPrice <= UserAPI.crystals select race.Index];
        return open.Length == 0 ? 0 : open[Random.Shared.Next(open.Length)];
    }

    /// <param name="slots">As many as there are races.</param>
    public new void Init(HeroStarted[] slots)
    {
        base.Init(slots);
        foreach (var (slot, race) in slots.Zip(Races)) slot.InitRace(race.Classes[0], race.RaceId);
    }

    protected override string Choice(HeroStarted slot) => slot.Race;
}
