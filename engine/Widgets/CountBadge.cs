/*
 * Setting Count does the work here: it rewrites the number and shows the badge only above zero, so
 * a fresh badge stays hidden until then.
 */
using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>How much is new; nothing is shown for nothing.</summary>
public sealed class CountBadge : Pile
{
    private const int Most = 99;
    private readonly RichLabel _number = new RichLabel(new(Face.Strong, 13, 0xFFFFFF)).At(Spot.Middle);

    public CountBadge()
    {
        (Background, Height, MinWidth, Padding, Visible) = (Skin.Badge, 21, 21, new Thickness(6, 0, 6, 1), false);
        Widgets.Add(_number);
    }

    public int Count
    {
        get;
        set
        {
            field = value;
            Visible = value > 0;
            // 99 is still written out, 100 becomes "99+"; zero and less are written too, but on a
            // hidden badge.
            _number.Text = value > Most ? $"{Most}+" : value.ToString(System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    /// <summary>Something is wrong there, not merely new.</summary>
    public bool IsWarning { set => Background = value ? Skin.WarningBadge : Skin.Badge; }

    public override bool InputFallsThrough(Microsoft.Xna.Framework.Point place) => true;
}
