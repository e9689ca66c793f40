/*
 * Stacks the lit figure of the hero, a ribbon with the level, and its name with race and class.
 * Name and model are fixed by the identity given to the constructor; the level is set later
 * through SetLevel, while the dialog calls Shine as it opens and Rest as it closes.
 */
using Engine.Widgets;
using Player;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The hero in a wreath of laurels and in the light of its new level.</summary>
public sealed class LvlUpHeroInfo : Pile
{
    private const int NameWidth = 336, LightSize = 336;
    private static readonly TextStyle _letters = TextStyle.Title with { Size = 34, Colour = 0xFFF0B8, Shade = 0x2A0A08 };

    private readonly string _modelId;
    private readonly Laureate _hero;
    private readonly RichLabel _levelText;

    public LvlUpHeroInfo(Identity hero)
    {
        _modelId = hero.Race + hero.ClassId;
        Widgets.Add(new Laureate(LightSize).At(Spot.Top, top: 14).As(out _hero));
        Widgets.Add(Layers(Text("", _letters).As(out _levelText)).On(Skin.Ribbon, 44, 4).At(Spot.Top, top: 316));
        // The nickname is escaped because the paragraph reads markup, as the colour tag after it
        // shows.
        var nameRaceClass = $"{Markup.Escape(hero.Nickname)}\n<color=#F5BB26>{Calling.Of(hero, ", ")}</color>";
        Widgets.Add(Paragraph(nameRaceClass, NameWidth, TextStyle.Name with { Size = 24 }).Centred().At(Spot.Top, top: 398));
    }

    public void SetLevel(int level) => _levelText.Text = Say("hero.profile.lvl").Fill(level);
    public void Shine() => _hero.Shine(_modelId);
    public void Rest() => _hero.Rest();
}
