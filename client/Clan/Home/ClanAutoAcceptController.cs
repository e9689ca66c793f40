namespace UI.Clans;

/// <summary>Whether the clan takes in everybody who asks. Only those who may decide it see the switch.</summary>
public sealed class ClanAutoAcceptController(UserClanData clanData, IClanController clanController, IClanAccessChecker accessChecker, ClanMainDialog dialog)
{
    /// <summary>Ordered, but not yet told by the server.</summary>
    private bool? _ordered;

    public event Action? Changed;

    public bool IsOn => _ordered ?? clanData.Info.IsAutoAccept;
    public bool IsUnderWay => _ordered != null;
    public bool IsOffered => accessChecker.CanAcceptRequests();

    public void SendAutoAcceptSettingsChange(bool value)
    {
        if (dialog.Give(() => clanController.RequestAutoAcceptChange(value, Update))) _ordered = value;
        Changed?.Invoke();
    }

    /// <summary>It is again as the server knows it.</summary>
    public void Update()
    {
        _ordered = null;
        Changed?.Invoke();
    }
}
