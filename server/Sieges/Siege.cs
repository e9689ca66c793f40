namespace Practice.Sieges;

/// <summary>One clan has challenged whoever holds a city. All times in milliseconds since 1970.</summary>
internal sealed class Siege
{
    public required string LocationId { get; init; }

    public required string CityId { get; init; }

    public required string OffenseId { get; init; }

    /// <summary>From then on both sides may come to the field.</summary>
    public required long Open { get; init; }

    /// <summary>Nobody else comes, and what is won counts.</summary>
    public required long Start { get; init; }

    public required long End { get; init; }

    /// <summary>Until then nobody can challenge the city again.</summary>
    public required long Peace { get; init; }

    /// <summary>In the walls. The attackers make them, and the defenders close them again.</summary>
    public int Breaches { get; set; }

    public bool IsOver { get; set; }

    public string City => $"{LocationId}/{CityId}";
}

/// <summary>As clients read them, all times in milliseconds.</summary>
internal sealed record SiegeRules(long OpenDelay, long StartDelay, long SiegeTime, long CoolDown, SiegePrice Price)
{
    public SiegeRules At(double pace) => this with
    {
        OpenDelay = (long)(OpenDelay / pace), StartDelay = (long)(StartDelay / pace), SiegeTime = (long)(SiegeTime / pace), CoolDown = (long)(CoolDown / pace),
    };
}

internal sealed record SiegePrice(string ResourceId, int Count);
