/*
 * Checks the game's texts: how a table is read, which language and noun form are chosen, and how
 * server errors and large numbers are put into words. Most tests open a project for one culture
 * and then use the shared I18N instance, so the project has to exist before the texts are asked
 * for. The loading test runs against a peer whose answers it swaps between two attempts.
 */
using Tests.Net;

namespace Tests.Shell;

public class I18NTests
{
    [Fact]
    public void A_table_is_read_line_by_line()
    {
        // A line splits at its first sign, so "a" keeps "b=c". Dropped are a line without a sign,
        // one without a key, and "none=", which ends at the sign; "empty=" stays because a
        // carriage return follows. The later "twice" wins.
        var table = new TextTable("a=b=c\n  spaced \t=  two words \r\n=none\nnone=\nempty=\r\n# no comment=x\nlines=one\\ntwo\ntwice=1\ntwice=2\nno sign");
        Assert.Equal("b=c", table.Find("a"));
        Assert.Equal("two words", table.Find("spaced"));
        Assert.Equal("", table.Find("empty"));
        Assert.Equal($"one{Environment.NewLine}two", table.Find("lines"));
        Assert.Equal("2", table.Find("twice"));
        Assert.Equal(["# no comment", "a", "empty", "lines", "spaced", "twice"], table.Keys.Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Russian has three forms: 1, 21 and 101 take the first, 2 and 24 the second, the others the
    /// third, among them 11, 14, 111, 0 and -1.
    /// </summary>
    [Theory]
    [InlineData("ru-RU", "1 час, 2 часа, 5 часов, 11 часов, 14 часов, 20 часов, 21 час, 24 часа, 101 час, 111 часов, 0 часов, -1 часов")]
    [InlineData("en-GB", "1 hour, 2 hours, 5 hours, 11 hour, 14 hours, 20 hours, 21 hour, 24 hours, 101 hour, 111 hour, 0 hours, -1 hours")]
    public void Nouns_follow_their_number(string culture, string expected)
    {
        using var project = new TestProject(culture);
        int[] counts = [1, 2, 5, 11, 14, 20, 21, 24, 101, 111, 0, -1];
        Assert.Equal(expected, string.Join(", ", counts.Select(n => $"{n} {I18N.Instance.GetCase(n, "value.hours")}")));
    }

    [Theory]
    [InlineData("be-BY", "ru")]
    [InlineData("uk-UA", "ru")]
    [InlineData("ru", "ru")]
    [InlineData("de-DE", "en")]
    [InlineData("", "en")]
    public void The_game_speaks_the_nearest_language_it_knows(string culture, string language)
    {
        using var project = new TestProject(culture);
        Assert.Equal(language, QmCultureInfo.CurrentLanguage);
        // Follows the game's language until a player's choice is set.
        Assert.Equal(language, QmCultureInfo.InitialChatLocale);
        QmCultureInfo.InitialChatLocale = "en";
        Assert.Equal("en", QmCultureInfo.InitialChatLocale);
    }

    [Fact]
    public async Task A_page_in_place_of_the_servers_texts_is_a_failure_and_they_are_asked_for_again()
    {
        await using var server = await Peer.Start();
        using var project = new TestProject(server: server.Host);
        // The page contains a "=" and comes with status 200, so neither the status nor a plain
        // reading as a table would give it away.
        server.Answers["GET /lang/en"] = (200, """<html lang="en">Please accept our terms</html>""");
        Assert.StartsWith("(2000) ", project.Ask(I18N.Instance.Init));
        server.Answers["GET /lang/en"] = (200, "location.vale=The Vale");
        Assert.Equal("done", project.Ask(I18N.Instance.Init));
        Assert.Equal("The Vale", I18N.Instance.GetServerString("location.vale"));
    }

    [Fact]
    public void An_error_answer_becomes_a_sentence()
    {
        using var project = new TestProject("ru-RU");
        var texts = I18N.Instance;
        texts.SetServerStrings("ex.few=Не хватает: {0}, {1}\nex.odd=100 {% {0}\nex.more={0} и {5}");
        string Error(string json) => texts.GetError(json);

        Assert.Equal("plain", Error("plain"));
        Assert.Equal("{not json", Error("{not json"));
        Assert.Equal("said", Error("""{"code":"unknown","message":"said"}"""));
        Assert.Equal("", Error("""{"code":"unknown"}"""));
        // With this type the arguments are names to look up: "hours" becomes its Russian word, and
        // "other", which has none, stays. Without the type, below, they go in unchanged.
        Assert.Equal("Не хватает: часов, other", Error("""{"code":"few","args":["hours","other"],"$type":"Exception.Resource"}"""));
        Assert.Equal("Не хватает: hours, 5", Error("""{"code":"few","args":["hours",5]}"""));
        // A text that cannot be filled is shown as it stands.
        Assert.Equal("100 {% {0}", Error("""{"code":"odd","args":["x"]}"""));
        // The text asks for argument 5 but only one came.
        Assert.Equal("{0} и {5}", Error("""{"code":"more","args":["x"]}"""));
        Assert.Equal("(9999) ", texts.GetFatalError("9999"));
        // A known code brings its own sentence, with the server's message on the next line. An
        // unknown one leaves only the number.
        Assert.Equal("(2008) Не удалось загрузить вашу учётную запись:\nsaid", texts.GetFatalError("2008", """{"message":"said"}"""));
    }

    /// <summary>
    /// With exponent 3 the rows fit dividing by 1000 while more than 1000 is left, and cutting off
    /// the rest: 1,500,000 becomes 1500k, then 1kk, but 1,000,999 stops at 1000k. Negative numbers
    /// stay whole.
    /// </summary>
    [Theory]
    [InlineData(1000, 3, "1000")]
    [InlineData(1500, 3, "1k")]
    [InlineData(999_999, 3, "999k")]
    [InlineData(1_000_999, 3, "1000k")]
    [InlineData(1_500_000, 3, "1kk")]
    [InlineData(1000, 2, "1000")]
    [InlineData(-5_000, 3, "-5000")]
    public void Large_numbers_are_shortened(long value, uint exponent, string expected) => Assert.Equal(expected, I18N.StringifyWithExponent(value, exponent));
}
