namespace QMNet;

/// <summary>
/// Asks the server for the account and the hero as they are now, until it answers or patience ends. Where that shows the tutorial's
/// end, nothing else follows.
/// </summary>
public sealed class Inquiry
{
    private readonly TutorialEnd _tutorial;
    private readonly Reconnection _asking;
    private Action _then = () => { };
    /// <summary>Changes with every begin and stop: answers to earlier questions come too late.</summary>
    private int _number;

    public Inquiry(TutorialEnd tutorial, Action<string> giveUp) => (_tutorial, _asking) = (tutorial, new(Ask, giveUp));

    public void Begin(Action then)
    {
        Stop();
        _then = then;
        _asking.Begin();
        Ask();
    }

    public void Stop()
    {
        _number++;
        _asking.Stop();
    }

    private void Ask()
    {
        var number = _number;
        UserAPI.GetUserState(() =>
        {
            if (number != _number) return;
            if (_tutorial.Follow()) Stop();
            else HeroAPI.RequestProfile(Answer, Fail);
        }, Fail);

        void Answer()
        {
            if (number != _number) return;
            Stop();
            _then();
        }

        void Fail(string error)
        {
            if (number == _number) _asking.Lost(error);
        }
    }
}
