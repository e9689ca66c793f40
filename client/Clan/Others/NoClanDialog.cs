using Engine.Painting;
using Engine.Widgets;

namespace UI.Clans;

/// <summary>For heroes without a clan: found one, or look for one.</summary>
public sealed class NoClanDialog : UIDialog
{
    private PictureTable _pictures = null!;
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= NoClanLayout.Make(_pictures);

    private void Initialize(PictureTable pictures) => _pictures = pictures;
}
