/*
 * Checks how the table of heroes sorts places into ten fixed lines and a few additional ones, fed
 * directly without a window or a server.
 */
using System.Globalization;
using QMNet;
using UI.Ratings;

namespace Tests.Social;

/// <summary>Which lines the table of heroes makes of what the server tells.</summary>
public class RatingTests
{
    /// <summary>
    /// The places come as one text. With "12 40 41" none belongs to the first ten, so 12 and 40
    /// become additional lines and 41 finds no room.
    /// </summary>
    [Theory]
    [InlineData("1 2 3 4 5 6 7 8 9 10 57", "1 2 3 4 5 6 7 8 9 10", "57", true)]
    [InlineData("9 10 11", "9 10", "11", false)]
    [InlineData("3 0 -4", "3", "", false)]
    [InlineData("12 40 41", "", "12 40", true)] // there is no room for more
    [InlineData("40 11", "", "40 11", false)]
    [InlineData("", "", "", false)]
    public void Each_hero_has_its_line(string places, string first, string others, bool hasGap)
    {
        var table = new RatingTable();
        table.ShowRating([new() { position = 5 }, new() { position = 30 }]); // nothing of it stays
        table.ShowRating([.. places.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(place => new RatingPosition { position = int.Parse(place, CultureInfo.InvariantCulture) })]);
        Assert.Equal(first, string.Join(' ', table.TableLines.Index().Where(line => line.Item?.position == line.Index + 1).Select(line => line.Item?.position)));
        Assert.Equal(first.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, table.TableLines.Count(line => line != null));
        Assert.Equal((others, hasGap), (string.Join(' ', table.AdditionalLines.Select(line => line.position)), table.HasGap));
    }
}
