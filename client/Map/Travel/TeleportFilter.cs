/*
 * Turns the conditions of a portal's way from JSON into records that can say why the hero is held
 * back. The chooser picks the record by "$type", and TeleportDialog shows the Info of the first
 * failed one.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace StrategicalMap;

/// <summary>A condition of a portal's way.</summary>
public abstract record TeleportFilter(bool IsAvailable)
{
    /// <summary>What to tell whom it holds back.</summary>
    public abstract string Info { get; }
}

public sealed record RaceFilter(bool IsAvailable, string raceId) : TeleportFilter(IsAvailable)
{
    /// <summary>
    /// The race's own name is looked up first and then put into the sentence.
    /// </summary>
    public override string Info => Say("teleport.filters.racefilter.info").Fill(I18N.Instance.GetServerOrClientString($"ratings.races.{raceId}"));
}

public sealed record LowerBoundLevelFilter(bool IsAvailable, int level) : TeleportFilter(IsAvailable)
{
    public override string Info => Say("teleport.filters.lowerboundlevelfilter.info").Fill(level);
}

public sealed record ClosedFilter(bool IsAvailable) : TeleportFilter(IsAvailable)
{
    public override string Info => Say("teleport.filters.closedfilter.info");
}

public sealed record UnknownFilter(bool IsAvailable) : TeleportFilter(IsAvailable)
{
    public override string Info => Say("teleport.filters.unknownfilter.info");
}

public static class TeleportFilterChooser
{
    public static TeleportFilter ParseTeleportFilterFromJson(JsonNode? json)
    {
        var isAvailable = json.Bool("isAvailable");
        // With "level" 12, the second case gives a filter whose Info names 12. A type not listed
        // still keeps its isAvailable and gets a general text, so a new kind of condition does not
        // break the reading.
        return json.Text("$type") switch
        {
            "Teleport.RaceFilter" => new RaceFilter(isAvailable, json.Text("raceId")),
            "Teleport.LowerBoundLevelFilter" => new LowerBoundLevelFilter(isAvailable, json.Int("level")),
            "Teleport.ClosedFilter" => new ClosedFilter(isAvailable),
            _ => new UnknownFilter(isAvailable),
        };
    }
}
