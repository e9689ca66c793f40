using Engine.Painting;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>
/// The card of a thing: its picture on the colour of its rarity; level, stars, count, wear and a mark on it. Without a
/// figure it is an empty slot. One widget that draws all of itself, since there are hundreds of them.
/// </summary>
public sealed class ItemCard : Pressable
{
    private const float Face = .76f, Faint = .5f, LeastWear = .12f;
    private const int MarkSize = 22;
    private readonly CardPlate _level = new(Tone.TextGold), _stars = new(Tone.TextGold, "round-star"), _count = new(0xFFFFFF);
    private Painted? _face;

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
            _level.Text = Number(value);
        }
    }
    /// <summary>The player has not come so far: the level stands in red.</summary>
    public bool IsLevelTooHigh
    {
        get;
        set
        {
            Set(ref field, value);
            _level.Colour = value ? Tone.Bad : Tone.TextGold;
        }
    }
    /// <summary>0 shows none.</summary>
    public int Stars
    {
        get;
        set
        {
            Set(ref field, value);
            _stars.Text = Number(value);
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
    /// <summary>There could be more of them: the count stands in red.</summary>
    public bool IsCountLow
    {
        get;
        set
        {
            Set(ref field, value);
            _count.Colour = value ? 0xFF8A70u : 0xFFFFFF;
        }
    }
    /// <summary>What is left of it, 1 when whole; null for what does not wear.</summary>
    public float? Wear { get; set => Set(ref field, value); }
    /// <summary>How full the room for it is; null where there is no limit.</summary>
    public float? Filled { get; set => Set(ref field, value); }
    /// <summary>A sign in the lower left corner that says what is up with it.</summary>
    public CardMark? Mark { get; set => Set(ref field, value); }
    /// <summary>An order about it is under way.</summary>
    public bool IsWaiting { get; set => Set(ref field, value); }
    public bool IsChosen { get; set => Set(ref field, value); }
    /// <summary>Without colours: the player knows of it, but has not come so far.</summary>
    public bool IsGrey
    {
        get;
        set
        {
            Set(ref field, value);
            _face = null;
        }
    }
    /// <summary>It is not there yet, but would be in this slot.</summary>
    public bool IsFaint { get; set => Set(ref field, value); }
    /// <summary>Greyed out with a padlock; it can still be clicked, to learn why.</summary>
    public bool IsLocked { get; set => Set(ref field, value); }
    /// <summary>In an empty slot: what belongs there.</summary>
    public string? SlotIcon { get; set => Set(ref field, value); }

    private static string Number(int value) => value > 0 ? value.ToString(System.Globalization.CultureInfo.InvariantCulture) : "";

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
        if (IsLocked || IsWaiting || !Enabled) Skin.CardOff.Draw(context, card, Color.White);
        else if (IsMouseInside) Skin.CardOver.Draw(context, card, Color.White);
        if (IsLocked) Skin.Icon("padlock", card.Width / 2, Tone.TextGold).Draw(context, Middle(card, card.Width / 2), Color.White);
        if (IsWaiting) Skin.Icon("hourglass", card.Width / 2, Tone.TextGold).Draw(context, Middle(card, card.Width / 2), Color.White);
        base.InternalRender(context);
    }

    private void DrawSlot(RenderContext context, Rectangle card)
    {
        (IsChosen ? Skin.Card(0, true) : Skin.Slot).Draw(context, card, Color.White);
        if (SlotIcon != null) Skin.Icon(SlotIcon, card.Width / 2, Tone.TextDim).Draw(context, Middle(card, card.Width / 2), Color.White * .3f);
    }

    private void DrawThing(RenderContext context, Rectangle card, Figure figure)
    {
        var strength = Color.White * (IsFaint ? Faint : 1);
        if (IsFaint) DrawSlot(context, card);
        Skin.Card(IsGrey ? 0 : Rarity, IsChosen).Draw(context, card, strength);
        var face = (int)(card.Width * Face);
        (_face ??= IsGrey ? Skin.GreyFigure(figure, face) : Skin.Figure(figure, face))
            .Draw(context, Middle(card, face) with { Y = card.Y + (card.Height - face) / 2 - 1 + (IsPressed ? 1 : 0) }, strength);
        // A red end stays of what is worn out: an empty bar would be overlooked on the dark ground.
        if (Wear is { } wear) DrawBar(context, card, Math.Max(wear, LeastWear), wear > .5f ? Tone.Good : wear >= .3f ? Tone.Experience : Tone.Bad);
        else if (Filled is { } filled) DrawBar(context, card, filled, filled < 1 ? Tone.Gilt : Tone.Bad);
        var low = card.Bottom - (Wear == null && Filled == null ? 3 : 11);
        _level.Draw(context, card.X + 3, card.Y + 3, false);
        _stars.Draw(context, card.Right - 3, card.Y + 3, true);
        _count.Draw(context, card.Right - 3, low - CardPlate.Height, true);
        if (Mark is not { } mark) return;
        var place = new Rectangle(card.X + 3, low - MarkSize, MarkSize, MarkSize);
        Skin.Plate.Draw(context, place, Color.White);
        place.Inflate(-3, -3);
        Skin.Icon(mark.Icon, MarkSize - 6, mark.Colour).Draw(context, place, Color.White);
    }

    private static void DrawBar(RenderContext context, Rectangle card, float share, uint colour)
    {
        var bar = new Rectangle(card.X + 7, card.Bottom - 11, card.Width - 14, 5);
        Skin.WearGround.Draw(context, bar, Color.White);
        bar.Inflate(-1, -1);
        bar.Width = (int)(bar.Width * Math.Clamp(share, 0, 1));
        Skin.Filling(colour).Draw(context, bar, Color.White);
    }

    private static Rectangle Middle(Rectangle card, int size) => new(card.X + (card.Width - size) / 2, card.Y + (card.Height - size) / 2, size, size);
}

/// <summary>An icon in its colour.</summary>
public readonly record struct CardMark(string Icon, uint Colour = Tone.TextGold);
