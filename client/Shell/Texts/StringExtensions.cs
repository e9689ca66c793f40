public static class StringExtensions
{
    public static bool TryFormat(this string format, out string result, params object?[] args)
    {
        try
        {
            result = string.Format(format, args);
            return true;
        }
        catch (FormatException)
        {
            result = "";
            return false;
        }
    }

    /// <summary>
    /// For every format that comes from a text table or the server: with a placeholder that does not fit it is shown as it
    /// stands, since a clumsy text is better than none.
    /// </summary>
    public static string Fill(this string format, params object?[] args) => format.TryFormat(out var result, args) ? result : format;
}
