/*
 * Follows clan events from raw JSON to the lines a player reads. The first test parses single
 * events with ClanLogData under two cultures. The second ties ClanLogData to ClanLogView through
 * OnUpdate and checks order, stripes and filter. The third runs ClanLogController against a
 * scripted server, where the number of lines shows which past was loaded and what the role may
 * see. There, each wait must end before the next push, since the steps share one hero and one log.
 */
using System.Text.Json.Nodes;
using Engine.Widgets;
using Tests.Net;
using Tests.State;
using UI.Clans;

namespace Tests.Clan;

public class ClanLogTests
{
    /// <summary>
    /// The first string of each row is the tail of a JSON object: it begins inside the value of
    /// $type and leaves off the last brace, which the test adds. Some rows end in a space, because
    /// a raw string cannot end in a quote directly before its closing quotes.
    /// </summary>
    [Theory]
    [InlineData("""ResourcesUpdatedEx","heroName":"<b>Al","storageType":"storage","resources":[{"id":"gold","count":-5000},{"id":"wood","count":21}]""",
        "<b>Al has taken from the common storage: 5,000 gold, 21 wood", "<b>Al берёт с общего склада: 5\u00A0000 золота, 21 древесины")]
    [InlineData("""ResourcesUpdated.v1","storageType":"eliteStorage","resources":[{"id":"crystal","count":22}]""",
        "New in the leaders' storage: 22 crystals", "Поступило на склад старших: 22 кристалла")]
    [InlineData("""ResourcesUpdatedEx","heroName":"Al","storageType":"storage","resources":[{"id":"gold","count":0}]""",
        "Al has taken from the common storage: 0 gold", "Al берёт с общего склада: 0 золота")]
    [InlineData("""ThingsAddedEx","heroName":"Al","things":[]""", "Looks like no things were added.", "Похоже, вещей не прибавилось.")]
    [InlineData("""ResourcesUpdatedEx","heroName":"Al" """, "Looks like no resources were updated.", "Похоже, ресурсы не изменились.")]
    [InlineData("""ThingRemovedEx","heroName":"Al","thingTemplateId":"unheard-of" """,
        "Al has taken from the common storage: unknown goods", "Al берёт с общего склада: неизвестный товар")]
    [InlineData("""RequestAcceptedEx","heroName":"Al","userId":"1" """, "Al has joined the clan", "Новый герой в клане: Al")]
    [InlineData("""RequestAcceptedEx","heroName":"Al","userId":"1","actorUserId":"1","actorHeroName":"Al" """, "Al has taken Al into the clan", "Al принимает в клан: Al")]
    [InlineData("""MemberRemovedEx","heroName":"Al","userId":"1","actorUserId":"1","actorHeroName":"Al" """, "Al has left the clan", "Al покидает клан")]
    [InlineData("""MemberRemovedEx","heroName":"Al","userId":"1","actorUserId":"2","actorHeroName":"Bo" """, "Bo has sent Al away", "Bo выгоняет из клана: Al")]
    public void Each_happening_is_one_line_in_both_languages(string happening, string english, string russian)
    {
        foreach (var (culture, expected) in new[] { ("en-US", english), ("ru-RU", russian) })
        {
            // Made before the log, which is never handed a culture and can only meet the one set
            // up around it. Disposed at the end of each round, so the second language starts
            // afresh.
            using var hero = new PlayedHero(culture: culture);
            var log = new ClanLogData();
            // One row tells of eliteStorage, and a role without this right does not get such
            // lines.
            log.SetClanPrivileges(ClanPrivileges.GetEmpty() with { EliteStorage = true });
            log.ParseEntry(JsonNode.Parse($$"""{"$type":"ClanEvents.{{happening}}}"""));
            // Single fails on no line as well as on two. The name "<b>Al" has to survive Plain, so
            // the log must treat it as letters and not as a tag.
            Assert.Equal(expected, Markup.Plain(Assert.Single(log.GetLog()).log));
        }
    }

    [Fact]
    public void The_newest_line_stands_on_top_whatever_the_clock_says()
    {
        using var hero = new PlayedHero();
        var (log, view) = (new ClanLogData(), new ClanLogView());
        log.OnUpdate += () => view.Render(log);
        // All at one moment, and later than the player's clock.
        log.ParseLog(JsonNode.Parse("""
            {"log":[{"tm":9999999999999,"event":{"$type":"ClanEvents.RequestAddedLog","heroName":"A"}},
            {"tm":9999999999999,"event":{"$type":"ClanEvents.ThingAddedEnriched","storageType":"eliteStorage"}},
            {"tm":9999999999999,"event":{"$type":"ClanEvents.Unheard"}},
            {"tm":9999999999999,"event":{"$type":"ClanEvents.IsAutoAcceptUpdated","heroName":"B"}}]}
            """));
        // Carries no tm and still lands above entries stamped far in the future, so the order of
        // arrival decides. Of the four entries loaded before, two give no line: the unknown type,
        // and the one for the leaders' storage, as no privileges were set here.
        Push("""{"$type":"ClanEvents.RequestAddedLog","heroName":"C"}""");
        Assert.Equal(["C asks to join", "B wants every request to be looked at again", "A asks to join"], view.Shown.Select(line => line.Entry.log));
        Assert.Equal([false, true, false], view.Shown.Select(line => line.IsDark));

        view.Filter(LogType.Heroes);
        Push("""{"$type":"ClanEvents.ResourcesUpdatedEx","heroName":"D","resources":[{"id":"gold","count":1}]}""");
        Push("""{"$type":"ClanEvents.RequestAddedLog","heroName":"E"}""");
        Assert.Equal(["E asks to join", "C asks to join", "A asks to join"], view.Shown.Select(line => line.Entry.log));
        // The top line was light before and is dark now: only the alternation is fixed, not the
        // colour of a place. D, hidden by the filter, uses up no stripe, or E and C would look
        // alike.
        Assert.Equal([true, false, true], view.Shown.Select(line => line.IsDark));
        view.Leave();
        // Leaving lifts the filter, so B and D count again: A, B, C, D and E.
        Assert.Equal(5, view.Shown.Count);

        void Push(string message) => log.ParseEntry(JsonNode.Parse(message));
    }

    [Fact]
    public async Task Each_clan_and_role_reads_its_own_past()
    {
        await using var server = await Peer.Start();
        // The arms are tried from the top, so the catch-all must stay last. Clan a has two
        // entries, one of them about eliteStorage, which gives 1 line to a regular and 2 to a
        // vice. Clan z fails.
        server.Otherwise = request => request switch
        {
            _ when request.StartsWith("GET /clans/roles") => (200, """{"roles":[{"roleId":"vice","privileges":["eliteStorage"]}]}"""),
            _ when request.StartsWith("GET /clans/a/log") => (200, """
                {"log":[{"tm":1,"event":{"$type":"ClanEvents.RequestAddedLog","heroName":"A"}},{"tm":2,"event":
                {"$type":"ClanEvents.ResourcesUpdatedEx","heroName":"B","storageType":"eliteStorage","resources":[{"id":"gold","count":1}]}}]}
                """),
            _ when request.StartsWith("GET /clans/z/log") => (500, ""),
            _ when request.StartsWith("GET /lang") => (200, "races.elf=Elf"),
            _ => (200, "{}"),
        };
        using var hero = new PlayedHero("""{"heroId":"h1","raceId":"elf","clan":{"clanId":"a","roleId":"regular"}}""", server: server.Host, withContent: true);
        var (log, before) = (hero.Get<ClanLogController>(), 0);
        Expect(1, "a member does not know of the leaders' storage");
        Join("a", "vice");
        Expect(2, "a deputy does");
        Join("a", "regular");
        Expect(1, "and no longer");
        // Taken just before the change of clan, so that a notice from earlier steps is not
        // mistaken for the one about the failed request.
        before = hero.Notices.Count;
        Join("z", "regular");
        // Checked without waiting: the lines of the clan left behind go with the change itself,
        // not with the next answer.
        Assert.Empty(log.View.Shown);
        hero.Until(() => hero.Notices.Count > before, "the other clan's past cannot be had");
        Ask();
        Expect(1, "what happens from now on is told all the same");
        Join("", "");
        Ask();
        // The same push that gave a line a moment ago gives none to a hero without a clan.
        Assert.Empty(log.View.Shown);

        void Join(string clan, string role) => hero.Push("HeroEvents.ClanUpdated", $$"""{"clan":{"clanId":"{{clan}}","roleId":"{{role}}"} }""");
        void Ask() => hero.Push("ClanEvents.RequestAddedLog", """{"heroName":"C"}""");
        // Passes as soon as the count fits once; it does not prove that the count stays.
        void Expect(int lines, string what) => hero.Until(() => log.View.Shown.Count == lines, what);
    }
}
