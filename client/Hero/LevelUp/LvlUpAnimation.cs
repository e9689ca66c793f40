using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The new level flashes across the screen. It is only seen, and nothing waits for it.</summary>
public sealed class LvlUpAnimation() : View(ScreenLayer.Notices)
{
    private const float AnimationLength = 2.2f, ComeTime = .3f, GoTime = .5f, FirstSize = .5f;

    private Widget _splash = null!;
    private RichLabel _level = null!;
    private Sparks _sparks = null!;
    private Routine? _showing;

    public void Show(int level)
    {
        _level.Text = Say("hero.profile.lvl").Fill(level);
        _showing?.Stop();
        _showing = Run(Flash());
        Sounds.Play(Sounds.Acclaim);
    }

    protected override Widget Build() => new Ghost(Layers(
        new Drawn(Glory.Rays, 1060, 700).At(Spot.Middle),
        new Sparks().Sized(1000, 640).At(Spot.Middle, bottom: 80).As(out _sparks),
        Column(-14,
            Icon("laurels", 190, 0xFFD870).At(Spot.Top),
            Column(0,
                Text(Say("open.at"), TextStyle.Name).At(Spot.Top),
                Text("", TextStyle.Title with { Size = 62, Colour = 0xFFF0B8, Shade = 0x2A0A08 }).As(out _level).At(Spot.Top))
                .On(Skin.Ribbon, 84, 4).At(Spot.Top)).At(Spot.Middle, bottom: 40))
        .Fill().Hidden().As(out _splash)).Fill();

    protected override void OnDisable()
    {
        base.OnDisable();
        _splash.Visible = false;
    }

    private IEnumerator Flash()
    {
        var loop = Object.Scene.Host.Loop;
        _splash.TransformOrigin = new(.5f);
        _splash.Visible = true;
        _sparks.Burst();
        for (var passed = 0f; passed < AnimationLength; passed += loop.Delta)
        {
            var come = Math.Min(1, passed / ComeTime);
            _splash.Opacity = Math.Min(come, Math.Min(1, (AnimationLength - passed) / GoTime));
            _splash.Scale = new Vector2(MathHelper.Lerp(FirstSize, 1, 1 - (1 - come) * (1 - come)));
            yield return null;
        }
        _splash.Visible = false;
    }
}
