/*
 * Signs players up, in and out against a PracticeServer to check which account an e-mail address
 * or a VK profile leads to, above all when an answer is lost, empty or slow. Each test starts its
 * own server, points a TestProject at its authority and turns the callbacks of the auth service
 * into one string through project.Ask. server.Command arranges a fault for a coming request, so it
 * has to stand before the call that is to meet it. LoginAPI is static and holds the latest login,
 * so a test copies UserId or Token before the next login replaces it.
 */
using Autofac;
using Engine.Settings;
using Practice;
using QMNet;
using Quillmere.Shell;
using static Words;

namespace Tests.Net;

public class ProviderTests
{
    [Fact]
    public async Task A_guest_who_gives_an_address_finds_the_same_account_elsewhere()
    {
        await using var server = await PracticeServer.Start(new());
        string guest;
        using (var here = new TestProject(server: new Uri(server.Address).Authority))
        {
            Assert.Equal("done", here.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
            // Declared outside the block and filled here, because the second project at the end
            // must be led to this same id.
            guest = LoginAPI.UserId;
            server.Command("empty providers/firebase 1"); // the address exists now, but leads nowhere
            // The fault covers one request, so this call ends with code 0 and the same call
            // repeated gives "created". The password holds a space, a quote, & and #, which must
            // arrive unchanged or the later sign-in from the other project would be refused.
            Assert.Equal("0", SignUp(here, "Ivo+1@q.example", "a \"&#7"));
            Assert.Equal("created", SignUp(here, "Ivo+1@q.example", "a \"&#7"));
            // The id is still that of the guest: registering ties the address to the present
            // account instead of opening another, and the name keeps the capital letter as typed.
            Assert.Equal((guest, "Ivo+1@q.example", false), (LoginAPI.UserId, LoginAPI.UserName, LoginAPI.IsAnonymous));
            // Only the case of the first letter differs, so this must count as the same address.
            // With the right password it is "known", with another one the refusal is 8.
            Assert.Equal("known", SignUp(here, "ivo+1@q.example", "a \"&#7"));
            Assert.Equal("8", SignUp(here, "ivo+1@q.example", "another"));
            Assert.Equal("done", here.Ask(UserAPI.GetUserState));
        }

        using var there = new TestProject(server: new Uri(server.Address).Authority);
        // A wrong password for a registered address gives 12 and an address nobody registered
        // gives 14. Neither may leave a user behind, which the next assertion checks.
        Assert.Equal("12", SignIn(there, "ivo+1@q.example", "wrong!"));
        Assert.Equal("14", SignIn(there, "ada@q.example", "wrong!"));
        Assert.False(LoginAPI.HasUser);
        Assert.Equal("done", SignIn(there, "ivo+1@q.example", "a \"&#7"));
        Assert.Equal(guest, LoginAPI.UserId);
        Assert.Equal("done", there.Ask(UserAPI.GetUserState));
    }

    /// <summary>Else the player would sign in to an empty account, or take the address from the one that has his heroes.</summary>
    [Fact]
    public async Task An_address_whose_answers_were_lost_still_belongs_to_the_account_it_was_made_for()
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(server: new Uri(server.Address).Authority);
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        server.Command("lose firebase/sign-up 1");
        // The server has made the address although the client hears only 666. The second attempt
        // therefore has to get past an address that exists already and on to the tie, whose answer
        // is lost in turn.
        Assert.Equal("666", SignUp(project, "ivo@q.example", "secret"));
        server.Command("lose providers/firebase 1");
        Assert.Equal("0", SignUp(project, "ivo@q.example", "secret"));

        Auth.Logout();
        // A new guest takes over the login. The address must be "known" to him and not become his,
        // since the tie was made on the server even though its answer never arrived.
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        Assert.Equal("known", SignUp(project, "ivo@q.example", "secret"));
        Assert.Equal("done", SignIn(project, "ivo@q.example", "secret"));
        Assert.Equal(guest, LoginAPI.UserId);
    }

    /// <summary>The heroes of the guest would be lost for an empty account.</summary>
    [Fact]
    public async Task Signing_in_after_the_game_ended_before_the_address_was_tied_keeps_the_account()
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(server: new Uri(server.Address).Authority);
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        server.Command("empty providers/firebase 1");
        // The address exists now but is tied to no account, and the game ends in this state.
        Assert.Equal("0", SignUp(project, "ivo@q.example", "secret"));

        using var next = new TestProject(server: new Uri(server.Address).Authority);
        // Copying the saved files into a second project stands for starting the game again on the
        // same computer. The new project has been built already, so the files it made itself are
        // overwritten, and the test counts on the saved state being read after that.
        foreach (var file in Directory.GetFiles(project.Folder)) File.Copy(file, Path.Combine(next.Folder, Path.GetFileName(file)), overwrite: true);
        Assert.Equal("done", SignIn(next, "Ivo@q.example", "secret"));
        // Signing in has finished the tie that was left open: the guest keeps his id and is
        // anonymous no longer.
        Assert.Equal((guest, false), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        Auth.Logout();
        // After a logout only the server can lead back to the guest, so this shows that the tie
        // was stored there and not just in the files.
        Assert.Equal("done", SignIn(next, "ivo@q.example", "secret"));
        Assert.Equal(guest, LoginAPI.UserId);
    }

    [Fact]
    public async Task The_social_network_leads_back_to_the_account_it_was_tied_to()
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(server: new Uri(server.Address).Authority);
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        Assert.Equal("done", project.Ask((ok, bad) => Auth.SignUpVk(ok, () => bad("cancelled"), bad)));
        // The expected name is built from the name of the computer, so the test holds on whichever
        // machine it runs.
        Assert.Equal(($"{Environment.MachineName} Quill", true), (LoginAPI.UserName, LoginAPI.IsVk));

        Auth.Logout();
        Assert.Equal("done", project.Ask((ok, bad) => Auth.SignInVk(ok, () => bad("cancelled"), bad)));
        Assert.Equal((guest, true), (LoginAPI.UserId, LoginAPI.IsVk));
    }

    [Theory]
    [InlineData("en-US", "registered this way already", "No account is registered this way")]
    [InlineData("ru-RU", "Так уже зарегистрирована", "Так ещё никто не зарегистрирован")]
    public async Task A_profile_that_belongs_to_somebody_else_stays_his(string culture, string taken, string unknown)
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(culture, new Uri(server.Address).Authority);
        // The texts must be loaded before the first failure, for the assertions compare its
        // wording in the language of the culture.
        Assert.Equal("done", project.Ask((ok, bad) => I18N.Instance.Init(ok, bad)));
        var first = Guest(project);
        // No account has this profile yet, so signing in is refused and the guest stays who he
        // was, instead of getting a new account.
        Assert.Contains(unknown, SayFailure(SignInVk(project)));
        Assert.Equal((first, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        Assert.Equal("done", SignUpVk(project));
        Assert.Equal("done", SignUpVk(project)); // once more for the same account is fine

        Auth.Logout();
        var second = Guest(project);
        Assert.Contains(taken, SayFailure(SignUpVk(project)));
        Assert.Equal((second, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        // Copied now because the next login replaces LoginAPI.Token, while the last assertion
        // looks for the token of the guest that was left, stored under his own id.
        var token = LoginAPI.Token;
        Assert.Equal("done", SignInVk(project));
        Assert.Equal(first, LoginAPI.UserId);
        // Whose heroes were given up by mistake can still be helped.
        Assert.Equal(token, Project.Get<Credentials>().GetString($"dev.Token.former.{second}"));
    }

    /// <summary>The first computer was not answered, so it takes the address for its own; meanwhile another has registered it.</summary>
    [Theory]
    [InlineData(false, "empty firebase/sign-up 1", "POST /firebase/sign-up", "PUT /users/{0}/providers/firebase")]
    [InlineData(true, "empty parse/users 1", "POST /parse/users", "PUT /auth/parse")]
    public async Task An_address_that_somebody_else_has_registered_meanwhile_leads_to_his_account(bool regional, string fault, string create, string tie)
    {
        await using var server = await PracticeServer.Start(new());
        // This player sends his requests himself, so the static LoginAPI stays with the guest of
        // the project.
        await using var other = await Server.Player.Guest(server.Address, "Rowan");
        using var project = new TestProject(server: new Uri(server.Address).Authority,
            install: b => { if (regional) b.RegisterModule(new IranAuthInstaller(new("app", "key"))); });
        var guest = Guest(project);
        server.Command(fault);
        // The same kind of fault is told differently: an empty answer to the creation gives 0 with
        // the regional backend and 666 with the usual one.
        Assert.Equal(regional ? "0" : "666", SignUp(project, "ivo@q.example", "secret"));

        // Each text is split into method and path. For a user "u7" the first row gives "PUT" and
        // "/users/u7/providers/firebase"; the second has no placeholder, so formatting leaves it
        // as it is.
        var (way, path) = (create.Split(' '), string.Format(System.Globalization.CultureInfo.InvariantCulture, tie, other.UserId).Split(' '));
        // The body names the address both as email and as username, so that one text serves both
        // backends. The pass in the answer is likewise taken from whichever of two fields is
        // there, and sent on under both names.
        var known = await other.Send(way[0], way[1], """{"email":"ivo@q.example","username":"ivo@q.example","password":"secret"}""");
        var pass = (known["token"] ?? known["sessionToken"])!.GetValue<string>();
        await other.Send(path[0], path[1], $$"""{"token":"{{pass}}","providerUserToken":"{{pass}}"}""");

        // The project made the first attempt, but the address now leads to the other player.
        // Registering must fail and leave the guest alone; only an explicit sign-in changes the
        // account.
        Assert.Equal("0", SignUp(project, "ivo@q.example", "secret"));
        Assert.Equal((guest, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        Assert.Equal("done", SignIn(project, "ivo@q.example", "secret"));
        Assert.Equal(other.UserId, LoginAPI.UserId);
    }

    [Fact]
    public async Task An_address_that_leads_nowhere_takes_no_guest_s_place_and_can_be_registered()
    {
        await using var server = await PracticeServer.Start(new());
        await using var other = await Server.Player.Guest(server.Address, "Rowan");
        // Makes the address without tying it to an account, so the password is right but leads
        // nowhere.
        await other.Send("POST", "/firebase/sign-up", """{"email":"ivo@q.example","password":"secret"}""");
        using var project = new TestProject(server: new Uri(server.Address).Authority);
        var guest = Guest(project);
        // The refusal must come before the login is replaced, or the guest would lose his place to
        // an account that does not exist.
        Assert.Equal("0", SignIn(project, "ivo@q.example", "secret"));
        Assert.Equal((guest, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        // The space at the end is not trimmed away but refused with 11. Without it the same
        // address and password can be tied to the guest.
        Assert.Equal("11", SignUp(project, "ivo@q.example ", "secret"));
        Assert.Equal("created", SignUp(project, "ivo@q.example", "secret"));
    }

    /// <summary>Closed while the server is asked whether the address is known, or while it makes it.</summary>
    [Theory]
    [InlineData("firebase/sign-in")]
    [InlineData("firebase/sign-up")]
    public async Task Whoever_gives_up_registering_stays_a_guest(string call)
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(server: new Uri(server.Address).Authority);
        var guest = Guest(project);
        // The delay keeps the request under way while GiveUp is called, which happens as soon as
        // SignUp has returned.
        server.Command($"slow {call} 1");
        Assert.Equal("0", project.Ask((_, say) =>
        {
            Auth.SignUp("ivo@q.example", "secret", () => say("created"), () => say("known"), (code, _) => say($"{code}"));
            LoginAPI.AuthConfig.GiveUp();
        }));
        Assert.Equal((guest, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        // Giving up must leave nothing behind that blocks a second try, even where the server went
        // on to make the address.
        Assert.Equal("created", SignUp(project, "ivo@q.example", "secret"));
    }

    [Fact]
    public async Task A_region_signs_in_through_its_own_backend()
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(
            server: new Uri(server.Address).Authority, install: b => b.RegisterModule(new IranAuthInstaller(new("app", "key"))));
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        server.Command("empty auth/parse 1"); // the address exists now, but leads nowhere
        // The leading zero matters: a password of digits sent as a number would turn 0123456 into
        // 123456, the very password that is refused with 101 below.
        Assert.Equal("0", SignUp(project, "ivo@q.example", "0123456"));
        Assert.Equal("created", SignUp(project, "ivo@q.example", "0123456"));
        Assert.Equal("known", SignUp(project, "ivo@q.example", "0123456"));
        // This backend says "known" whatever the password is, where the other one tells a wrong
        // password apart with code 8.
        Assert.Equal("known", SignUp(project, "ivo@q.example", "another"));

        Auth.Logout();
        Assert.Equal("101", SignIn(project, "ivo@q.example", "123456"));
        Assert.Equal("done", SignIn(project, "ivo@q.example", "0123456"));
        Assert.Equal(guest, LoginAPI.UserId);
        // There is no callback for cancelling here, since the refusal comes through bad.
        Assert.Equal("vk login is not supported", project.Ask((ok, bad) => Auth.SignInVk(ok, null, bad)));
    }

    /// <summary>
    /// Looked up on each use and not kept, because a test may open a second project and the lookup
    /// is static.
    /// </summary>
    private static AbstractAuth Auth => Project.Get<AbstractAuth>();

    /// <summary>
    /// Fails the calling test at once if the login does not succeed, so that the id returned is
    /// that of a real guest.
    /// </summary>
    private static string Guest(TestProject project)
    {
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        return LoginAPI.UserId;
    }

    /// <summary>
    /// A cancelled dialog is reported as "cancelled", so it ends the wait of Ask like any other
    /// refusal.
    /// </summary>
    private static string SignInVk(TestProject project) => project.Ask((ok, bad) => Auth.SignInVk(ok, () => bad("cancelled"), bad));
    private static string SignUpVk(TestProject project) => project.Ask((ok, bad) => Auth.SignUpVk(ok, () => bad("cancelled"), bad));

    /// <summary>"created", "known" or the code of the refusal.</summary>
    private static string SignUp(TestProject project, string email, string password) => project.Ask((_, say) =>
        Auth.SignUp(email, password, () => say("created"), () => say("known"), (code, _) => say($"{code}")));

    /// <summary>"done" or the code of the refusal.</summary>
    private static string SignIn(TestProject project, string email, string password) => project.Ask((ok, bad) =>
        Auth.SignIn(email, password, ok, (code, _) => bad($"{code}")));
}
