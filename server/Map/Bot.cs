using Practice.Saves;

namespace Practice.Map;

/// <summary>A creature that lives on the map. Its figures come from the location's file.</summary>
internal sealed class Bot : IFigure
{
    public required string Id { get; init; }

    /// <summary>Names the bot and its picture.</summary>
    public required string TemplateId { get; init; }

    public string Name => TemplateId;

    public int Level { get; init; } = 1;

    public string LocationId { get; set; } = "";

    public int X { get; set; }

    public int Y { get; set; }

    public int HomeX { get; set; }

    public int HomeY { get; set; }

    public string Status { get; set; } = IFigure.AtEase;

    /// <summary>It lies low until it is attacked or has slept enough. Clients show it where they saw it last.</summary>
    public bool IsAsleep { get; set; }

    /// <summary>The chance in percent that it attacks a hero who comes near.</summary>
    public int Aggressiveness { get; init; }

    public int AttackRadius { get; init; }

    public string NameColor { get; init; } = "";

    /// <summary>Why one might want to meet it; clients let it shine in a light of its own.</summary>
    public string? Attractiveness { get; init; }

    public List<Troop> Troops { get; init; } = [];

    public object Shown => new
    {
        Id,
        X,
        Y,
        Status,
        modelId = TemplateId,
        TemplateId,
        NameColor,
        Attractiveness,
        Aggressiveness,
        AttackRadius,
    };
}
