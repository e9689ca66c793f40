using System.Text.Json.Nodes;
using QMNet;

namespace StartedScreen;

/// <summary>A race that heroes can be of, with its classes in the order in which they are shown.</summary>
/// <param name="HeroPrice">Crystals that a hero of this race costs.</param>
public readonly record struct RaceData(string RaceId, string[] Classes, int HeroPrice, IRaceRestriction Restriction)
{
    /// <summary>Stands for a race that nobody knows.</summary>
    public static readonly RaceData Unknown = new("", [], 0, new NoRestriction());

    public RaceData(JsonNode? race)
        : this(
            race.Text("id"), [.. race.Items("classes").Select(id => id.Text())], race.Int("heroPrice"),
            RaceRestrictionFactory.Create(race.Child("restriction"))) { }
}
