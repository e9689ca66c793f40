using Autofac;
using Practice;
using QMNet;
using Quillmere.Shell;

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
            guest = LoginAPI.UserId;
            server.Command("empty providers/firebase 1"); // the address exists now, but leads nowhere
            Assert.Equal("0", SignUp(here, "Ivo+1@q.example", "a \"&#7"));
            Assert.Equal("created", SignUp(here, "Ivo+1@q.example", "a \"&#7"));
            Assert.Equal((guest, "Ivo+1@q.example", false), (LoginAPI.UserId, LoginAPI.UserName, LoginAPI.IsAnonymous));
            Assert.Equal("known", SignUp(here, "ivo+1@q.example", "a \"&#7"));
            Assert.Equal("8", SignUp(here, "ivo+1@q.example", "another"));
            Assert.Equal("done", here.Ask(UserAPI.GetUserState));
        }

        using var there = new TestProject(server: new Uri(server.Address).Authority);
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
        Assert.Equal("666", SignUp(project, "ivo@q.example", "secret"));
        server.Command("lose providers/firebase 1");
        Assert.Equal("0", SignUp(project, "ivo@q.example", "secret"));

        Auth.Logout();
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
        Assert.Equal("0", SignUp(project, "ivo@q.example", "secret"));

        using var next = new TestProject(server: new Uri(server.Address).Authority);
        foreach (var file in Directory.GetFiles(project.Folder)) File.Copy(file, Path.Combine(next.Folder, Path.GetFileName(file)), overwrite: true);
        Assert.Equal("done", SignIn(next, "Ivo@q.example", "secret"));
        Assert.Equal((guest, false), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        Auth.Logout();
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
        Assert.Equal(($"{Environment.MachineName} Quill", true), (LoginAPI.UserName, LoginAPI.IsVk));

        Auth.Logout();
        Assert.Equal("done", project.Ask((ok, bad) => Auth.SignInVk(ok, () => bad("cancelled"), bad)));
        Assert.Equal((guest, true), (LoginAPI.UserId, LoginAPI.IsVk));
    }

    [Fact]
    public async Task A_region_signs_in_through_its_own_backend()
    {
        await using var server = await PracticeServer.Start(new());
        using var project = new TestProject(
            server: new Uri(server.Address).Authority, install: b => b.RegisterModule(new IranAuthInstaller(new("app", "key"))));
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        Assert.Equal("created", SignUp(project, "ivo@q.example", "0123456"));
        Assert.Equal("known", SignUp(project, "ivo@q.example", "0123456"));

        Auth.Logout();
        Assert.Equal("101", SignIn(project, "ivo@q.example", "123456"));
        Assert.Equal("done", SignIn(project, "ivo@q.example", "0123456"));
        Assert.Equal(guest, LoginAPI.UserId);
        Assert.Equal("vk login is not supported", project.Ask((ok, bad) => Auth.SignInVk(ok, null, bad)));
    }

    private static AbstractAuth Auth => Project.Get<AbstractAuth>();

    /// <summary>"created", "known" or the code of the refusal.</summary>
    private static string SignUp(TestProject project, string email, string password) => project.Ask((_, say) =>
        Auth.SignUp(email, password, () => say("created"), () => say("known"), (code, _) => say($"{code}")));

    /// <summary>"done" or the code of the refusal.</summary>
    private static string SignIn(TestProject project, string email, string password) => project.Ask((ok, bad) =>
        Auth.SignIn(email, password, ok, (code, _) => bad($"{code}")));
}
