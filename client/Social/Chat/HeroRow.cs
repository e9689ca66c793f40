/*
 * Builds the row for a hero: portrait, name, then whatever buttons the caller got from Ask.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>One hero in a list, with what can be done about it.</summary>
internal static class HeroRow
{
    private const int Face = 40, ButtonSize = 32;

    /// <summary>
    /// Buttons may be null, since Ask gives null without a listener and callers pass its result
    /// straight on. Tone.Own as the side turns the name gold, and the name is escaped because the
    /// text is read as markup.
    /// </summary>
    public static Stack Make(PictureTable pictures, ShortHeroProfile hero, uint side, params Widget?[] buttons) => Row(10,
    [
        new Drawn(Skin.Portrait(pictures[$"heroes/{hero.HeroPortraitId}"], side, Face), Face, Face),
        Text(Markup.Escape(hero.Name), TextStyle.Label with { Size = 18 }, side == Tone.Own ? Tone.TextGold : null).FillWide(),
        .. buttons,
    ]).FillWide();

    /// <summary>Null without a listener.</summary>
    public static GameButton? Ask(string icon, string tip, Action<ShortHeroProfile>? listener, ShortHeroProfile hero) =>
        listener == null ? null : RoundButton(icon, ButtonSize, () => listener(hero), Say(tip)).Named($"{tip}.{hero.HeroId}");
}
