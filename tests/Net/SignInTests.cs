/*
 * Plays the ways an account gets into, stays in or leaves account.json: guest sign-in through a
 * scripted peer, logout, several windows on one file, and a file that cannot be read for a time. A
 * window is a StandaloneConfigAuth with its own Credentials over the same path, so a newly made
 * one shows what is on disk and not what another holds in memory. Where timing matters, the peer
 * is held before the call and released after the account has changed. The last tests read a second
 * file that may name another server.
 */
using Autofac;
using Engine.Settings;
using QMNet;
using QMNet.Authorization;

namespace Tests.Net;

public class SignInTests
{
    /// <summary>
    /// Key for the peer's answers, made of method, path and query; a sign-in that asks for anything
    /// else would not get the answer set here.
    /// </summary>
    private const string GuestCall = "POST /users?regionId=en";

    /// <summary>
    /// The first two answers each lack one half of an account, token or id; the others hold no
    /// account at all. All must end in the same message.
    /// </summary>
    [Theory]
    [InlineData(200, """{"id":"user-2"}""")]
    [InlineData(200, """{"id":"","token":"t2"}""")]
    [InlineData(200, "<html>")]
    [InlineData(200, "")]
    [InlineData(500, "")]
    public async Task A_useless_answer_leaves_the_stored_account_alone(int status, string text)
    {
        await using var server = await Peer.Start();
        using var project = new TestProject(server: server.Host);
        // The account has to be there before the guest is asked for, or there would be nothing
        // that a bad answer could overwrite.
        LoginAPI.AuthConfig.TrySetAccount("user-1", "t1", LoginType.Firebase, "a@b.c");
        server.Answers[GuestCall] = (status, text);

        Assert.Equal("(2018) Signing in failed:\nThere was no usable answer from the server", project.Ask(Project.Get<AbstractAuth>().LoginAnonymous));
        // Read anew from the file, because the running game could still show the old account after
        // the stored one was spoiled.
        var stored = new StandaloneConfigAuth(new(Path.Combine(project.Folder, "account.json")));
        Assert.Equal(("user-1", "t1", LoginType.Firebase, true), (stored.UserId, stored.Token, stored.LoginType, stored.HasUser));
        // The running game must go on with the old token too, not only the file.
        Assert.Equal("t1", LoginAPI.Headers["Token"]);
    }

    [Fact]
    public async Task After_a_logout_a_guest_starts_over()
    {
        await using var server = await Peer.Start();
        using var project = new TestProject(server: server.Host);
        LoginAPI.AuthConfig.TrySetAccount("user-1", "t1", LoginType.VK, "I. Q.");
        // Signing out leaves a state of its own: no user, the name emptied, anonymous, and
        // LoginFailed set until the next sign-in succeeds.
        Project.Get<AbstractAuth>().Logout();
        Assert.Equal((false, true, "", true), (LoginAPI.HasUser, AbstractAuth.LoginFailed, LoginAPI.UserName, LoginAPI.IsAnonymous));
        Assert.False(LoginAPI.Headers.ContainsKey("Token"));

        server.Answers[GuestCall] = (200, """{"id":"user-2","token":"t2"}""");
        // Ask gives "done" when the call succeeds and the error text when it does not, as the
        // useless answers above show.
        Assert.Equal("done", project.Ask(Project.Get<AbstractAuth>().LoginAnonymous));
        Assert.Equal(("user-2", true, false), (LoginAPI.UserId, LoginAPI.HasUser, AbstractAuth.LoginFailed));
        // Nothing follows the bar, so the request had no body. Single also fails if the logout had
        // asked the server, and the missing header shows that the old token was not sent along.
        Assert.Equal((GuestCall + "|", false), (server.Requests.Single(), server.Headers.Single().ContainsKey("Token")));
    }

    [Fact]
    public async Task A_guest_who_comes_late_takes_nobody_s_place()
    {
        await using var server = await Peer.Start();
        using var project = new TestProject(server: server.Host);
        server.Answers[GuestCall] = (200, """{"id":"late","token":"t2"}""");
        // Must come before the call, so that the answer waits and the account can change in
        // between.
        server.Hold();
        var told = "";
        Project.Get<AbstractAuth>().LoginAnonymous(() => told = "signed in", error => told = error);
        // Without this wait the account might change before the request is out, and the answer
        // would not be a late one.
        project.Until(() => server.Requests.Count == 1, "the server is asked");
        // The other account comes in while the guest's answer is still held back. From here on the
        // answer "late" belongs to a sign-in that has been overtaken.
        LoginAPI.AuthConfig.GiveUp();
        LoginAPI.AuthConfig.TrySetAccount("user-1", "t1", LoginType.Firebase, "a@b.c");
        server.Release();
        // Either callback will do; what counts is that the call ends and the account stays as it
        // was.
        project.Until(() => told != "", "the call has ended");
        Assert.Equal(("user-1", "t1", false), (LoginAPI.UserId, LoginAPI.Token, LoginAPI.IsAnonymous));
    }

    /// <summary>Two windows on a fresh folder: the guest of the one must not be lost to that of the other.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Windows_that_begin_beside_each_other_play_the_same_guest(bool together)
    {
        await using var server = await Peer.Start();
        using var project = new TestProject(server: server.Host);
        server.Answers[GuestCall] = (200, """{"id":"mine","token":"t1"}""");
        Assert.False(LoginAPI.HasUser); // what is stored has been read
        // The second window, which shares nothing with the game but the file.
        var other = new StandaloneConfigAuth(new(Path.Combine(project.Folder, "account.json")));
        // Stored after the game has read the file but before it asks. The game has to look again
        // and take "theirs", so the server gets 0 requests.
        if (!together) other.TrySetAccount("theirs", "t2", LoginType.Anonymous);
        else server.Hold();
        var told = "";
        Project.Get<AbstractAuth>().LoginAnonymous(() => told = "done", error => told = error);
        if (together)
        {
            // Here the request is already out when the other guest is stored. The server's "mine"
            // must then give way to "theirs", and 1 request is counted.
            project.Until(() => server.Requests.Count == 1, "the server is asked");
            other.TrySetAccount("theirs", "t2", LoginType.Anonymous);
            server.Release();
        }
        project.Until(() => told != "", "somebody is signed in");
        // Taking over the other window's guest counts as success: "done" is told, and the token
        // sent from now on is that guest's t2.
        Assert.Equal(("done", "theirs", "t2", true), (told, LoginAPI.UserId, LoginAPI.Headers["Token"], LoginAPI.HasUser));
        Assert.Equal(together ? 1 : 0, server.Requests.Count);
    }

    [Fact]
    public void Of_guests_who_come_in_the_same_moment_all_windows_keep_one()
    {
        using var project = new TestProject();
        // A race need not show itself the first time, so it is run ten times, each on a new file
        // that holds no guest yet.
        for (var round = 0; round < 10; round++)
        {
            var file = Path.Combine(project.Folder, $"account-{round}.json");
            // All four are made before any thread starts, so none can have read another's guest.
            // ToArray keeps them; a lazy query would make new windows when it is gone through
            // again below.
            var windows = Enumerable.Range(0, 4).Select(_ => new StandaloneConfigAuth(new(file))).ToArray();
            // Lets the threads go only when all have arrived, so its count must equal the number
            // of threads or they would wait for ever.
            using var start = new Barrier(windows.Length);
            var threads = windows.Select((window, i) => new Thread(() =>
            {
                start.SignalAndWait();
                window.TrySetGuest(window.Wish, $"user-{i}", $"t{i}");
            })).ToList();
            threads.ForEach(thread => thread.Start());
            // All must have ended before the ids are compared and the barrier is disposed of.
            threads.ForEach(thread => thread.Join());
            // Which guest wins is open. The four windows must agree on one id, and the file must
            // hold the same.
            Assert.Equal(new StandaloneConfigAuth(new(file)).UserId, Assert.Single(windows.Select(window => window.UserId).Distinct()));
        }
    }

    [Fact]
    public void What_another_window_has_stored_is_neither_lost_nor_mixed_up_with_this_one_s()
    {
        using var project = new TestProject();
        // The game's own account works on the same account.json that the other windows open below.
        var (here, file) = (LoginAPI.AuthConfig, Path.Combine(project.Folder, "account.json"));
        here.TrySetAccount("mine", "t1", LoginType.Anonymous);
        new StandaloneConfigAuth(new(file)).TrySetAccount("theirs", "t2", LoginType.Anonymous);
        // The file belongs to "theirs" by now, so the tie shows in this window only and the stored
        // name stays empty.
        here.Tie("mine", LoginType.Firebase, "a@b.c");
        Assert.Equal((LoginType.Firebase, "a@b.c"), (here.LoginType, here.UserName));
        AssertStored("theirs", "t2", "");
        // Signs out this window alone, since the stored account is not the one it held.
        here.ClearPlayerPrefs();
        Assert.False(here.HasUser);
        AssertStored("theirs", "t2", "");
        // A new sign-in does replace what another window stored.
        here.TrySetAccount("third", "t3", LoginType.Firebase, "c@b.a");
        AssertStored("third", "t3", "c@b.a");
        // Tokens that were displaced stay in the file under "former" and their user's id, so
        // neither guest is lost.
        Assert.Equal(("t1", "t2"), (new Credentials(file).GetString("dev.Token.former.mine"), new Credentials(file).GetString("dev.Token.former.theirs")));

        void AssertStored(string userId, string token, string name)
        {
            var stored = new StandaloneConfigAuth(new(file));
            Assert.Equal((userId, token, name), (stored.UserId, stored.Token, stored.UserName));
        }
    }

    /// <summary>A closed folder was taken for an empty one, and what was stored late took the place of the guest in it.</summary>
    [Theory]
    [InlineData("begin", "new", "old")]
    [InlineData("begin sign-in", "known", "new old")]
    [InlineData("leave", "old", "")]
    [InlineData("begin leave", "", "old")]
    public void An_account_that_cannot_be_read_for_a_while_is_not_lost(string meanwhile, string stored, string former)
    {
        // Skipped there because making a symbolic link can need special rights.
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Not everybody may make links there.");
        using var project = new TestProject();
        var folder = Path.Combine(project.Folder, "data");
        var file = Path.Combine(folder, "account.json");
        new StandaloneConfigAuth(new(file)).TrySetAccount("old", "token of old", LoginType.Anonymous);
        // The data stays whole under another name while a link that points to itself takes the
        // folder's place, so opening the file fails although nothing is gone.
        Directory.Move(folder, folder + "-closed");
        File.CreateSymbolicLink(folder, folder); // nobody gets through that, whatever his rights

        var credentials = new Credentials(file);
        var account = new StandaloneConfigAuth(credentials);
        Assert.Equal(file, credentials.BrokenFile);
        // The words in the case choose the steps, in this order: "begin sign-in" stores a guest
        // and then an account, "begin leave" stores a guest and then clears it.
        if (meanwhile.Contains("begin")) account.TrySetGuest(account.Wish, "new", "token of new");
        if (meanwhile.Contains("sign-in")) account.TrySetAccount("known", "token of known", LoginType.Firebase);
        if (meanwhile.Contains("leave")) account.ClearPlayerPrefs();
        // The write fails, but the changes stay in this object for the later try.
        Assert.False(credentials.TryWrite());

        // Removes the link only, not the data, and frees the name for the real folder.
        File.Delete(folder);
        Directory.Move(folder + "-closed", folder);
        // Now the changes meet the old guest in the file. After "begin sign-in", "known" is stored
        // and "new" and "old" are former; after "leave" alone, "old" remains stored.
        Assert.True(credentials.TryWrite());
        Assert.Null(credentials.BrokenFile);
        var next = new Credentials(file);
        Assert.Equal(stored, new StandaloneConfigAuth(next).UserId);
        // Goes through the ids in a fixed order and keeps those whose former token is their own,
        // so a mixed-up token would be missed in the result.
        Assert.Equal(former, string.Join(' ', from id in (string[])["known", "new", "old"] where next.GetString($"dev.Token.former.{id}") == $"token of {id}" select id));
    }

    [Fact]
    public void Without_a_network_nothing_is_tried()
    {
        using var project = new TestProject(install: b => b.RegisterInstance(new NoNetwork()).As<INetwork>());
        var told = new List<string>();
        var auth = Project.Get<AbstractAuth>();
        // There is no success callback, as only the error may be called.
        auth.LoginAnonymous(null, told.Add);
        auth.SignIn("a@b.c", "x", null, (code, text) => told.Add($"{code} {text}"));
        // Both fail with the same text; SignIn also hands over a code, here 0.
        Assert.Equal(["No internet connection", "0 No internet connection"], told);
    }

    /// <summary>
    /// With no file, an empty one, one cut short or one that is no object, the defaults hold. A
    /// missing or empty field falls back by itself: the last case changes "prefs" but keeps the
    /// local address.
    /// </summary>
    [Theory]
    [InlineData(null, "dev", "127.0.0.1:5080", "")]
    [InlineData("", "dev", "127.0.0.1:5080", "")]
    [InlineData("{\"primary\":", "dev", "127.0.0.1:5080", "")]
    [InlineData("[]", "dev", "127.0.0.1:5080", "")]
    [InlineData("""{"primary":"game.example","safe":"s","prefs":""}""", "dev", "game.example", "s")]
    [InlineData("""{"prefs":"second","assets":"files.example/"}""", "second", "127.0.0.1:5080", "")]
    public void A_file_may_name_another_server(string? content, string prefs, string primary, string safe)
    {
        using var project = new TestProject();
        var file = Path.Combine(project.Folder, "other.json");
        if (content != null) File.WriteAllText(file, content);
        var stored = Project.Get<Credentials>();
        // Stored under the expected prefix before the config is made; the user is found only if
        // the config reads with that same prefix.
        stored.Change(values => (values[$"{prefs}.UserId"], values[$"{prefs}.Token"]) = ("user-1", "t1"));

        var config = new StandaloneConfigAuth(stored, file);
        Assert.Equal((primary, safe, "user-1", "t1"), (config.PrimaryUrl, config.Safe, config.UserId, config.Headers["Token"]));
    }

    /// <summary>The player must read where the slip is, not that some server has no usable answer.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("[]", true)]
    [InlineData("\"game.example\"", true)]
    [InlineData("""{"primary":"http://game.example/"}""", true)]
    [InlineData("""{"primary":"our server"}""", true)]
    [InlineData("""{"primary":5}""", true)]
    [InlineData("""{"assets":"files.example:port/"}""", true)]
    [InlineData("""{"safe":"yes"}""", true)]
    [InlineData("""{"primary":"Game.example:5080/test","assets":"[::1]:80/","safe":"s"}""", false)]
    [InlineData("{}", false)]
    public void A_file_that_names_no_server_is_named_itself(string content, bool isBroken)
    {
        using var project = new TestProject();
        var file = Path.Combine(project.Folder, "other.json");
        File.WriteAllText(file, content);
        var config = new StandaloneConfigAuth(Project.Get<Credentials>(), file);
        // Names the file with the slip, not the account file. An empty file counts as broken,
        // while "{}" merely changes nothing.
        Assert.Equal(isBroken ? file : null, config.BrokenFile);
        // One bad field is enough to bring back the local server.
        if (isBroken) Assert.Equal(StandaloneConfigAuth.LocalServer, config.PrimaryUrl);
    }

    private sealed class NoNetwork : INetwork
    {
        public bool IsReachable => false;
    }
}
