namespace StartedScreen;

/// <summary>The races on the drum, each shown by its first class.</summary>
public sealed class RaceSelection(ControlRotaryController rotaryCylinder, IRaceToClassMap raceToClassMap) : ObjectSelection(rotaryCylinder)
{
    /// <summary>Nobody can be of a race that has no class.</summary>
    public int Count => Races.Count();

    private IEnumerable<RaceData> Races => raceToClassMap.GetRaces().Where(race => race.Classes.Length > 0);

    /// <param name="slots">As many as there are races.</param>
    public new void Init(HeroStarted[] slots)
    {
        base.Init(slots);
        foreach (var (slot, race) in slots.Zip(Races)) slot.InitRace(race.Classes[0], race.RaceId);
    }

    protected override string Choice(HeroStarted slot) => slot.Race;
}
