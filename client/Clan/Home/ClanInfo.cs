namespace UI.Clans;

/// <summary>The clan's description, written in its place by those who may. What the server does not take is not shown either.</summary>
public sealed class ClanInfo(UserClanData clanData, IClanController clanController, IClanAccessChecker accessChecker, ClanMainDialog dialog)
{
    /// <summary>Saved, but not yet told by the server.</summary>
    private string? _saved;
    /// <summary>Written for that clan, but not taken by the server.</summary>
    private (string ClanId, string Text)? _draft;

    public event Action? Changed;

    public bool IsEditing { get; private set; }
    public string Description => _saved ?? clanData.Info.Description;
    /// <summary>What editing begins with: nobody has to write again what was refused.</summary>
    public string Draft => _draft is { } draft && draft.ClanId == clanData.Info.ClanId ? draft.Text : Description;
    public bool CanEdit => accessChecker.CanEditClanInfo();

    public void StartEdit() => SetEditing(CanEdit);
    public void StopEdit() => SetEditing(false);

    public void CancelEdit()
    {
        _draft = null;
        StopEdit();
    }

    public void Save(string description)
    {
        var clanId = clanData.Info.ClanId;
        if (!dialog.Give(() => clanController.SetDescription(description, Keep))) return;
        _saved = description;
        CancelEdit();

        void Keep()
        {
            _draft = (clanId, description);
            Update();
        }
    }

    /// <summary>It is again as the server knows it. Who is writing goes on, as long as he may.</summary>
    public void Update()
    {
        _saved = null;
        if (_draft?.Text == clanData.Info.Description) _draft = null; // only the answer was lost
        SetEditing(IsEditing && CanEdit);
    }

    private void SetEditing(bool isEditing)
    {
        IsEditing = isEditing;
        Changed?.Invoke();
    }
}
