using Engine.Widgets;

namespace Chat;

/// <summary>A language that people chat in.</summary>
/// <param name="Id">As the server names its region.</param>
/// <param name="Name">In the language itself.</param>
public readonly record struct Locale(string Id, string Name);

/// <summary>Chooses the language of the common chat.</summary>
public sealed class LocaleSelector
{
    private static readonly Locale[] Locales = [new("en", "English"), new("ru", "Русский")];

    private readonly DropDown _dropDown;

    public LocaleSelector()
    {
        _dropDown = new DropDown([.. Locales.Select(locale => new Option(locale.Name))]).Named("chat.locale.choice");
        _dropDown.Changed += index => OnLocaleSelected?.Invoke(Locales[index].Id);
    }

    public event Action<string>? OnLocaleSelected;

    public Widget Widget => _dropDown;

    /// <returns>False, and nothing is chosen, for a language that is not on the list.</returns>
    public bool SelectLocale(string langId) =>
        (_dropDown.Selected = Array.FindIndex(Locales, locale => locale.Id.Contains(langId, StringComparison.Ordinal))) >= 0;
}
