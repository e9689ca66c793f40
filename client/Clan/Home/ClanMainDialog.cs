using Engine.Settings;
using Utils.WebRequest;

namespace UI.Clans;

/// <summary>The window of the hero's clan, for members.</summary>
public sealed class ClanMainDialog : TabbedDialog
{
    /// <summary>Of each page.</summary>
    internal const int PageWidth = 1012, PageHeight = 484;

    private bool _isOpen;

    protected override string Title => Say("clan.title");

    protected internal override void Open()
    {
        _isOpen = true;
        base.Open();
    }

    protected internal override void Close()
    {
        _isOpen = false;
        base.Close();
    }

    /// <summary>For the orders of its pages, one at a time. Refusals are told by whom they are given to.</summary>
    internal bool Give(Func<IAsyncOperation> order) => Order((done, _) => order().OnComplete(done));

    /// <summary>The hero is no member any more: what it has opened here concerns it no longer.</summary>
    internal void GiveUp()
    {
        if (_isOpen) UIManager.Close();
    }

    private void Initialize(ItemRenderer renderer, StoredSettings settings, ClanLogController log)
    {
        var (home, storage) = (Object.Get<ClanTabContent>()!, Object.Get<ClanStorageDialog>()!);
        AddPage(new("home", Say("clan.members"), home.Make) { News = home.News, Enter = home.Enter, Leave = home.Leave }, home);
        AddPage(new("storage", Say("clan.rewards"), () => ClanStorageLayout.Make(storage, renderer, settings)) { Enter = storage.Open, Leave = storage.Close }, storage);
        AddPage(new("history", Say("clan.log.header"), () => new ClanLogLayout(log.View, PageWidth, PageHeight).Root) { Enter = log.Refresh, Leave = log.View.Leave });
    }
}
