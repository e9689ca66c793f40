using Engine.Painting;
using FontStashSharp.RichText;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

public enum ButtonStyle { Plain, Primary, Agree }

public static partial class Ui
{
    private const int CloseSize = 34;

    // Texts.

    /// <summary>One line, or several with breaks of its own; what does not fit ends in three dots.</summary>
    public static RichLabel Text(string markup, TextStyle? style = null, uint? colour = null) =>
        new(style ?? TextStyle.Body) { Text = markup, Colour = colour };

    /// <summary>Wraps at this width.</summary>
    public static RichLabel Paragraph(string markup, int width, TextStyle? style = null) =>
        new(style ?? TextStyle.Body) { Text = markup, Wraps = true, Width = width };

    /// <summary>Its lines stand in the middle of its width.</summary>
    public static RichLabel Centred(this RichLabel text)
    {
        text.Align = TextHorizontalAlignment.Center;
        return text;
    }

    public static RichLabel ToRight(this RichLabel text)
    {
        text.Align = TextHorizontalAlignment.Right;
        return text;
    }

    // Frames.

    /// <summary>A dialog with its title, and a close cross when it can be closed by itself.</summary>
    public static WindowFrame Window(string title, Widget content, Action? close = null) => new(title, content, close);

    /// <summary>Covers all that lies behind a dialog; a click on it means what the player wants to get away from here.</summary>
    public static Widget Shade(Action? click = null)
    {
        var shade = new GameButton(_ => Skin.Shade) { IsGround = true };
        if (click != null) shade.Click += click;
        return shade.Fill();
    }

    /// <summary>What leads on wherever it is touched, like a page that is read; a double click leads on once.</summary>
    public static GameButton Tappable(Action tap, Widget? content = null)
    {
        var ground = new GameButton(_ => null) { Content = content, IsGround = true, IsSingle = true };
        ground.Click += tap;
        return ground;
    }

    public static Widget Tooltip(string markup)
    {
        var text = new RichLabel(new(Face.Text, 16, Tone.Text)) { Text = markup, Wraps = true, MaxWidth = 330 };
        return Layers(text).On(Skin.Tooltip, 14, 10);
    }

    /// <summary>Good news, for the upper edge of the screen.</summary>
    public static Widget Ribbon(string icon, string markup) =>
        Row(12, Icon(icon, 26, 0xFFE08A), Text(markup, TextStyle.Name with { Size = 20, Colour = Tone.Text })).On(Skin.Ribbon, 26, 6);

    // Buttons.

    public static GameButton Button(string caption, Action? click = null, ButtonStyle style = ButtonStyle.Plain, string? icon = null, int size = 19)
    {
        var colour = style switch { ButtonStyle.Primary => Tone.Primary, ButtonStyle.Agree => Tone.Agree, _ => Tone.Wood };
        var label = Text(caption, TextStyle.Label with { Size = size });
        var button = new GameButton(touch => Skin.Button(colour, touch))
        {
            Content = (icon == null ? (Widget)label : Row(8, Icon(icon, size + 3, Tone.TextGold), label)).At(Spot.Middle), Padding = new(22, 7), Label = label,
        };
        if (click != null) button.Click += click;
        return button;
    }

    /// <summary>A button whose order takes time: further clicks do nothing until it has ended.</summary>
    public static GameButton Button(string caption, Func<Task> order, ButtonStyle style = ButtonStyle.Plain, string? icon = null, int size = 19)
    {
        var button = Button(caption, (Action?)null, style, icon, size);
        button.Click += () => button.Busy.Run(order);
        return button;
    }

    /// <summary>A round one with an icon. What it does stands in its tip.</summary>
    public static GameButton RoundButton(string icon, int size, Action? click = null, string tip = "", uint colour = Tone.TextGold)
    {
        var button = new GameButton(Skin.Coin) { Content = Icon(icon, (int)(size * .54f), colour).At(Spot.Middle), Width = size, Height = size };
        if (click != null) button.Click += click;
        return tip == "" ? button : button.Tip(tip);
    }

    /// <summary>For what must not be done twice, or by a click that was meant for its predecessor.</summary>
    public static GameButton Single(this GameButton button) => button.With(b => b.IsSingle = true);

    public static GameButton CloseButton(Action? click = null) => RoundButton("cancel", CloseSize, click).Named("close");
    public static GameButton BackButton(Action? click = null) => RoundButton("previous-button", CloseSize, click).Named("back");

    /// <summary>A part with a count of news in its upper right corner.</summary>
    public static Pile Badged(Widget part, out CountBadge badge) => Layers(part, badge = new CountBadge().At(Spot.TopRight));

    // Choices.

    public static Toggle Switch(bool on = false, Action<bool>? changed = null) =>
        Listened(new(t => Skin.Switch(t.IsOn, t.IsMouseInside || t.IsKeyboardFocused)) { Width = 44, Height = 24, IsOn = on }, changed);

    /// <summary>A box to tick, with its text, which can be clicked too.</summary>
    public static Toggle Check(string caption, bool on = false, Action<bool>? changed = null) => Listened(Ticked(caption, false, on), changed);

    /// <summary>Just one of these is chosen.</summary>
    public static Stack Radio(IEnumerable<string> captions, out Choice choice, bool down = true)
    {
        var group = choice = new();
        var toggles = captions.Select(caption => group.Add(Ticked(caption, true, false))).ToArray();
        choice.Selected = 0;
        return down ? Column(8, toggles) : Row(18, toggles);
    }

    /// <summary>A button that stays chosen; several of them in a <see cref="Choice"/> are a row of which one is.</summary>
    public static Toggle ToggleButton(Widget content, Action<bool>? changed = null, bool staysOn = false) =>
        Listened(new(t => Skin.Button(t.IsOn ? Tone.Primary : Tone.Wood, t.Touch))
        {
            Content = content.At(Spot.Middle), Padding = new(9, 7), StaysOn = staysOn,
        }, changed);

    private static Toggle Ticked(string caption, bool round, bool on)
    {
        Toggle toggle = null!;
        var mark = new Drawn(null, 22, 22) { Now = () => Skin.Tick(round, toggle.IsOn, toggle.IsMouseInside || toggle.IsKeyboardFocused) };
        return toggle = new(_ => null) { StaysOn = round, IsOn = on, Content = Row(9, mark, Text(caption)) };
    }

    private static Toggle Listened(Toggle toggle, Action<bool>? changed)
    {
        if (changed != null) toggle.Changed += changed;
        return toggle;
    }

    // Pictures and values.

    public static Drawn Icon(string name, int size, uint colour = Tone.Gilt) => new(Skin.Icon(name, size, colour), size, size);

    /// <summary>Behind everything else of a screen. It covers what is beneath also while the picture is still being painted.</summary>
    public static Drawn Ground(IBrush picture) => new Drawn(picture, 0, 0) { Width = null, Height = null }.Fill().On(Dark);
    private static readonly Painted Dark = Skin.Plain(0x0C0812);

    public static Drawn Picture(IImage picture) => new(picture, picture.Size.X, picture.Size.Y);

    /// <summary>A hero or troop as a painted figure.</summary>
    public static Drawn Picture(Figure figure, int size) => new(Skin.Figure(figure, size), size, size);

    /// <summary>A head in a gilt frame, with a ring around it for experience or time.</summary>
    public static Ring Portrait(Figure figure, uint team, int size, out Drawn head)
    {
        var inner = size - size / 5;
        var ring = new Ring(size);
        ring.Widgets.Add(head = new Drawn(Skin.Portrait(figure, team, inner), inner, inner).At(Spot.Middle));
        return ring;
    }

    /// <summary>A number with its icon, for lists of properties.</summary>
    public static Stack Value(string icon, uint colour, string markup, out RichLabel number) =>
        Row(5, Icon(icon, 17, colour), number = Text(markup, TextStyle.Count));
    public static Stack Value(string icon, uint colour, string markup) => Value(icon, colour, markup, out _);

    /// <summary>A resource at the upper edge of the screen.</summary>
    public static Stack Counter(string icon, uint colour, string markup, out RichLabel number) =>
        Row(8, Icon(icon, 22, colour), number = Text(markup, TextStyle.Count with { Size = 17 })).On(Skin.Panel, 14, 6);

    public static Widget Line() => new Drawn(Rule, 0, 1) { Width = null }.FillWide();
    private static readonly Painted Rule = Skin.Plain(Tone.Gilt, 70);
}
