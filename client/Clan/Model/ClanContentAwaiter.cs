using ContentManagers;

namespace UI.Clans;

/// <summary>A gate that opens once, when roles, storages, the clan and all texts are there. For those who are in no clan it stays shut.</summary>
public interface IClanContentAwaiter
{
    event ContentReadyEvent? OnContentReady;
    /// <summary>Something could not be had, and the gate stays shut until it is asked for again.</summary>
    event OnVoidHandler? OnFailed;
    /// <summary>Why the gate is shut, for the player; empty while it may still open.</summary>
    string Error { get; }
    bool IsInitialized();
    /// <summary>Runs the action now when the gate is open, else when it opens.</summary>
    void Ready(Action callback);
    /// <summary>Asks again for what could not be had: one failure must not close the clan for the whole visit.</summary>
    void Refresh();
}

public sealed class ClanContentAwaiter : IClanContentAwaiter
{
    private readonly UserClanData _clanData;
    private readonly IClanStorages _clanStorages;
    private readonly IClanPrivilegesList _privileges;
    private readonly IUserClanDataEmitter _clan;
    private readonly IClanStorageEmitter _storages;
    private bool _isInitialized;

    /// <param name="content">Opens after the texts have come.</param>
    public ClanContentAwaiter(UserClanData clanData, IClanStorages clanStorages, IClanPrivilegesList privileges,
        IUserClanDataEmitter clan, IClanStorageEmitter storages, IContentAwaiter content)
    {
        (_clanData, _clanStorages, _privileges, _clan, _storages) = (clanData, clanStorages, privileges, clan, storages);
        // Whichever comes last.
        privileges.OnLoad += Look;
        storages.OnStoragesLoaded += Look;
        clan.OnLoad += Look;
        content.Ready(Look);
        privileges.OnLoadFailed += Fail;
        storages.OnLoadFailed += Fail;
        clan.OnLoadFailed += Fail;
    }

    public event ContentReadyEvent? OnContentReady;
    public event OnVoidHandler? OnFailed;

    public string Error => _isInitialized ? "" : new[] { _privileges.Error, _clan.Error, _clanStorages.Error }.FirstOrDefault(error => error != "", "");

    public bool IsInitialized() => _isInitialized;

    public void Ready(Action callback)
    {
        if (_isInitialized) callback();
        else OnContentReady += () => callback();
    }

    public void Refresh()
    {
        _privileges.Refresh();
        _clan.Refresh();
        _storages.Refresh();
    }

    private void Fail() => OnFailed?.Invoke();

    private void Look()
    {
        if (_isInitialized || !_privileges.IsLoaded || !_clanStorages.IsLoaded() || !_clanData.IsLoaded || !I18N.Instance.IsInitialized) return;
        _isInitialized = true;
        OnContentReady?.Invoke();
    }
}
