using System.Globalization;
using Autofac;
using Engine.Settings;
using QMNet.Authorization;
using Quillmere.Shell;

namespace Tests;

/// <summary>All that lives project-wide, for one test alone: its own settings, account, clock and language.</summary>
internal sealed class TestProject : IDisposable
{
    private readonly CultureInfo _culture = CultureInfo.CurrentCulture, _uiCulture = CultureInfo.CurrentUICulture;
    private readonly Project _project;

    /// <param name="server">Host and port.</param>
    public TestProject(string culture = "en-US", string server = "127.0.0.1:1", Action<ContainerBuilder>? install = null)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new CultureInfo(culture);
        Directory.CreateDirectory(Folder);
        File.WriteAllText(Path.Combine(Folder, "connect.json"), $$"""{"primary":"{{server}}","assets":"{{server}}/"}""");
        _project = new(builder =>
        {
            builder.RegisterModule(new ProjectInstaller(Folder));
            builder.Register(c => new StandaloneConfigAuth(c.Resolve<Credentials>(), Path.Combine(Folder, "connect.json"))).As<AuthConfig>().SingleInstance();
            install?.Invoke(builder);
        });
    }

    public string Folder { get; } = Path.Combine(Path.GetTempPath(), $"quillmere-test-{Guid.NewGuid():N}");

    /// <summary>Lets the game live until something has happened that other threads take part in.</summary>
    public void Until(Func<bool> happened, string what) => Patience.Until(happened, what, _project.Loop.Advance);

    /// <summary>Gives what must not happen the time for it: a moment to other threads, and some seconds to the game.</summary>
    public void Linger()
    {
        for (var i = 0; i < 100; i++, Thread.Sleep(1)) _project.Loop.Advance(TimeSpan.FromMilliseconds(20));
    }

    /// <summary>Makes a call and waits for its one answer: "done", or the text of the failure.</summary>
    public string Ask(Action<Action, Action<string>> call)
    {
        var answers = new List<string>();
        call(() => answers.Add("done"), answers.Add);
        Until(() => answers.Count > 0, "the call has ended");
        return Assert.Single(answers);
    }

    public void Dispose()
    {
        _project.Dispose();
        Directory.Delete(Folder, recursive: true);
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (_culture, _uiCulture);
    }
}
