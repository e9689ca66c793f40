using System.Text.Json.Serialization;

namespace Practice.Saves;

internal sealed class Hero : IFigure
{
    public const string TutorialRace = "super-hero";

    public required string Id { get; init; }

    public required string Name { get; set; }

    public required string RaceId { get; init; }

    public required string ClassId { get; set; }

    public int Level { get; set; } = 1;

    public long Experience { get; set; }

    public int Mana { get; set; }

    public long ShieldEnd { get; set; }

    public long LastActivity { get; set; } = Clock.Now;

    public Dictionary<string, long> Resources { get; init; } = [];

    /// <summary>In the order in which they were learned.</summary>
    public List<string> Talents { get; init; } = [];

    public List<Troop> Troops { get; init; } = [];

    public Dictionary<string, int> Reserve { get; init; } = [];

    public List<Thing> Things { get; init; } = [];

    /// <summary>What features keep for this hero; it goes when the hero goes.</summary>
    public Sections Own { get; init; } = [];

    public string LocationId { get; set; } = "";

    public string CityId { get; set; } = "";

    public int X { get; set; }

    public int Y { get; set; }

    /// <summary>Where the hero wakes up after a defeat; empty before the first milestone.</summary>
    public string CheckpointId { get; set; } = "";

    /// <summary>Fallen in the last battle, who can still be bought back.</summary>
    public List<Troop> Fallen { get; init; } = [];

    /// <summary>Who came from the reserve for others who fell there: they go back to it when those are bought back.</summary>
    public Dictionary<string, int> Relief { get; init; } = [];

    /// <summary>A tutorial hero whose tutorial is over plays on to the end of its visit but is offered no more.</summary>
    public bool IsRetired { get; set; }

    public bool IsTutorial => RaceId == TutorialRace;

    [JsonIgnore]
    public string Status { get; set; } = IFigure.AtEase;

    public long ShieldDuration => Math.Max(0, ShieldEnd - Clock.Now);
}
