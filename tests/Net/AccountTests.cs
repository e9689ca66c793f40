/*
 * Tests accounts and heroes as the client keeps them: the state of the user, servers and token,
 * the life of a hero, stars and clan. Most tests start a Peer as server, sign in through SignedIn
 * and lay out answers under method and path. Project.Ask runs a call to its end and gives "done"
 * or the error text. The results stand in the static UserAPI, HeroAPI and LoginAPI, so tests read
 * them there after the call.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Settings;
using QMNet;
using QMNet.Authorization;
using Quillmere.Shell;

namespace Tests.Net;

public class AccountTests
{
    [Fact]
    public async Task During_the_tutorial_its_hero_is_the_only_one()
    {
        await using var server = await Peer.Start();
        using var project = SignedIn(server);
        server.Answers["GET /users/user-1/state"] = (200, """
            {
                "heroes": [{"heroId":"a","name":"Ivo","level":"7"}, {"heroId":"b"}], "maxHeroes": 3, "superHeroId": "",
                "crystals": 5, "quillcoins": 1.5, "starsList": {"android":4,"windowsEditor":2}, "gachas": [{"id":"g"}]
            }
            """);
        Assert.Equal("done", project.Ask(UserAPI.GetUserState));
        // The level arrives as text and is read as a number; fields that are missing become empty
        // or 0.
        Assert.Equal((2, new HeroInfo("a", "Ivo", "", "", 7, 0), 3), (UserAPI.heroes.Count, UserAPI.heroes[0], UserAPI.maxHeroes));
        // Without a premium field the value is "none". Of the stars, the count listed for the
        // platform in use is taken, here 2.
        Assert.Equal((5, 1.5, "none", 2), (UserAPI.crystals, UserAPI.quillcoins, UserAPI.premium, UserAPI.starCount));
        Assert.True(UserAPI.IsTutorEnded());

        server.Answers["GET /users/user-1/state"] = (200, """{"heroes":[{"heroId":"s"},{"heroId":"a"}],"superHeroId":"s","premium":"gold"}""");
        Assert.Equal("done", project.Ask(UserAPI.GetUserState));
        // While superHeroId is set, the tutorial is not over and the other heroes are left out of
        // the list.
        Assert.Equal(("s", "gold", false), (Assert.Single(UserAPI.heroes).heroId, UserAPI.premium, UserAPI.IsTutorEnded()));
        // The second answer has no gachas, and those of the first one stay.
        Assert.Single(UserAPI.gachas!);

        // A tutorial hero that is missing from the list gives an empty list and no error.
        server.Answers["GET /users/user-1/state"] = (200, """{"superHeroId":"s","heroes":[]}""");
        Assert.Equal("done", project.Ask(UserAPI.GetUserState));
        Assert.Empty(UserAPI.heroes);
    }

    [Fact]
    public async Task What_comes_late_of_a_former_account_is_not_taken_for_the_new_one_s()
    {
        await using var server = await Peer.Start();
        using var project = SignedIn(server);
        server.Answers["GET /users/user-1/state"] = (200, """{"heroes":[{"heroId":"a"}]}""");
        server.Answers["GET /users/user-2/state"] = (200, """{"heroes":[{"heroId":"b"}]}""");
        // This request is still under way when the account changes below. Either callback would
        // fail the test, so neither success nor error may be reported for it.
        UserAPI.GetUserState(() => Assert.Fail("nobody asks any more"), Assert.Fail);
        LoginAPI.AuthConfig.TrySetAccount("user-2", "t2", LoginType.Anonymous);
        Assert.Equal("done", project.Ask(UserAPI.GetUserState));
        project.Until(() => server.Requests.Count == 2, "both were asked for");
        // Both requests have reached the server by now, but the late answer needs some more time
        // to do harm if it could.
        project.Linger();
        Assert.Equal("b", Assert.Single(UserAPI.heroes).heroId);
    }

    [Theory]
    [InlineData(false, "venus", "https", "venus.game.example", "files.example/client/", "Token")]
    [InlineData(true, "iran", "https", "iran.game.example", "files.example/client/iran/", "Token")]
    public void Each_build_finds_its_servers(bool regional, string branch, string scheme, string primary, string assets, string key)
    {
        var servers = new BuildServers("game.example", "files.example");
        using var project = new TestProject(install: b =>
            b.RegisterModule(regional ? new IranConfigInstaller(servers) : new EnvironmentConfigInstaller(servers, Environments.venus)));
        // Safe is what follows "http" in an address, so joined to it the whole scheme can be
        // compared.
        Assert.Equal((branch, scheme, primary, assets), (LoginAPI.Branch, "http" + LoginAPI.Safe, LoginAPI.PrimaryUrl, LoginAPI.AssetsUrl));
        LoginAPI.Token = "t";
        Assert.Equal("t", Project.Get<Credentials>().GetString(key));
    }

    [Fact]
    public async Task A_hero_is_created_played_and_deleted()
    {
        await using var server = await Peer.Start();
        using var project = SignedIn(server);
        const string Create = "POST /users/user-1/add-hero";
        // An answer without a heroId counts as a failure even with status 200, and no hero is
        // chosen.
        server.Answers[Create] = (200, "{}");
        Assert.StartsWith("(2009) ", project.Ask((ok, bad) => UserAPI.AddHero("007", "elf", "mage", ok, bad)));
        Assert.Equal("", HeroAPI.HeroId);

        server.Answers[Create] = (200, """{"heroId":"h-1/x"}""");
        Assert.Equal("done", project.Ask((ok, bad) => UserAPI.AddHero("007", "elf", "mage", ok, bad)));
        Assert.Equal(("h-1/x", "h1/x"), (HeroAPI.HeroId, HeroAPI.HeroIdWithoutDash));

        // The slash in the id is sent as %2F, for otherwise it would split the path in two.
        server.Answers["GET /users/user-1/heroes/h-1%2Fx/state"] = (200, """{"name":"007"}""");
        Assert.Equal("done", project.Ask(HeroAPI.RequestProfile));
        server.Answers["GET /users/user-1/heroes/h-1%2Fx/state"] = (403, """{"code":"x","message":"Not yours"}""");
        Assert.Equal("(2006) Your hero could not be loaded:\nNot yours", project.Ask(HeroAPI.RequestProfile));
        // The refused request leaves the profile loaded before it in place.
        Assert.Equal("007", HeroAPI.PlayerJSON.Text("name"));

        server.Answers["POST /users/user-1/heroes/h-1%2Fx/things/t%201/upgrade/finish?isForced=1"] = (200, "later");
        // The path is sent as given, with its %20 and its query, and the answer need not be JSON.
        // The body of one blank shows up behind the "|" at the end of the recorded request.
        Assert.Equal("done", project.Ask((ok, bad) => HeroAPI.SendHeroData(" ", "things/t%201/upgrade/finish?isForced=1", _ => ok(), bad)));
        server.Answers["POST /users/user-1/delete-hero"] = (200, "");
        Assert.Equal("done", project.Ask((ok, bad) => UserAPI.DeleteHero("never-listed", ok, bad)));
        Assert.Equal("", HeroAPI.HeroId);
        Assert.All(server.Headers, headers => Assert.Equal("t1", headers["Token"]));
        Assert.EndsWith("| ", Assert.Single(server.Requests, request => request.Contains("/upgrade/finish")));
    }

    [Fact]
    public async Task The_stars_given_last_are_the_ones_that_stay()
    {
        await using var server = await Peer.Start();
        using var project = SignedIn(server);
        string Path(int count) => $"PUT /users/user-1/stars/{UserAPI.ParserPlatform}/{count}";
        // Only 5 and 0 have an answer laid out, so any other count is refused.
        foreach (var count in new[] { 5, 0 }) server.Answers[Path(count)] = (200, "");
        UserAPI.SetStars(5);
        UserAPI.SetStars(3);
        // While the 5 is under way just the newest count is kept waiting: 0 takes the place of 3,
        // which is never sent.
        UserAPI.SetStars(0);
        project.Until(() => server.Requests.Count == 2, "the last count is sent when the first has arrived");
        project.Linger();
        Assert.Equal([Path(5) + "|", Path(0) + "|"], server.Requests);
        UserAPI.SetStars(5);
        project.Until(() => UserAPI.starCount == 5, "they are given");
        UserAPI.SetStars(1); // refused
        // The fourth request, after 5, 0 and 5, is the refused 1; the count must still be the 5
        // that the server accepted last.
        project.Until(() => server.Requests.Count == 4, "the server is asked");
        project.Linger();
        Assert.Equal(5, UserAPI.starCount);
    }

    /// <summary>
    /// A clan id without a role does not make a member: both values are then empty, as they are
    /// when the clan is null.
    /// </summary>
    [Theory]
    [InlineData("""{"clanId":"c","roleId":"captain"}""", "c", "captain")]
    [InlineData("""{"clanId":"c","roleId":""}""", "", "")]
    [InlineData("null", "", "")]
    public void Only_members_belong_to_a_clan(string clan, string clanId, string roleId)
    {
        // The function given here throws, so the test also shows that it is not called for a
        // profile without equipment.
        var profile = new HeroProfile(JsonNode.Parse($$"""{"skills":{"strength":12},"clan":{{clan}} }"""), _ => throw new InvalidOperationException());
        Assert.Equal((clanId, roleId, 12, 0), (profile.clanId, profile.clanRoleId, profile.skills["strength"], profile.equipment.Length));
    }

    /// <summary>
    /// The caller has to dispose the project. The paths with user-1 and the check for token t1 in
    /// the tests above rely on the account set here.
    /// </summary>
    private static TestProject SignedIn(Peer server)
    {
        var project = new TestProject(server: server.Host);
        LoginAPI.AuthConfig.TrySetAccount("user-1", "t1", LoginType.Anonymous);
        return project;
    }
}
