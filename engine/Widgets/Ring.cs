using Engine.Painting;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>A share of a whole as a ring, with anything in its middle: the way to the next level, a time that runs out.</summary>
public sealed class Ring : Pile
{
    public Ring(int size, uint colour = Tone.Experience) => (Width, Height, Colour) = (size, size, colour);

    public uint Colour { get; set; }

    public float Share
    {
        get;
        set
        {
            field = value;
            this.Repaint();
        }
    }

    /// <summary>The ring goes on in another colour up to here: a coming gain, or what was just lost.</summary>
    public float Beyond
    {
        get;
        set
        {
            field = value;
            this.Repaint();
        }
    }
    public uint BeyondColour { get; set; } = Tone.Gilt;

    /// <summary>Light upon it, 0 to 1, for the moment in which it has grown.</summary>
    public float Glow
    {
        get;
        set
        {
            field = value;
            this.Repaint();
        }
    }

    /// <summary>The picture in it is no hole through which the world could be clicked.</summary>
    public override bool InputFallsThrough(Point place) => false;

    public override void InternalRender(RenderContext context)
    {
        if (Beyond > Share) Skin.Ring(Beyond, BeyondColour).Draw(context, ActualBounds, Color.White);
        Skin.Ring(Share, Colour, isBare: Beyond > Share).Draw(context, ActualBounds, Color.White);
        if (Glow > 0) Skin.Ring(Share, Colour).Draw(context, ActualBounds, Tone.Light(0xFFFFFF, Glow));
        base.InternalRender(context);
    }
}
