using Player;
using UI.Social;

namespace UI.Ratings;

/// <summary>One of the tables, asked for anew whenever the player comes to look at it.</summary>
public abstract class RatingPage : UIComponent
{
    private IHeroStateHolder _heroState = null!;
    private Orders _questions = null!;

    /// <summary>Something else is to be seen.</summary>
    internal event Action? Changed;

    public bool IsWaiting => _questions.IsWaiting;

    internal abstract Widget Make();
    /// <summary>The player comes to look.</summary>
    internal abstract void Enter();
    internal void Leave() => _questions.BeginVisit();

    internal bool IsOwn(string heroId) => _heroState.Identity.IsPlayersHero(heroId);

    /// <summary>How a line leads to its hero; nothing for the hero of the tutorial, who learns nothing of others.</summary>
    internal Action? ProfileOf(string userId, string heroId, string name) =>
        _heroState.Identity.IsSuperHero ? null : () => UIManager.GetComponent<UserInfoWindow>()!.Show(userId, heroId, name);

    /// <summary>What was asked for before is no longer wanted: its answer would stand under the wrong heading.</summary>
    protected void Request<T>(Action<Action<T>, Action<string>> call, Action<T> show)
    {
        _questions.BeginVisit();
        _questions.Ask(call, show);
    }

    /// <summary>What is known has changed.</summary>
    protected void Refresh() => Changed?.Invoke();

    private void Initialize(IHeroStateHolder heroState, INotifier notifier)
    {
        _heroState = heroState;
        _questions = new(error => notifier.Notify(SayFailure(error)));
        _questions.Changed += Refresh;
    }
}
