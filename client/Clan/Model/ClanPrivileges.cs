using System.Text.Json.Nodes;
using Player;
using QMNet;

namespace UI.Clans;

/// <summary>What a role may do in its clan.</summary>
public readonly record struct ClanPrivileges(
    string RoleId, int Level, bool Accept, bool Siege, bool Modify, bool Dungeon, bool Kick, bool Storage, bool EliteStorage)
{
    public static ClanPrivileges GetEmpty() => new("", 0, false, false, false, false, false, false, false);

    public static ClanPrivileges Read(JsonNode? role)
    {
        var may = role.Items("privileges").Select(privilege => privilege.Text()).ToHashSet();
        return new(role.Text("roleId"), role.Int("level"), may.Contains("accept"), may.Contains("siege"), may.Contains("modify"),
            may.Contains("dungeon"), may.Contains("kick"), may.Contains("storage"), may.Contains("eliteStorage"));
    }
}

/// <summary>The rights of all roles. They are the same in every clan.</summary>
public interface IClanPrivilegesList
{
    event OnVoidHandler? OnLoad, OnLoadFailed;
    /// <summary>Why they could not be loaded, for the player.</summary>
    string Error { get; }
    ClanPrivileges GetPrivileges(string roleId);
    bool IsLoaded { get; }
    /// <summary>Asks again for what could not be had.</summary>
    void Refresh();
}

public sealed class ClanPrivilegesList : IClanPrivilegesList
{
    private readonly INotifier _notifier;
    private Dictionary<string, ClanPrivileges> _rolePrivileges = [];
    private bool _isLoading;

    public ClanPrivilegesList(INotifier notifier)
    {
        _notifier = notifier;
        Refresh();
    }

    public event OnVoidHandler? OnLoad, OnLoadFailed;
    public bool IsLoaded { get; private set; }
    public string Error { get; private set; } = "";

    /// <summary>A role that nobody knows has no rights.</summary>
    public ClanPrivileges GetPrivileges(string roleId) => _rolePrivileges.GetValueOrDefault(roleId, ClanPrivileges.GetEmpty());

    public void Refresh()
    {
        if (IsLoaded || _isLoading) return;
        (_isLoading, Error) = (true, "");
        ClanAPI.GetPrivileges(ParsePrivileges, error =>
        {
            Error = SayFailure(error);
            _notifier.Notify(Error);
            OnLoadFailed?.Invoke();
        });
    }

    private void ParsePrivileges(JsonNode? json)
    {
        _isLoading = false;
        if (json == null) return;
        _rolePrivileges = json.Items("roles").Select(ClanPrivileges.Read).DistinctBy(role => role.RoleId).ToDictionary(role => role.RoleId);
        IsLoaded = true;
        OnLoad?.Invoke();
    }
}

/// <summary>
/// Decides which buttons and lists the player sees; the server checks each order again. Those with a role are about what may
/// be done to a member who has it, whoever does it.
/// </summary>
public interface IClanAccessChecker
{
    bool CanChangeRole();
    bool CanSeeRequests();
    bool CanKick();
    bool CanAcceptRequests();
    bool CanEditClanInfo();
    bool CanBePromoted(string roleId);
    bool CanBeDemoted(string roleId);
    bool CanBeKicked(string roleId);
    bool CanAccessEliteStorage();
    bool CanSiege();
    bool CanDungeon();
}

public sealed class ClanAccessChecker(IHeroStateHolder heroState, IClanPrivilegesList privileges) : IClanAccessChecker
{
    private ClanPrivileges Own => heroState.Clan.ClanInfo is { IsInClan: true, RoleId: var role } ? privileges.GetPrivileges(role) : ClanPrivileges.GetEmpty();

    public bool CanChangeRole() => Own.Modify;
    public bool CanSeeRequests() => Own.Accept;
    public bool CanKick() => Own.Kick;
    public bool CanAcceptRequests() => Own.Accept;
    public bool CanEditClanInfo() => Own.Modify;
    public bool CanBePromoted(string roleId) => roleId is not (nameof(ClanRoles.admin) or nameof(ClanRoles.vice));
    public bool CanBeDemoted(string roleId) => roleId is not (nameof(ClanRoles.admin) or nameof(ClanRoles.regular));
    public bool CanBeKicked(string roleId) => roleId != nameof(ClanRoles.admin);
    public bool CanAccessEliteStorage() => Own.EliteStorage;
    public bool CanSiege() => Own.Siege;
    public bool CanDungeon() => Own.Dungeon;
}
