using System.Globalization;
using Engine.Settings;

/// <summary>The language that the game speaks, after that of the system, and the one that the player chats in.</summary>
public static class QmCultureInfo
{
    private const string ChatLocaleKey = "chat.locale";

    public static string CurrentLanguage => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName is "be" or "ru" or "uk" ? "ru" : "en";
    public static CultureInfo CurrentCulture => CultureInfo.GetCultureInfo(CurrentLanguage);
    /// <summary>For <see cref="CurrentCulture"/>.</summary>
    public static string ChatTimeFormat => CurrentLanguage == "ru" ? "dd MMMM, HH:mm" : "dd MMMM, hh:mm tt";

    public static string PersistentLocaleId
    {
        get => Project.Get<StoredSettings>().GetString(ChatLocaleKey);
        set => Project.Get<StoredSettings>().Set(ChatLocaleKey, value);
    }

    public static string InitialChatLocale
    {
        get => PersistentLocaleId is { Length: > 0 } chosen ? chosen : CurrentLanguage;
        set => PersistentLocaleId = value;
    }
}
