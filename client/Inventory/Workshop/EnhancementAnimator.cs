/*
 * Shows the thing on the anvil and plays what a blow has done to it. InitItem sets the card; Play
 * picks sparks with a fading flash for a success, or smoke for a failure. The flash is a routine
 * of the game loop that Play starts, while Smoke draws itself from the time passed since its
 * burst.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using QMAudio;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>The thing on the anvil. A good blow flashes, after a bad one there is smoke.</summary>
internal sealed class EnhancementAnimator : Pile
{
    private const int Card = 120, Anvil = 190, Light = 230;
    private const float FlashTime = .9f;

    private readonly ItemRenderer _renderer;
    private readonly ItemCard _itemRenderer = new(Card);
    private readonly Drawn _flash = new Drawn(Glory.Sun, Light, Light).Hidden();
    private readonly Sparks _sparks = new();
    private readonly Smoke _smoke = new();
    private Routine? _flashing;

    public EnhancementAnimator(ItemRenderer renderer)
    {
        _renderer = renderer;
        this.On(Skin.Panel);
        Widgets.Add(new Ghost(Layers(
            Layers(Picture(CraftAnimation.Steel("anvil"), Anvil)).At(Spot.Bottom, bottom: 26),
            Layers(_flash).At(Spot.Middle, bottom: 90),
            Layers(_itemRenderer).At(Spot.Middle, bottom: 90),
            _smoke.Fill(), _sparks.Fill()).Fill()).Fill());
    }

    public void InitItem(Equipment item) => _renderer.SetItem(_itemRenderer, item);

    public void Play(bool isSuccess)
    {
        Sounds.Play(isSuccess ? Sounds.Acclaim : Sounds.Error);
        // A quick second blow may come during the flash. Stopping the routine leaves the light as
        // it was in that frame, so it is hidden here by hand.
        _flashing?.Stop();
        _flash.Visible = false;
        if (!isSuccess)
        {
            _smoke.Burst();
            return;
        }
        _sparks.Burst();
        _flashing = Engine.Project.Current.Loop.Routines.Run(Flash());
    }

    private IEnumerator Flash()
    {
        _flash.Visible = true;
        // Counts by frame time, so the flash lasts as long at any frame rate; after .45 of its .9
        // seconds the tint is at half.
        for (var passed = 0f; passed < FlashTime; passed += Engine.Project.Current.Loop.Delta)
        {
            _flash.Tint = Color.White * (1 - passed / FlashTime);
            yield return null;
        }
        _flash.Visible = false;
    }
}

/// <summary>Clouds of smoke that rise from the middle of their place and are blown away.</summary>
internal sealed class Smoke() : Flurry(Life + LongestDelay)
{
    private const int Clouds = 16;
    /// <summary>
    /// Together they are the length of the whole burst, 2 seconds, so that a cloud with the longest
    /// delay can still live out its 1.5.
    /// </summary>
    private const float Life = 1.5f, LongestDelay = .5f;

    private static readonly Painted Cloud = new((canvas, w, h) =>
    {
        using var soft = Brushes.Glow(new(w / 2, h / 2), w / 2, (0, Tone.Sk(0x585058, 190)), (.5f, Tone.Sk(0x48424A, 110)), (1, Tone.Sk(0x403A42, 0)));
        canvas.DrawRect(0, 0, w, h, soft);
    });

    protected override void Draw(RenderContext context, float passed)
    {
        var place = ActualBounds;
        for (var i = 0; i < Clouds; i++)
        {
            // The hash depends only on the cloud's number, so each keeps its delay from frame to
            // frame. With a hash of .5 and 1 second passed, the age is (1 - .25) / 1.5 = .5.
            var age = (passed - LongestDelay * Noise.Hash(i, 1)) / Life;
            if (age is <= 0 or >= 1) continue;
            // Goes through 64, 96, 128 and 160 pixels.
            var size = 64 + i % 4 * 32;
            // The sideways spread widens from 60 to 150 pixels with age. A cloud starts 10 pixels
            // below the middle and rises by half the height of the place.
            int x = place.Center.X + (int)((Noise.Hash(i, 2) - .5f) * (60 + 90 * age)), y = place.Center.Y - (int)(place.Height * .5f * age - 10);
            // The root puts full strength at a quarter of the life, so a cloud thickens fast and
            // thins slowly, with nothing to be seen at either end.
            Cloud.Draw(context, new(x - size / 2, y - size / 2, size, size), Color.White * MathF.Sin(MathF.PI * MathF.Sqrt(age)));
        }
    }
}
