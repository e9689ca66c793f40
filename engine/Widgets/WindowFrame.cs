using Myra.Graphics2D.UI;
using static Engine.Widgets.Ui;

namespace Engine.Widgets;

/// <summary>The frame of a dialog: its title, the way back and the close cross, and the content.</summary>
public sealed class WindowFrame : Pile
{
    private readonly RichLabel _title;

    internal WindowFrame(string title, Widget content, Action? close)
    {
        this.On(Skin.Window).Inside(28, 16, 28, 26);
        Widgets.Add(Column(10,
            Row(10,
                BackButton = BackButton().Hidden(),
                _title = Text(title, TextStyle.Title).FillWide(),
                CloseButton = CloseButton(close).Hidden(close == null)).High(38).FillWide(),
            content).Fill());
    }

    public string Title { get => _title.Text; set => _title.Text = value; }
    public GameButton CloseButton { get; }
    /// <summary>Hidden until there is somewhere to go back to.</summary>
    public GameButton BackButton { get; }
}
