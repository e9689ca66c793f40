using Engine.Widgets;

namespace UI.Clans;

/// <summary>A clan as it looks from outside.</summary>
public sealed class ClanInfoWindow : UIDialog
{
    private IWarningMessage _warningMessage = null!;
    private WindowFrame? _frame;

    internal event Action? Changed;

    public ClanGeneralData Clan { get; private set; } = new(null);

    protected internal override WindowFrame Frame => _frame ??= ClanInfoLayout.Make(this);

    /// <param name="clan">Without members it exists no longer.</param>
    public void Show(ClanGeneralData clan)
    {
        if (clan.MembersData.Count == 0)
        {
            _warningMessage.Show(Say("clan.not-exists"));
            return;
        }
        Clan = clan;
        Changed?.Invoke();
        PushWindow();
    }

    private void Initialize(IWarningMessage warningMessage) => _warningMessage = warningMessage;
}
