/*
 * Plays a short splash with the hero and the new level. Build makes the widgets and keeps those
 * that change, so it has to come before Show. Show fills them in and starts Flash, which sets
 * opacity and size frame by frame and ends in Hide; Hide can also be called earlier to cut it
 * short.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The new level flashes across the screen. It is only seen; nothing but what comes by itself waits for it.</summary>
public sealed class LvlUpAnimation() : View(ScreenLayer.Popups)
{
    private const float AnimationLength = 2.2f, ComeTime = .3f, GoTime = .5f, FirstSize = .5f;
    private const int HeroSize = 330;

    /// <summary>
    /// A round glow is squeezed to the shape of the area: at 1200 by 700 the radius of 600 shrinks
    /// to 350 vertically.
    /// </summary>
    private static readonly Painted Dusk = new((canvas, w, h) =>
    {
        using var dark = Brushes.Glow(new(w / 2, h / 2), w / 2, (0, Tone.Sk(0x140804, 215)), (.5f, Tone.Sk(0x140804, 150)), (1, Tone.Sk(0x140804, 0)));
        canvas.Scale(1, h / w, w / 2, h / 2);
        canvas.DrawCircle(w / 2, h / 2, w / 2, dark);
    }) { TakesTime = true };

    private Widget _splash = null!;
    private RichLabel _level = null!;
    private Laureate _hero = null!;
    private Routine? _showing;

    /// <param name="modelId">The hero's race followed by its class.</param>
    public void Show(int level, string modelId)
    {
        _level.Text = Say("hero.profile.lvl").Fill(level);
        // Two routines at once would both set the opacity, and the older would hide the newer
        // one's splash.
        _showing?.Stop();
        _showing = Run(Flash());
        _hero.Shine(modelId);
        Sounds.Play(Sounds.Acclaim);
    }

    /// <summary>There is more to tell already.</summary>
    public void Hide()
    {
        _showing?.Stop();
        Widget.Visible = false;
        _hero.Rest();
    }

    protected override Widget Build() => new Ghost(Layers(
        new Drawn(Dusk, 1200, 700).At(Spot.Middle),
        Column(-26,
            new Laureate(HeroSize).At(Spot.Top).As(out _hero),
            Column(-4,
                Text(Say("open.at"), TextStyle.Name).At(Spot.Top),
                Text("", TextStyle.Title with { Size = 62, Colour = 0xFFF0B8, Shade = 0x2A0A08 }).As(out _level).At(Spot.Top))
                .On(Skin.Ribbon, 84, 6).At(Spot.Top)).At(Spot.Middle, bottom: 30)).Fill().As(out _splash)).Fill();

    protected override void OnEnable()
    {
        base.OnEnable();
        // Nothing is seen until Show is called.
        Widget.Visible = false;
    }

    private IEnumerator Flash()
    {
        var loop = Object.Scene.Host.Loop;
        _splash.TransformOrigin = new(.5f);
        Widget.Visible = true;
        for (var passed = 0f; passed < AnimationLength; passed += loop.Delta)
        {
            var come = Math.Min(1, passed / ComeTime);
            // The smaller of coming and going wins: full from 0.3 to 1.7 seconds, and half again
            // at 1.95, when 0.25 of the last 0.5 seconds remain.
            _splash.Opacity = Math.Min(come, Math.Min(1, (AnimationLength - passed) / GoTime));
            // Growth is fast at first and slows towards full size: halfway through coming, three
            // quarters of the way is done and the scale is 0.875.
            _splash.Scale = new Vector2(MathHelper.Lerp(FirstSize, 1, 1 - (1 - come) * (1 - come)));
            yield return null;
        }
        Hide();
    }
}
