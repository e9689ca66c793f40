using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

/// <summary>For those who work on the game: lists what the server pushes, the newest below.</summary>
internal sealed class MessageNames() : View(ScreenLayer.Notices)
{
    private readonly RichLabel _text = Text("", TextStyle.Small);
    private readonly CircularPool<string> _names = new(24);

    protected override Widget Build() => new Ghost(_text).On(Skin.Veil, 10, 6).At(Spot.Left, left: 14);

    protected override void OnCreate()
    {
        base.OnCreate();
        While(() => HandlerTable.Received += Show, () => HandlerTable.Received -= Show);
    }

    private void Show(string name)
    {
        _names.AddItem(Markup.Escape(name));
        _text.Text = string.Join("<br>", _names);
    }
}
