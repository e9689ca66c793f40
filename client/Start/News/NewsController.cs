using System.Globalization;
using Engine.Scenes;
using Engine.Settings;

namespace StartedScreen;

/// <summary>Shows each piece of news once on a device.</summary>
public sealed class NewsController(NewsDialog dialog) : Component
{
    private const string UpdateNewsVersion = "updateNewsVersion";
    private StoredSettings _stored = null!;

    private void Initialize(StoredSettings stored) => _stored = stored;

    /// <summary>Without news there is nothing to tell, also when they could not be fetched.</summary>
    protected override void OnCreate() => NewsAPI.RequestNews(QmCultureInfo.CurrentLanguage, message => { if (IsAlive) MessageHandler(message); }, null);

    private void MessageHandler(Message message)
    {
        if (message.Text == "" || _stored.Has(UpdateNewsVersion) && !IsNewVersion(_stored.GetString(UpdateNewsVersion), message.Version)) return;
        // First, so that news that cannot be shown do not come again at every start.
        _stored.Set(UpdateNewsVersion, message.Version);
        dialog.Show(message);
    }

    /// <summary>By the number that a revision begins with, then by what follows it: 9, 10, 10a.</summary>
    public static bool IsNewVersion(string oldVersion, string version)
    {
        if (ParseVersion(oldVersion, out var oldPostfix) is not { } oldNumber || ParseVersion(version, out var postfix) is not { } number)
            return oldVersion != version;
        return oldNumber != number ? oldNumber < number : string.Compare(oldPostfix, postfix, StringComparison.CurrentCulture) < 0;
    }

    /// <summary>Null when there is no number, or none that anybody would write.</summary>
    internal static int? ParseVersion(string version, out string postfix)
    {
        var digits = version.TakeWhile(char.IsAsciiDigit).Count();
        postfix = version[digits..];
        return int.TryParse(version.AsSpan(0, digits), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
