using Engine.Painting;
using FontStashSharp;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// The card of a thing: its picture on the colour of its rarity, level, count and wear on it. Without a figure it is an
/// empty slot. One widget that draws all of itself, since there are hundreds of them.
/// </summary>
public sealed class ItemCard : Pressable
{
    private const float Face = .76f;
    private static readonly TextStyle Numbers = new(Widgets.Face.Strong, 13, 0xFFFFFF);
    private Painted? _face;
    private readonly Plate _level = new(Tone.TextGold), _count = new(0xFFFFFF);

    public ItemCard(int size = 70) => (Width, Height) = (size, size);

    public Figure? Figure
    {
        get;
        set
        {
            Set(ref field, value);
            _face = null;
        }
    }
    /// <summary>From common, 0, to legendary, 4.</summary>
    public int Rarity { get; set => Set(ref field, value); }
    /// <summary>0 shows none.</summary>
    public int Level
    {
        get;
        set
        {
            Set(ref field, value);
            _level.Text = value > 0 ? value.ToString(System.Globalization.CultureInfo.InvariantCulture) : "";
        }
    }
    /// <summary>Shown as it is: the game shortens large amounts.</summary>
    public string Count
    {
        get => _count.Text;
        set
        {
            _count.Text = value;
            this.Repaint();
        }
    }
    /// <summary>What is left of it, 1 when whole; null for what does not wear.</summary>
    public float? Wear { get; set => Set(ref field, value); }
    public bool IsChosen { get; set => Set(ref field, value); }
    /// <summary>Greyed out with a padlock; it can still be clicked, to learn why.</summary>
    public bool IsLocked { get; set => Set(ref field, value); }
    /// <summary>In an empty slot: what belongs there.</summary>
    public string? SlotIcon { get; set => Set(ref field, value); }

    private void Set<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        this.Repaint();
    }

    protected override Point InternalMeasure(Point available) => new(Width ?? 70, Height ?? 70);

    public override void InternalRender(RenderContext context)
    {
        var card = ActualBounds;
        if (Figure == null) DrawSlot(context, card);
        else DrawThing(context, card, Figure);
        if (IsLocked || !Enabled) Skin.CardOff.Draw(context, card, Color.White);
        else if (IsMouseInside) Skin.CardOver.Draw(context, card, Color.White);
        if (IsLocked) Skin.Icon("padlock", card.Width / 2, Tone.TextGold).Draw(context, Middle(card, card.Width / 2), Color.White);
        base.InternalRender(context);
    }

    private void DrawSlot(RenderContext context, Rectangle card)
    {
        Skin.Slot.Draw(context, card, Color.White);
        if (SlotIcon != null) Skin.Icon(SlotIcon, card.Width / 2, Tone.TextDim).Draw(context, Middle(card, card.Width / 2), Color.White * .3f);
    }

    private void DrawThing(RenderContext context, Rectangle card, Figure figure)
    {
        Skin.Card(Rarity, IsChosen).Draw(context, card, Color.White);
        var face = (int)(card.Width * Face);
        (_face ??= Skin.Figure(figure, face)).Draw(context, Middle(card, face) with { Y = card.Y + (card.Height - face) / 2 - 1 + (IsPressed ? 1 : 0) }, Color.White);
        if (Wear is { } wear)
        {
            var bar = new Rectangle(card.X + 7, card.Bottom - 11, card.Width - 14, 5);
            Skin.WearGround.Draw(context, bar, Color.White);
            bar.Inflate(-1, -1);
            bar.Width = (int)(bar.Width * Math.Clamp(wear, 0, 1));
            Skin.Filling(wear > .5f ? Tone.Good : wear > .25f ? Tone.Experience : Tone.Bad).Draw(context, bar, Color.White);
        }
        _level.Draw(context, card.X + 3, card.Y + 3, false);
        _count.Draw(context, card.Right - 3, card.Bottom - (Wear == null ? 18 : 26), true);
    }

    private static Rectangle Middle(Rectangle card, int size) => new(card.X + (card.Width - size) / 2, card.Y + (card.Height - size) / 2, size, size);

    /// <summary>A number on a dark plate.</summary>
    private sealed class Plate(uint colour)
    {
        private const int Height = 15, Margin = 4;
        private readonly Color _colour = Tone.Xna(colour);
        private SpriteFontBase? _font;
        private int _edition = -1, _width;

        public string Text { get; set { field = value ?? ""; _edition = -1; } } = "";

        public void Draw(RenderContext context, int x, int y, bool fromRight)
        {
            if (Text == "") return;
            if (_edition != Sheets.Edition)
            {
                _edition = Sheets.Edition;
                _font = Fonts.Get(Numbers.Face, Numbers.Size);
                _width = (int)MathF.Ceiling(_font.MeasureString(Text).X) + 2 * Margin;
            }
            if (fromRight) x -= _width;
            Skin.Plate.Draw(context, new(x, y, _width, Height), Color.White);
            context.Write(_font!, Text, x + Margin, y + 1, _colour);
        }
    }
}
