namespace UI.Clans;

/// <summary>What a line is about. It chooses the line's colour, and the filter that shows it.</summary>
public enum LogType { None, Storage, Heroes, Siege, Others }

/// <summary>One happening.</summary>
/// <param name="date">By the player's clock.</param>
/// <param name="log">The whole line; people's names in it open no tags.</param>
public readonly record struct ClanLog(LogType type, DateTime date, string log);

/// <summary>Whatever has a log to show, the oldest line first.</summary>
public interface LogData
{
    IReadOnlyList<ClanLog> GetLog();
}
