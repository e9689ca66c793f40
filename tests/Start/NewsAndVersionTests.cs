/*
 * Checks by tables of cases when a version lies below another and when a news revision counts as
 * new.
 */
using StartedScreen;
using UI.Login;

namespace Tests.Start;

public class NewsAndVersionTests
{
    /// <summary>
    /// 1.9 lies below 1.10 because 9 and 10 are compared as numbers; a missing trailing zero makes
    /// no difference.
    /// </summary>
    [Theory]
    [InlineData("1.9", "1.10", true)]
    [InlineData("1.10", "1.9", false)]
    [InlineData("1.0.0", "1.0", false)]
    [InlineData("1.0", "1.0.1", true)]
    [InlineData("2.0-alpha", "2.0-beta", true)]
    [InlineData("1.0", "", false)]
    [InlineData("1.10.0", "1.9b", false)]
    [InlineData("1.9", "1.9b", true)]
    public void Versions_are_compared_number_by_number(string version, string other, bool isBelow) =>
        Assert.Equal(isBelow, VersionOrder.IsBelow(version, other));

    /// <summary>
    /// 99999999999 exceeds a 32-bit integer, and 3 still counts as new against it.
    /// </summary>
    [Theory]
    [InlineData("12", "12", false)]
    [InlineData("12", "12a", true)]
    [InlineData("13", "12z", false)]
    [InlineData("9", "10", true)]
    [InlineData("spring", "summer", true)]
    [InlineData("spring", "spring", false)]
    [InlineData("99999999999", "3", true)]
    public void News_are_new_by_their_revision(string old, string revision, bool isNew) => Assert.Equal(isNew, NewsController.IsNewVersion(old, revision));
}
