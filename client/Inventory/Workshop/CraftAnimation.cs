/*
 * Plays a short scene over the workshop when something has been made: two hammers strike in turn,
 * then the item and its name appear for a while. Play fills in the card and starts Show as a
 * routine on the project's loop, which moves the hammers a step at a time and hides everything at
 * the end.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using QMAudio;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>Presents what was made: hammers fall, sparks fly, and there it lies. It goes by itself, and hinders nobody.</summary>
internal sealed class CraftAnimation : Pile
{
    private const int Room = 300, Hammer = 92, Card = 110, Blows = 2, Lift = 70;
    private const float BlowTime = .36f, ShowTime = 1.9f;

    private readonly ItemRenderer _renderer;
    private readonly Drawn _left = Picture(Steel("flat-hammer"), Hammer), _right = Picture(Steel("flat-hammer"), Hammer);
    private readonly ItemCard _itemCard = new(Card);
    private readonly RichLabel _name = Text("", TextStyle.Name);
    private readonly Sparks _sparks = new();
    private Routine? _playing;

    public CraftAnimation(ItemRenderer renderer)
    {
        _renderer = renderer;
        Widgets.Add(new Ghost(Layers(
            Layers(Picture(Steel("anvil"), 160)).At(Spot.Middle, top: 150),
            Layers(_left).At(Spot.Middle, right: 90),
            Layers(_right).At(Spot.Middle, left: 90),
            Column(10, _itemCard.At(Spot.Top), _name.At(Spot.Top)).At(Spot.Middle, bottom: 90),
            _sparks.Sized(2 * Room, Room).At(Spot.Middle)).Fill()).Fill());
        this.On(Skin.Panel).Fill();
        Visible = false;
    }

    public void Play(Equipment made)
    {
        _renderer.SetItem(_itemCard, made);
        _name.Text = Markup.Escape(made.template.Name.TrimExt());
        // Two routines would move the same hammers and hide each other's result, so the earlier
        // one is stopped first.
        _playing?.Stop();
        _playing = Engine.Project.Current.Loop.Routines.Run(Show());
    }

    public static Figure Steel(string icon) => new(icon, Dye.Of(0xA8B4C4), 0xA8B4C4);

    private IEnumerator Show()
    {
        var loop = Engine.Project.Current.Loop;
        (Visible, _itemCard.Visible, _name.Visible, _left.Visible, _right.Visible) = (true, false, false, true, true);
        // Each blow speeds up with the square of the time passed. Halfway through the first, fall
        // is 17, so the left hammer stands at -53 and the right at -17. The blow ends near 0 and
        // -70, just where the next one begins with the roles exchanged.
        for (var blow = 0; blow < Blows; blow++)
        {
            for (var passed = 0f; passed < BlowTime; passed += loop.Delta)
            {
                // In turns: one falls while the other is lifted.
                var fall = (int)(Lift * MathF.Pow(passed / BlowTime, 2));
                (_left.Top, _right.Top) = blow % 2 == 0 ? (fall - Lift, -fall) : (-fall, fall - Lift);
                yield return null;
            }
            _sparks.Burst();
            // The second blow sounds lower, at a pitch of -0.2.
            Sounds.Play(Sounds.Sword, pitch: -.2f * blow);
        }
        (_itemCard.Visible, _name.Visible, _left.Visible, _right.Visible) = (true, true, false, false);
        yield return new Wait(ShowTime);
        Visible = false;
    }
}
