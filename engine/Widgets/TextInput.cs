using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>A hollow to write in, with a hint while it is empty.</summary>
public sealed class TextInput : Widget
{
    private const int Across = 12, Down = 7, CaretRoom = 4;
    private readonly Box _box;
    private readonly RichLabel _hint = new(TextStyle.Dim) { VerticalAlignment = VerticalAlignment.Top };
    private bool _isToEnd;

    public TextInput(bool manyLines = false)
    {
        _box = new(this, manyLines) { VerticalAlignment = manyLines ? VerticalAlignment.Stretch : VerticalAlignment.Center };
        Children.Add(_hint);
        Children.Add(_box);
        _box.KeyboardFocusChanged += (_, _) =>
        {
            if (!HasFocus) Ended?.Invoke();
            else if (SelectsAll) _box.Begin();
        };
        // Room around the box, and none in it: with a padding of its own it sets the caret beside the place that was clicked.
        Padding = new(Across, Down);
        if (manyLines) Height = 120;
    }

    /// <summary>The player changed the text.</summary>
    public event Action<string>? Changed;
    /// <summary>Enter was pressed; without a listener it means what it means to the window.</summary>
    public event Action<string>? Entered;
    /// <summary>The player has turned to something else.</summary>
    public event Action? Ended;

    /// <summary>Whoever comes writes something new instead of adding to what stands there: for numbers.</summary>
    public bool SelectsAll { get; init; }
    public int MostLetters { get; init; } = int.MaxValue;
    public bool IsPassword
    {
        get => _box.PasswordField;
        set
        {
            _box.PasswordField = value;
            _box.TakeFont();
        }
    }

    /// <summary>Letters it does not take, like those of a name in numbers, are dropped.</summary>
    public Func<char, bool> Accepts { get; init; } = static _ => true;
    public string Hint { get => _hint.Text; set => _hint.Text = value; }
    public bool HasFocus => _box.IsKeyboardFocused;

    public string Text
    {
        get => _box.Text ?? "";
        set
        {
            _box.Text = Cut(value ?? "", MostLetters);
            // Where it has no width yet, it would scroll the text out of sight.
            _isToEnd = _box.ActualBounds.Width <= 0;
            if (!_isToEnd) _box.CursorPosition = Text.Length;
        }
    }

    /// <summary>Lets the player write here at once.</summary>
    public void Focus()
    {
        if (_box.Desktop != null) _box.SetKeyboardFocus();
    }

    public void SelectAll() => _box.SelectAll();

    /// <summary>As much of a text as has room; a letter of two parts is not cut in half.</summary>
    private static string Cut(string text, int room)
    {
        if (text.Length <= room) return text;
        return room <= 0 ? "" : text[..(char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
    }

    public override IBrush GetCurrentBackground() => HasFocus ? Skin.HollowLit : Skin.Hollow;

    public override bool InputFallsThrough(Point place) => false;

    public override void OnTouchDown()
    {
        base.OnTouchDown();
        if (Enabled) Focus();
    }

    protected override Point InternalMeasure(Point available)
    {
        var size = _box.Measure(available);
        return new(Math.Min(available.X, 200), size.Y);
    }

    protected override void InternalArrange()
    {
        _box.Arrange(ActualBounds);
        if (_isToEnd && ActualBounds.Width > 0)
        {
            _isToEnd = false;
            _box.CursorPosition = Text.Length;
        }
        var beside = ActualBounds;
        beside.X += CaretRoom;
        beside.Width = Math.Max(0, beside.Width - CaretRoom);
        _hint.Arrange(beside);
    }

    public override void InternalRender(RenderContext context)
    {
        if (Text == "") _hint.Render(context);
        _box.Render(context);
    }

    private sealed class Box : TextBox, IKeyed
    {
        private readonly TextInput _owner;
        private int _edition;
        private bool _isNew;

        public Box(TextInput owner, bool manyLines)
        {
            (_owner, Multiline, Wrap) = (owner, manyLines, manyLines);
            (TextColor, DisabledTextColor) = (Tone.Xna(Tone.Text), Tone.Xna(Tone.TextOff));
            (Cursor, Selection) = (Caret, Skin.RowChosen);
            TakeFont();
            TextChangedByUser += (_, _) => owner.Changed?.Invoke(owner.Text);
        }

        public void Begin()
        {
            SelectAll();
            _isNew = true;
        }

        /// <summary>The press that led here has also set the caret.</summary>
        public override void OnTouchUp()
        {
            base.OnTouchUp();
            if (_isNew) SelectAll();
            _isNew = false;
        }

        private static readonly Painted Caret = new((canvas, _, _) => canvas.Clear(Tone.Sk(Tone.GiltLight)), 2, 20);

        public bool OnKey(Keys key)
        {
            var control = Desktop.IsKeyDown(Keys.LeftControl) || Desktop.IsKeyDown(Keys.RightControl);
            switch (key)
            {
                case Keys.Escape or >= Keys.F1 and <= Keys.F12:
                    return false;
                case Keys.Enter when !Multiline || control:
                    if (_owner.Entered == null) return false;
                    _owner.Entered(_owner.Text);
                    return true;
                case Keys.D when control: // would double the line
                    return true;
                case Keys.V when control:
                    TextCopy.Clipboard.SetText(Fitting(TextCopy.Clipboard.GetText() ?? ""));
                    goto default;
                default:
                    OnKeyDown(key);
                    return true;
            }
        }

        private int Room => _owner.MostLetters - _owner.Text.Length + Math.Abs(SelectEnd - SelectStart);

        public override void OnChar(char letter)
        {
            _isNew = false;
            if (Room > 0 && _owner.Accepts(letter)) base.OnChar(letter);
        }

        /// <summary>As much of a pasted text as may stand here.</summary>
        private string Fitting(string text) =>
            Cut(string.Concat(text.Where(c => Multiline && c == '\n' || !char.IsControl(c) && _owner.Accepts(c))), Room);

        public override void InternalRender(RenderContext context)
        {
            // The library sets the letters between the pixels.
            ref var place = ref context.Transform.Matrix;
            (place.M41, place.M42) = (MathF.Round(place.M41), MathF.Round(place.M42));
            base.InternalRender(context);
        }

        protected override Point InternalMeasure(Point available)
        {
            // The fonts are made anew when the window changes its size.
            if (_edition != Sheets.Edition) TakeFont();
            return base.InternalMeasure(available);
        }

        public void TakeFont()
        {
            _edition = Sheets.Edition;
            var (face, size) = (PasswordField ? Face.Secret : Face.Text, TextStyle.Body.Size);
            // The library sets lines so many whole units apart: those that begin between the pixels lose the tops of their letters.
            Font = (Multiline ? new[] { size, size + 1, size - 1 } : [size]).Select(near => Fonts.Get(face, near))
                .MinBy(font => MathF.Abs(MathF.IEEERemainder((int)font.LineHeight * Sheets.Scale, 1)))!;
        }
    }
}
