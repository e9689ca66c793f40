namespace UI.HeroCreator;

internal static class Tale
{
    /// <summary>What a people or a calling is like, under its name.</summary>
    public static string Of(string nameKey, string descriptionKey) => "<#ff9800>{0}</color>\n{1}".Fill(
        $"<size=23>{I18N.Instance.GetServerOrClientString(nameKey)}</size>", I18N.Instance.GetServerOrClientString(descriptionKey));
}
