using System.Text.Json.Nodes;
using QMNet;

namespace UI.Clans;

/// <summary>What has happened in the hero's clan, as far as its role may know.</summary>
public sealed class ClanLogData : LogData
{
    private readonly List<ClanLog> _log = [];
    private ClanPrivileges _clanPrivileges;

    public event OnVoidHandler? OnUpdate;

    /// <summary>Each has its line.</summary>
    public static IEnumerable<string> EventNames => ClanLogLines.All.Keys;

    public IReadOnlyList<ClanLog> GetLog() => _log;

    public void SetClanPrivileges(ClanPrivileges privileges) => _clanPrivileges = privileges;

    /// <summary>For another clan, or to read all of it anew.</summary>
    public void Clear() => _log.Clear();

    /// <summary>What the server has stored.</summary>
    public void ParseLog(JsonNode? answer)
    {
        if (answer == null) return;
        foreach (var happening in answer.Items("log"))
            AddEntry(happening.Child("event"), TimeUtils.FromUnixToLocal(happening.Long("tm")));
        if (_log.Count > 0) OnUpdate?.Invoke();
    }

    /// <summary>What happens now.</summary>
    public void ParseEntry(JsonNode? message)
    {
        if (AddEntry(message, ServerClock.UtcNow.ToLocalTime())) OnUpdate?.Invoke();
    }

    private bool AddEntry(JsonNode? message, DateTime date)
    {
        if (!ClanLogLines.All.TryGetValue(message.Text("$type"), out var tell) || !HasStorageAccess(message)) return false;
        var (type, text) = tell(message);
        _log.Add(new(type, date, text));
        return true;
    }

    private bool HasStorageAccess(JsonNode? message) => _clanPrivileges.EliteStorage || message.Text("storageType") != nameof(ClanStorageType.eliteStorage);
}
