using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Player;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The hero in a wreath of laurels and in the light of its new level.</summary>
public sealed class LvlUpHeroInfo : Pile
{
    private const int LightWidth = 336, LightHeight = 410, WreathSize = 306, HeroHeight = 194;
    private const float DawnTime = .9f;
    private static readonly TextStyle _letters = TextStyle.Title with { Size = 30, Colour = 0xFFF0B8, Shade = 0x2A0A08 };

    private readonly Drawn _light, _wreath;
    private readonly Sparks _sparks;
    private readonly RichLabel _levelText;
    private Routine? _dawning;

    public LvlUpHeroInfo(Identity hero)
    {
        var texts = I18N.Instance;
        var (race, heroClass) = (texts.GetServerOrClientString($"races.{hero.Race}"), texts.GetServerOrClientString($"classes.{hero.ClassId}.name"));
        Widgets.Add(new Drawn(Glory.Rays, LightWidth, LightHeight).As(out _light));
        Widgets.Add(Picture(new Figure("laurels", Dye.Of(Tone.Gilt), Tone.Gilt), WreathSize).At(Spot.Top, top: 28).As(out _wreath));
        Widgets.Add(new Sparks().Sized(LightWidth, LightHeight - 50).As(out _sparks));
        Widgets.Add(new Create3DToUI(HeroHeight).With(card => card.InitUnitId(hero.Race + hero.ClassId)).At(Spot.Top, top: 70));
        Widgets.Add(Layers(Text("", _letters).As(out _levelText)).On(Skin.Ribbon, 38, 3).At(Spot.Top, top: 308));
        var nameRaceClass = $"{Markup.Escape(hero.Nickname)}\n<color=#F5BB26>{race}, {heroClass}</color>";
        Widgets.Add(Paragraph(nameRaceClass, LightWidth, TextStyle.Name with { Size = 23 }).Centred().At(Spot.Top, top: 388));
    }

    public void SetLevel(int level) => _levelText.Text = Say("hero.profile.lvl").Fill(level);

    public void Shine()
    {
        _dawning?.Stop();
        _dawning = Engine.Project.Current.Loop.Routines.Run(Dawn());
        _sparks.Burst();
    }

    private IEnumerator Dawn()
    {
        var loop = Engine.Project.Current.Loop;
        for (var passed = 0f; passed < DawnTime; passed += loop.Delta)
        {
            _light.Tint = _wreath.Tint = Color.White * (1 - MathF.Pow(1 - passed / DawnTime, 3));
            yield return null;
        }
        _light.Tint = _wreath.Tint = Color.White;
    }
}
