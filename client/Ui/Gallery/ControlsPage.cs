/*
 * Shows a settings window whose controls start with made-up values. Most rows go through Line,
 * which puts a name beside its control, while the checks, the radio choice and the buttons have
 * rows of their own. No handler is attached to the controls, so a change here reaches nothing else
 * in the gallery.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>Settings with one control of each kind.</summary>
internal static class ControlsPage
{
    /// <summary>
    /// The bar's share and its text are set apart and must be changed together: .68 stands beside 6
    /// 800 / 10 000. The range slider starts with 8 and 22, both inside its limits of 1 and 30.
    /// </summary>
    public static Widget Make() => Window(Sample("Settings", "Настройки"), Column(6,
        Line(Sample("Music", "Музыка"), Switch(true)),
        Line(Sample("Battle tips", "Подсказки в бою"), Switch()),
        Line(Sample("Volume", "Громкость"), new Slider(0, 100) { Value = 64 }.Wide(190)),
        Line(Sample("Levels", "Уровни"), new Slider(1, 30, range: true) { Step = 1, Value = 22, Low = 8 }.Wide(190)),
        Line(Sample("Picture", "Картинка"), new DropDown(
            new(Sample("Fine", "Отличная")), new(Sample("Plain", "Обычная")), new(Sample("Sparing", "Скромная"))).Wide(190)),
        Line(Sample("Realm", "Королевство"), new DropDown(
            new(Sample("Highmoor", "Вересковье"), Skin.Icon("elven-castle", 22)),
            new(Sample("Millbrook", "Мельничий Ручей"), Skin.Icon("village", 22))).Wide(190)),
        Line(Sample("Name", "Имя"), new TextInput { Text = Sample("Aldric of Highmoor", "Олдрик из Вересковья"), MostLetters = 24 }.Wide(190)),
        Line(Sample("Password", "Пароль"), new TextInput { Text = "swordfish", IsPassword = true }.Wide(190)),
        Line(Sample("Search", "Поиск"), new TextInput { Hint = Sample("Say something", "Скажите что-нибудь") }.Wide(190)),
        Line(Sample("Experience", "Опыт"), new Bar(Tone.Experience, 20) { Share = .68f, Beyond = .8f, Text = "6 800 / 10 000" }.Wide(190)),
        Row(18, Check(Sample("Remember me", "Запомнить меня"), true), Check(Sample("Off", "Выключено")).Off()),
        Radio([Sample("All", "Все"), Sample("Friends", "Друзья"), Sample("Clan", "Клан")], out _, down: false),
        Row(7,
            Button(Sample("Rest", "Покой")),
            Button(Sample("Sell", "Продать"), style: ButtonStyle.Primary),
            Button(Sample("Put on", "Надеть"), style: ButtonStyle.Agree),
            Button(Sample("Off", "Нельзя")).Off())), () => { });

    /// <summary>
    /// The name takes the width left over, which pushes the controls to the right edge: beside a
    /// control of 190, with the gap of 16, 160 remain for it.
    /// </summary>
    private static Stack Line(string name, Widget control) => Row(16, Text(name).FillWide(), control).Sized(366, 34);
}
