/*
 * Sets up a project with a signed-in user and a chosen hero, and takes the game's notices and
 * errors into lists. Game time moves only when a test calls for it, through Step or the waiting
 * methods of the project, whereas Meanwhile waits without stepping the game.
 */
using System.Runtime.CompilerServices;
using Autofac;
using QMNet;

namespace Tests.Net;

/// <summary>A hero signed in to a server, in a game whose time the test lets pass.</summary>
internal sealed class SignedInGame : IDisposable, INotifier, IErrorHandler
{
    private readonly TestProject _project;

    public SignedInGame(string host, Action<ContainerBuilder>? install = null)
    {
        _project = new(server: host, install: b =>
        {
            // Without ExternallyOwned the container would dispose of this object, whose own
            // Dispose ends the project.
            b.RegisterInstance(this).AsImplementedInterfaces().ExternallyOwned();
            // Comes last, so that a test's registration wins over the one above.
            install?.Invoke(b);
        });
        (LoginAPI.UserId, LoginAPI.Token) = ("user-1", "to&ken");
        HeroAPI.SetHeroId("hero-1", false);
    }

    public List<string> Notices { get; } = [];
    public List<string> Errors { get; } = [];

    public void Step(int steps = 1)
    {
        // Each step is 20 ms of game time, so 50 steps make one second.
        for (var i = 0; i < steps; i++) Project.Current.Loop.Advance(TimeSpan.FromMilliseconds(20));
    }

    public void Until(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string what = "") => _project.Until(isSo, what);

    public void Linger() => _project.Linger();

    /// <summary>Lets network threads work while the game stands still.</summary>
    public static void Meanwhile(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string what = "") => Patience.Until(isSo, what);

    public void Notify(string message, Func<bool>? holds) => Notices.Add(message);
    public void HandleError(string text) => Errors.Add(text);
    public void Dispose() => _project.Dispose();
}
