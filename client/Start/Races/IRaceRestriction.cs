using System.Text.Json.Nodes;
using QMNet;

namespace StartedScreen;

/// <summary>What must be achieved before a hero of a race can be created.</summary>
public interface IRaceRestriction
{
    bool IsAvailable();
    /// <summary>Explains to the player what is lacking.</summary>
    string GetInfo();
}

/// <summary>One of the account's heroes must have this level.</summary>
public readonly record struct LevelRestriction(int MinLevel) : IRaceRestriction
{
    public bool IsAvailable()
    {
        foreach (var hero in UserAPI.heroes)
            if (hero.heroLvl >= MinLevel) return true;
        return false;
    }

    public string GetInfo() => Say("races.restriction.level").Fill(MinLevel);
}

public readonly record struct NoRestriction : IRaceRestriction
{
    public bool IsAvailable() => true;
    public string GetInfo() => "";
}

public static class RaceRestrictionFactory
{
    /// <summary>A kind that this client does not know restricts nothing: the server decides in the end.</summary>
    public static IRaceRestriction Create(JsonNode? node) =>
        node.Text("$type") == "Race.LevelRestriction" ? new LevelRestriction(node.Int("minLevel")) : new NoRestriction();
}
