namespace UI.Clans;

/// <summary>The clan's description, written in its place by those who may. What the server does not take is not shown either.</summary>
public sealed class ClanInfo(UserClanData clanData, IClanController clanController, IClanAccessChecker accessChecker, ClanMainDialog dialog)
{
    /// <summary>Saved, but not yet told by the server.</summary>
    private string? _saved;

    public event Action? Changed;

    public bool IsEditing { get; private set; }
    public string Description => _saved ?? clanData.Info.Description;
    public bool CanEdit => accessChecker.CanEditClanInfo();

    public void StartEdit() => SetEditing(CanEdit);
    public void StopEdit() => SetEditing(false);

    public void Save(string description)
    {
        if (!dialog.Give(() => clanController.SetDescription(description, Update))) return;
        _saved = description;
        StopEdit();
    }

    /// <summary>It is again as the server knows it. Who is writing goes on, as long as he may.</summary>
    public void Update()
    {
        _saved = null;
        SetEditing(IsEditing && CanEdit);
    }

    private void SetEditing(bool isEditing)
    {
        IsEditing = isEditing;
        Changed?.Invoke();
    }
}
