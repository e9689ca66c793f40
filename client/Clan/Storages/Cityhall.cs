using Engine.Settings;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>The town hall: what the clan that holds the city keeps there. Who may not see it is told why.</summary>
public sealed class Cityhall : UIDialog
{
    private ClanStorageDialog _storage = null!;
    private Func<WindowFrame> _makeFrame = null!;
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= _makeFrame();

    protected internal override void Open() => _storage.Open();

    protected internal override void Close() => _storage.Close();

    private void Initialize(ItemRenderer renderer, StoredSettings settings)
    {
        _storage = Object.Get<ClanStorageDialog>()!;
        _makeFrame = () => Window(Say("clan.storage"), ClanStorageLayout.Make(_storage, renderer, settings));
    }
}
