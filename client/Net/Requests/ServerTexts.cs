using QMNet;
using Utils.WebRequest;

/// <summary>The texts that the server adds to those of the program.</summary>
public static class ServerTexts
{
    /// <summary>Fetches them unless they are there. A failure leaves the way open for another try.</summary>
    public static void Init(this I18N texts, Action? onSuccess, Action<string>? onFailure)
    {
        if (texts.IsInitialized)
        {
            onSuccess?.Invoke();
            return;
        }
        WebRequest.Get(ServerUrl.Http($"lang/{QmCultureInfo.CurrentLanguage}")).Run(lines =>
        {
            if (TextTable.IsTable(lines))
            {
                texts.SetServerStrings(lines);
                onSuccess?.Invoke();
            }
            else onFailure?.Invoke(texts.GetFatalError("2000", ""));
        }, error => onFailure?.Invoke(texts.GetFatalError("2000", error)));
    }
}
