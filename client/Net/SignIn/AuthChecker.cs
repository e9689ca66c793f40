namespace QMNet;

public static class AuthChecker
{
    /// <summary>False for a banned account, which the error screen then tells.</summary>
    public static bool IsAuthResultCorrect(IErrorHandler errorHandler)
    {
        if (!UserAPI.isBanned) return true;
        errorHandler.HandleError(I18N.Instance.GetFatalError("2015"));
        return false;
    }
}
