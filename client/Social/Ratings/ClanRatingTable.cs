using Player;
using QMNet;
using UI.Clans;

namespace UI.Ratings;

/// <summary>The clans by the tasks that they have done. From here one looks for a clan to join.</summary>
public sealed class ClanRatingTable : RatingPage
{
    private IHeroStateHolder _heroState = null!;

    /// <summary>Nothing until the server has told.</summary>
    public IReadOnlyList<ClanRatingPosition>? Lines { get; private set; }

    /// <summary>Also one that the hero only asks to take it in.</summary>
    public bool IsMarked(ClanRatingPosition clan) => _heroState.Clan.IsMemberOf(clan.clanId);

    internal void Open(ClanRatingPosition clan) => UIManager.GetComponent<ClanDispatcher>()!.ShowInfoWindow(clan.clanId);

    internal override Widget Make() => new ClanRatingLayout(this).Root;
    internal override void Enter() => Request<ClanRatingPosition[]>(RatingsAPI.UpdateClansTasks, clans =>
    {
        Lines = clans;
        Refresh();
    });

    private void Initialize(IHeroStateHolder heroState, IStateController state)
    {
        _heroState = heroState;
        state.OnClanUpdated += Refresh;
    }
}
