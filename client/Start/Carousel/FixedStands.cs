using Microsoft.Xna.Framework;

namespace StartedScreen;

/// <summary>Cards side by side before the drum, which rests meanwhile.</summary>
public abstract class FixedStands(PositionController positions)
{
    private readonly List<HeroStarted> _stands = [];

    public void ClearInfo()
    {
        foreach (var stand in _stands) stand.DestroyObject();
        _stands.Clear();
    }

    /// <param name="apart">From one card to the next.</param>
    protected void Show(string raceId, IReadOnlyList<string> classes, float apart = 0, float size = 1)
    {
        ClearInfo();
        for (var i = 0; i < classes.Count; i++)
        {
            var stand = positions.CreatePosition();
            stand.InitRace(classes[i], raceId);
            stand.Place(new Vector3((i - (classes.Count - 1) / 2f) * apart, 0, 1.2f), size: size);
            _stands.Add(stand);
        }
    }
}

/// <summary>The classes of a race.</summary>
public sealed class ClassSelection(PositionController positions, IRaceToClassMap raceToClassMap) : FixedStands(positions)
{
    private const int Most = 5;
    /// <summary>Units of the board between two cards; the panels of the classes stand beneath them.</summary>
    public const float Apart = 3.09f;

    public void Init(string raceId) => Show(raceId, [.. raceToClassMap.GetClasses(raceId).Take(Most)], Apart);
}

/// <summary>Who is about to be named.</summary>
public sealed class HeroName(PositionController positions) : FixedStands(positions)
{
    public void Init(string race, string heroClass) => Show(race, [heroClass], size: 1.25f);
}
