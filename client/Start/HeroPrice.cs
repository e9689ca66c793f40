namespace StartedScreen;

/// <summary>What is said about heroes that cost crystals.</summary>
internal static class HeroPrice
{
    /// <summary>The player has fewer than it takes.</summary>
    public static string Lacking => ResourceHolder.Lacking("crystal");

    public static string Question(int price) => Say("start.screen.buy.hero").Fill(price, ResourceHolder.Counted("crystal", price));
}
