/*
 * Builds the page for looking into the clan's storages: the common storage layout with a row of
 * toggles on it, and over that a waiting sign and a page that gives the reason when the storages
 * are closed. The dialog holds the state; its Changed event makes the page and the toggles read it
 * anew, and a click on a toggle goes back to it through LoadStorage.
 */
using Engine.Settings;
using Engine.Widgets;
using UI.Inventory;
using static Engine.Widgets.Ui;

namespace UI.Clans;

internal static class ClanStorageLayout
{
    private const int Columns = 4;

    public static Widget Make(ClanStorageDialog storage, ItemRenderer renderer, StoredSettings settings)
    {
        var page = StorageLayout.Make(storage.Desk, new StorageSelector(storage), renderer, new(settings), columns: Columns);
        var waiting = new WaitingSign().At(Spot.Middle);
        var closed = new ShutPage();
        storage.Changed += Refresh;
        Refresh();
        return Layers(page, waiting, closed).Sized(ClanMainDialog.PageWidth, ClanMainDialog.PageHeight);

        void Refresh()
        {
            (page.Visible, closed.Reason) = (storage.IsReady, storage.Error);
            // Has to come last, for it reads what the line above has just set: the sign shows only
            // while the storages are neither ready nor closed with a reason.
            waiting.Visible = !page.Visible && !closed.Visible;
        }
    }
}

/// <summary>The storages that the hero may look into, with how much lies there.</summary>
internal sealed class StorageSelector : Pile
{
    private readonly ClanStorageDialog _storage;
    private readonly Choice _choice = new();
    private readonly RichLabel[] _names;

    public StorageSelector(ClanStorageDialog storage)
    {
        _storage = storage;
        var types = Enum.GetValues<ClanStorageType>();
        _names = [.. types.Select(_ => Text("", TextStyle.Label))];
        // The value of the type is the index into the names and the toggles, so the values of
        // ClanStorageType must run from 0 without gaps.
        Widgets.Add(Row(4, types.Select(type => _choice.Add(ToggleButton(_names[(int)type], staysOn: true).Inside(9, 2, 9, 2).Named($"choose.{type}")))));
        _choice.Changed += chosen => storage.LoadStorage((ClanStorageType)chosen);
        storage.Changed += Refresh;
        Refresh();
    }

    private void Refresh()
    {
        foreach (var type in Enum.GetValues<ClanStorageType>())
        {
            _names[(int)type].Text = $"{_storage.GetName(type)} ({_storage.GetCount(type)})";
            // A closed storage is hidden, not taken out, so the indexes of the others still fit.
            _choice.Toggles[(int)type].Visible = _storage.Types.Contains(type);
        }
        _choice.SetValue((int)_storage.CurrentType);
    }
}
