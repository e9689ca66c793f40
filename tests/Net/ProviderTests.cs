using Autofac;
using Engine;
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
            Assert.Equal("created", here.Ask((_, say) => Auth.SignUp("Ivo+1@q.example", "a \"&#7", () => say("created"), () => say("known"), (code, _) => say($"{code}"))));
            Assert.Equal((guest, "Ivo+1@q.example", false), (LoginAPI.UserId, LoginAPI.UserName, LoginAPI.IsAnonymous));
            Assert.Equal("known", here.Ask((_, say) => Auth.SignUp("ivo+1@q.example", "a \"&#7", () => say("created"), () => say("known"), (code, _) => say($"{code}"))));
            Assert.Equal("8", here.Ask((_, say) => Auth.SignUp("ivo+1@q.example", "another", () => say("created"), () => say("known"), (code, _) => say($"{code}"))));
            Assert.Equal("done", here.Ask(UserAPI.GetUserState));
        }

        using var there = new TestProject(server: new Uri(server.Address).Authority);
        Assert.Equal("12", there.Ask((ok, bad) => Auth.SignIn("ivo+1@q.example", "wrong!", ok, (code, _) => bad($"{code}"))));
        Assert.Equal("14", there.Ask((ok, bad) => Auth.SignIn("ada@q.example", "wrong!", ok, (code, _) => bad($"{code}"))));
        Assert.False(LoginAPI.HasUser);
        Assert.Equal("done", there.Ask((ok, bad) => Auth.SignIn("ivo+1@q.example", "a \"&#7", ok, (code, _) => bad($"{code}"))));
        Assert.Equal(guest, LoginAPI.UserId);
        Assert.Equal("done", there.Ask(UserAPI.GetUserState));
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
        using var project = new TestProject(server: new Uri(server.Address).Authority, install: b => b.RegisterModule(new IranAuthInstaller(new("app", "key"))));
        Assert.Equal("done", project.Ask((ok, bad) => Auth.LoginAnonymous(ok, bad)));
        var guest = LoginAPI.UserId;
        Assert.Equal("created", project.Ask((_, say) => Auth.SignUp("ivo@q.example", "0123456", () => say("created"), () => say("known"), (code, _) => say($"{code}"))));
        Assert.Equal("known", project.Ask((_, say) => Auth.SignUp("ivo@q.example", "0123456", () => say("created"), () => say("known"), (code, _) => say($"{code}"))));

        Auth.Logout();
        Assert.Equal("101", project.Ask((ok, bad) => Auth.SignIn("ivo@q.example", "123456", ok, (code, _) => bad($"{code}"))));
        Assert.Equal("done", project.Ask((ok, bad) => Auth.SignIn("ivo@q.example", "0123456", ok, (code, _) => bad($"{code}"))));
        Assert.Equal(guest, LoginAPI.UserId);
        Assert.Equal("vk login is not supported", project.Ask((ok, bad) => Auth.SignInVk(ok, null, bad)));
    }

    private static AbstractAuth Auth => Project.Get<AbstractAuth>();
}
