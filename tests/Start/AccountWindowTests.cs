/*
 * Plays the ways to an account on the start screen: a guest registers by e-mail or social network,
 * logs out, signs in again, is refused or gives up halfway. A practice server keeps the accounts,
 * while the screen runs the client in sessions, each with a project of its own made by Open. State
 * that must outlive a session therefore lies on the server, and a test that needs a stored account
 * sets it right after Open and before the start screen loads. Fill and Write work the forms;
 * LoginAPI tells who is signed in at the end.
 */
using Autofac;
using Engine.Settings;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using Practice;
using QM.SceneManagement;
using QMNet;
using QMNet.Authorization;
using Quillmere.Shell;
using static Words;

namespace Tests.Start;

/// <summary>Registering, logging out and signing in, as players do it on the start screen.</summary>
public class AccountWindowTests
{
    /// <summary>
    /// Spaces at both ends and signs with a meaning in JSON or web addresses: the password has to
    /// reach the server unchanged, both when registering and when signing in.
    /// </summary>
    private const string Password = " a\"&#7 ";

    /// <summary>
    /// One story in three sessions on the same server: registering, signing in from a game that was
    /// given no account, and being turned away after a ban.
    /// </summary>
    [Theory]
    [InlineData("en-US", "Wrong e-mail or password", "This e-mail is already in use", "This account is banned")]
    [InlineData("ru-RU", "Неверный адрес почты или пароль", "Этот адрес почты уже занят", "Эта учётная запись заблокирована")]
    public async Task A_guest_registers_by_email_and_finds_his_heroes_in_an_empty_game(string culture, string wrong, string taken, string banned)
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        Play(screen =>
        {
            // The guest was made on the server beforehand, together with his hero; the game only
            // takes over his id and token, as if they had been stored.
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Begin(screen);
            screen.Click("start.play");
            screen.Picture("account-reminder-" + culture);
            screen.Click("remember.accept");
            screen.Picture("account-ways-" + culture);
            screen.Click("register.mail");
            // The three faults in the order of their checks: six blanks count as empty, five
            // characters are too short, and a valid password fails because the repetition is still
            // empty.
            foreach (var (password, fault) in ((string, string)[])
                [("      ", "empty-fields"), ("12345", "password-short-error"), (Password, "passwords-equal-error")])
            {
                Fill(screen, "register", "ivo@q.example", password);
                screen.Until(() => screen.Shows(Say("start.screen.reg.mail." + fault)), fault);
                screen.Click("warning.accept");
            }
            screen.Click("register.password.uncover");
            // The form still holds the address and the password of the last try, so only the
            // repetition is missing.
            Write(screen, "register.repeat", Password);
            screen.Picture("account-register-" + culture);
            screen.Click("register.submit");
            screen.Until(() => screen.Has("confirm.accept"), "he is registered");
            screen.Picture("account-registered-" + culture);
            screen.Click("confirm.accept");
            // Registering keeps the user id, and with it the heroes; the button that offers an
            // account is gone.
            Assert.Equal((player.UserId, false), (LoginAPI.UserId, screen.Get<GameButton>("start.account").Visible));

            screen.Click("start.logout");
            screen.Picture("account-logout-" + culture);
            screen.Click("logout.accept");
            screen.Until(() => LoginAPI.HasUser && LoginAPI.IsAnonymous && screen.Get<GameButton>("start.tutorial").IsSeen(), "a new guest begins");
            // Logging out does not return to the old guest: a new one is made, with an id of his
            // own.
            Assert.NotEqual(player.UserId, LoginAPI.UserId);

            screen.Click("start.account");
            screen.Picture("account-guest-" + culture);
            screen.Click("guest.register");
            screen.Click("register.mail");
            // The new guest tries the address that the first has just taken, with a password that
            // is valid, so that nothing but the address can be at fault.
            Fill(screen, "register", "ivo@q.example", "another", "another");
            screen.Until(() => screen.Shows(taken), "the address is taken");
        });
        Play(screen =>
        {
            Begin(screen);
            screen.Click("start.account");
            screen.Click("guest.signin"); // who has no heroes yet is not warned
            screen.Click("signin.mail");
            Fill(screen, "signin", "ivo@q.example", "wrong!");
            screen.Until(() => screen.Shows(wrong), "the password is wrong");
            screen.Picture("account-wrong-" + culture);
            screen.Click("warning.accept");
            // The address stays in the form after the warning; only the password is written again.
            Write(screen, "signin.password", Password);
            screen.Click("signin.submit");
            screen.Until(() => screen.Shows("Rowan"), "the hero is there");
            Assert.Equal((player.UserId, "ivo@q.example"), (LoginAPI.UserId, LoginAPI.UserName));
        });
        // Done between two sessions, so the next sign-in is the first to meet the ban.
        server.Command("ban @" + player.HeroId);
        Play(screen =>
        {
            Begin(screen);
            screen.Click("start.account");
            screen.Click("guest.signin");
            screen.Click("signin.mail");
            Fill(screen, "signin", "ivo@q.example", Password);
            // The password is right, so the reason given has to be the ban and not a wrong
            // password.
            screen.Until(() => screen.Shows(banned), "he is told");
            screen.Click("error.back");
            screen.Click("start.logout"); // and is not locked in
        });

        // Disposes the project when a session ends and starts the next one with a new one, while
        // the server and its accounts stay.
        void Play(Action<TestScreen> session) => TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, culture);
            session(screen);
        });
    }

    [Fact]
    public async Task Whoever_cannot_use_his_stored_account_may_sign_in_or_begin_anew()
    {
        await using var server = await PracticeServer.Start(new());
        TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, "en-US");
            // The server knows no such user, so the stored account is refused while the game
            // loads. The sign in the token must survive being stored.
            LoginAPI.AuthConfig.TrySetAccount("nobody", "to&ken", LoginType.Anonymous);
            Project.Get<StoredSettings>().Set("updateNewsVersion", $"{int.MaxValue}"); // news would come before or after the question
            // With the news marked as read there is no button to close them, so Begin would wait
            // in vain; Load alone is used.
            Load(screen);
            screen.Click("account.yes");
            // Leaving the sign-in must lead back to the question, not past it: "no" is still there
            // to be clicked afterwards.
            screen.Press(Keys.Escape);
            screen.Picture("account-refused");
            screen.Click("account.no");
            screen.AwaitScene(SceneNames.UI);
            // Beginning anew replaces the account but keeps the old token under the former user's
            // id, so the way back to it is not lost.
            Assert.Equal("to&ken", Project.Get<Credentials>().GetString("dev.Token.former.nobody"));
        });
    }

    [Theory]
    [InlineData("en-US", "is registered this way already", "No account is registered this way")]
    [InlineData("ru-RU", "Так уже зарегистрирована", "Так ещё никто не зарегистрирован")]
    public async Task A_guest_is_told_whose_profile_it_is_and_keeps_his_heroes(string culture, string taken, string unknown)
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        // Comes before anybody has tied the profile, so signing in with it finds no account. The
        // same profile is tied to another user below, and only then can registering with it fail.
        Try(unknown, "guest.signin", "guest.continue", "signin.social", "signin.vk");
        await using var owner = await Server.Player.Guest(server.Address, "Sigrun");
        // The login names this machine as the device, so the owner ties the same profile that the
        // game is going to present.
        var pass = (await owner.Send("POST", "/vk/login?device=" + Environment.MachineName))["token"]!.GetValue<string>();
        await owner.Send("PUT", $"/users/{owner.UserId}/providers/vk", $$"""{"token":"{{pass}}"}""");
        Try(taken, "guest.register", "register.social", "register.vk");

        // The buttons are clicked in the order given, and the first also names the picture, so
        // there must be at least one.
        void Try(string told, params string[] way) => TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, culture);
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Begin(screen);
            screen.Click("start.account");
            foreach (var button in way) screen.Click(button);
            screen.Until(() => screen.Shows(told), "he is told why not");
            screen.Picture($"{way[0]} refused {culture}");
            // Whatever the refusal, the guest keeps his id and stays a guest.
            Assert.Equal((player.UserId, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));
        });
    }

    [Fact]
    public async Task Whoever_closes_the_form_too_late_hears_that_he_is_registered()
    {
        var folder = Directory.CreateTempSubdirectory();
        // The server writes its world to this file, which lets the test see what the server has
        // done before the client hears of it.
        var world = Path.Combine(folder.FullName, "world.json");
        // The block ends the server before the folder is deleted; otherwise it could still be
        // using the file.
        await using (var server = await PracticeServer.Start(new(DataFile: world)))
        {
            await using var player = await Server.Player.Guest(server.Address, "Rowan");
            TestScreen.Run(screen =>
            {
                using var game = Open(screen, server, "en-US");
                LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
                Begin(screen);
                screen.Click("start.account");
                screen.Click("guest.register");
                screen.Click("register.mail");
                // The answer to the registration is held up, which opens a gap between the
                // server's deed and the client's knowledge of it.
                server.Command("slow providers/firebase 3");
                screen.IsHeldBack = true;
                Fill(screen, "register", "ivo@q.example", Password, Password);
                // Closing the form any earlier could come before the registration; here it is
                // certain that the address is tied already.
                screen.Until(() => File.ReadAllText(world).Contains("ivo@q.example"), "the server has tied the address");
                screen.Press(Keys.Escape);
                // The answer is still on its way, so the client takes him for a guest. When it
                // comes, it must be accepted although the form is closed.
                Assert.True(LoginAPI.IsAnonymous);
                screen.Until(() => screen.Shows("Your heroes are safe now"), "he is told");
                screen.Frames(20);
                screen.Picture("account-late");
                screen.Click("confirm.accept");
                Assert.Equal("ivo@q.example", LoginAPI.UserName);
            });
        }
        // Reached only when the test passes; after a failure the folder stays.
        folder.Delete(true);
    }

    [Fact]
    public async Task The_social_network_may_take_its_time_and_changes_nothing_for_whoever_has_given_up()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, "en-US");
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Begin(screen);
            screen.Click("start.account");
            screen.Click("guest.signin");
            screen.Picture("account-sure");
            screen.Click("guest.continue");
            screen.Click("signin.social");
            // Slows the answers so that the sign-in is still under way when it is given up with
            // Escape.
            server.Command("delay 1500");
            screen.Click("signin.vk");
            screen.Frames(30);
            screen.Picture("account-social");
            screen.Press(Keys.Escape);
            server.Command("mend");
            game.Linger();
            // Time enough for the late answer to come in; it may not change who is signed in.
            screen.Frames(200);
            Assert.Equal((player.UserId, true), (LoginAPI.UserId, LoginAPI.IsAnonymous));

            screen.Press(Keys.Escape);
            screen.Click("guest.register");
            screen.Click("register.social");
            screen.Click("register.vk");
            screen.Click("confirm.accept");
            // This time the guest ties the profile in earnest: same id, but no longer anonymous.
            Assert.Equal((player.UserId, true), (LoginAPI.UserId, LoginAPI.IsVk));

            screen.Click("start.logout");
            screen.Click("logout.accept");
            // The tutorial button shows that the new guest is ready; the steps after it sign in
            // from his account.
            screen.Until(() => screen.Get<GameButton>("start.tutorial").IsSeen(), "a new guest begins");
            screen.Click("start.account");
            screen.Click("guest.signin");
            screen.Click("signin.social");
            screen.Click("signin.vk");
            screen.Until(() => screen.Shows("Rowan"), "the hero is there");
            // Signing in by the profile leads from the new guest back to the first user.
            Assert.Equal(player.UserId, LoginAPI.UserId);
        });
    }

    /// <summary>
    /// Fills a form whose inputs are named after it and sends it off. Without a repeated password
    /// the field for it is left as it is, which suits the sign-in form and the faults tried above.
    /// </summary>
    private static void Fill(TestScreen screen, string form, string email, string password, string? repeated = null)
    {
        Write(screen, form + ".email", email);
        Write(screen, form + ".password", password);
        if (repeated != null)
        {
            screen.Press(Keys.Tab); // past the eye that would show the password
            screen.Type(repeated);
        }
        screen.Click(form + ".submit");
    }

    /// <summary>
    /// Empties the input first, because typing adds to what is there; the click gives it the focus.
    /// </summary>
    private static void Write(TestScreen screen, string input, string text)
    {
        screen.Get<TextInput>(input).Text = "";
        screen.Click(input);
        screen.Type(text);
    }

    /// <summary>
    /// Goes on to the start screen and closes the news. It needs news that have not been read yet,
    /// since it clicks their button.
    /// </summary>
    private static void Begin(TestScreen screen)
    {
        Load(screen);
        screen.Click("news.ok");
    }

    /// <summary>
    /// Whatever account the game is to start with must be set before this, as it is used while
    /// loading.
    /// </summary>
    private static void Load(TestScreen screen)
    {
        Project.Get<IScenesManager>().LoadLogin();
        screen.AwaitScene(SceneNames.StartScreen);
    }

    /// <summary>
    /// Sets up the client for one session; the caller has to dispose it. The project comes first,
    /// because the scenes are added to Project.Current and the screen plays it. Of the server's
    /// address only host and port are passed on, without the scheme.
    /// </summary>
    private static TestProject Open(TestScreen screen, PracticeServer server, string culture)
    {
        var game = new TestProject(culture, new Uri(server.Address).Authority, b => b.RegisterModule<GameInstaller>());
        GameScenes.AddTo(Project.Current.Scenes);
        screen.Play(Project.Current);
        return game;
    }
}
