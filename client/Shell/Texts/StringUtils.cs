public static class StringUtils
{
    private static readonly char[] Blanks = ['\t', '\n', '\r', ' '];

    /// <summary>Without the blanks around it; other characters that count as space stay.</summary>
    public static string TrimExt(this string? text) => text?.Trim(Blanks) ?? "";

    public static bool IsWhiteSpace(char character) => Blanks.Contains(character);
}

public static class Extentions
{
    public static string safe(this string? text) => text ?? "";
}
