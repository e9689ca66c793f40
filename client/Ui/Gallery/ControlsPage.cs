using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>Settings with one control of each kind.</summary>
internal static class ControlsPage
{
    public static Widget Make() => Window(Say("Settings", "Настройки"), Column(6,
        Line(Say("Music", "Музыка"), Switch(true)),
        Line(Say("Battle tips", "Подсказки в бою"), Switch()),
        Line(Say("Volume", "Громкость"), new Slider(0, 100) { Value = 64 }.Wide(190)),
        Line(Say("Levels", "Уровни"), new Slider(1, 30, range: true) { Step = 1, Value = 22, Low = 8 }.Wide(190)),
        Line(Say("Picture", "Картинка"), new DropDown(new(Say("Fine", "Отличная")), new(Say("Plain", "Обычная")), new(Say("Sparing", "Скромная"))).Wide(190)),
        Line(Say("Realm", "Королевство"), new DropDown(
            new(Say("Highmoor", "Вересковье"), Skin.Icon("elven-castle", 22)), new(Say("Millbrook", "Мельничий Ручей"), Skin.Icon("village", 22))).Wide(190)),
        Line(Say("Name", "Имя"), new TextInput { Text = Say("Aldric of Highmoor", "Олдрик из Вересковья"), MostLetters = 24 }.Wide(190)),
        Line(Say("Password", "Пароль"), new TextInput { Text = "swordfish", IsPassword = true }.Wide(190)),
        Line(Say("Search", "Поиск"), new TextInput { Hint = Say("Say something", "Скажите что-нибудь") }.Wide(190)),
        Line(Say("Experience", "Опыт"), new Bar(Tone.Experience, 20) { Share = .68f, Beyond = .8f, Text = "6 800 / 10 000" }.Wide(190)),
        Row(18, Check(Say("Remember me", "Запомнить меня"), true), Check(Say("Off", "Выключено")).Off()),
        Radio([Say("All", "Все"), Say("Friends", "Друзья"), Say("Clan", "Клан")], out _, down: false),
        Row(7, Button(Say("Rest", "Покой")), Button(Say("Sell", "Продать"), style: ButtonStyle.Primary), Button(Say("Put on", "Надеть"), style: ButtonStyle.Agree),
            Button(Say("Off", "Нельзя")).Off())), () => { });

    private static Stack Line(string name, Widget control) => Row(16, Text(name).FillWide(), control).Sized(366, 34);
}
