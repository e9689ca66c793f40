namespace StartedScreen;

/// <summary>What is said about heroes that cost crystals.</summary>
internal static class HeroPrice
{
    /// <summary>The player has fewer than it takes.</summary>
    public static string Lacking => Say("warning.notenoughresources.name").Fill(Crystals(Many));

    public static string Question(int price) => Say("start.screen.buy.hero").Fill(price, Crystals(price));

    /// <summary>Stands for any number that takes the plural.</summary>
    private const int Many = 12;

    private static string Crystals(int count) => $"<nobr><sprite name=crystal> {I18N.Instance.GetCase(count, "value.crystal")}</nobr>";
}
