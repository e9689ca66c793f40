/*
 * Turns the player's clan orders into calls of ClanAPI, adding what the caller leaves out: the
 * clan's id and, for many orders, the way a failure is told. Success mostly has no callback here;
 * the change comes back as a pushed event, which UserClanDataEmitter writes into UserClanData.
 * Failures go either to Warn, which shows a warning, or to the handler that the caller gave.
 */
using System.Text.Json.Nodes;
using Player;
using QMNet;
using QMResources;
using QMStore;
using Utils.WebRequest;

namespace UI.Clans;

/// <summary>
/// All orders about clans. What comes of one is pushed; why one was refused is told to the player. Each can be waited for, and
/// is over in both cases.
/// </summary>
public interface IClanController
{
    /// <inheritdoc cref="SendClanRequest"/>
    void CreateClan(string title, string description, Action onSuccess, Action<string> handleError);
    IAsyncOperation DisbandClan();
    IAsyncOperation LeaveClan();
    IAsyncOperation KickFromClan(string userId, string heroId);
    /// <param name="handleError">Tells the player in the place of the warning.</param>
    IAsyncOperation SendClanRequest(string clanId, Action<string> handleError);
    IAsyncOperation AcceptClanRequest(string requesterUserId, string requesterHeroId);
    IAsyncOperation RejectClanRequest(string requesterUserId, string requesterHeroId);
    /// <inheritdoc cref="SendClanRequest"/>
    IAsyncOperation RejectMyClanRequest(Action<string> handleError);
    /// <summary>Any clan's.</summary>
    /// <inheritdoc cref="SendClanRequest"/>
    void RequestClanInfo(string clanId, ClanInfoHandler handler, Action<string> handleError);
    /// <param name="onFail">What the player has written is not stored.</param>
    IAsyncOperation SetDescription(string description, Action onFail);
    IAsyncOperation UpRole(string userId, string heroId);
    IAsyncOperation DownRole(string userId, string heroId);
    IAsyncOperation GreetHero(string targetUserId, string targetHeroId);
    IAsyncOperation TakeGreetings(Action<Rewards> onSuccess);
    /// <param name="onFail">It is still as it was.</param>
    IAsyncOperation RequestAutoAcceptChange(bool isAutoAccept, Action onFail);
}

public sealed class ClanController(IHeroStateHolder heroState, UserClanData clanData, IWarningMessage warningMessage) : IClanController
{
    /// <summary>
    /// Read from the hero's state at the moment of the order, so it changes as soon as that state
    /// does.
    /// </summary>
    private string OwnClan => heroState.Clan.ClanInfo.ClanId;
    /// <summary>
    /// The clan last loaded into UserClanData. It can lag behind OwnClan: when a hero moves from
    /// clan A to clan B, this stays A until the answer for B has been taken in.
    /// </summary>
    private string ShownClan => clanData.Info.ClanId;

    public void CreateClan(string title, string description, Action onSuccess, Action<string> handleError) =>
        ClanAPI.CreateClan(title, description, onSuccess, handleError);

    public IAsyncOperation DisbandClan() => ClanAPI.DisbandClan(OwnClan, Warn);
    /// <summary>
    /// Leaving is a kick aimed at the player's own hero, so it shares the server call and the
    /// warning with KickFromClan.
    /// </summary>
    public IAsyncOperation LeaveClan() => KickFromClan(UserAPI.userId, HeroAPI.HeroId);
    public IAsyncOperation KickFromClan(string userId, string heroId) => ClanAPI.KickFromClan(OwnClan, userId, heroId, Warn);
    public IAsyncOperation SendClanRequest(string clanId, Action<string> handleError) => ClanAPI.SendClanRequest(clanId, handleError);

    public IAsyncOperation AcceptClanRequest(string requesterUserId, string requesterHeroId) =>
        ClanAPI.AcceptClanRequest(OwnClan, requesterUserId, requesterHeroId, Warn);

    public IAsyncOperation RejectClanRequest(string requesterUserId, string requesterHeroId) =>
        ClanAPI.RejectClanRequest(OwnClan, requesterUserId, requesterHeroId, Warn);

    /// <summary>
    /// The same call as an officer's rejection, with the player's own ids as the requester; the
    /// clan comes from the hero's state and not from the caller.
    /// </summary>
    public IAsyncOperation RejectMyClanRequest(Action<string> handleError) =>
        ClanAPI.RejectClanRequest(OwnClan, UserAPI.userId, HeroAPI.HeroId, handleError);

    public void RequestClanInfo(string clanId, ClanInfoHandler handler, Action<string> handleError) => ClanAPI.RequestClanInfo(clanId, answer =>
    {
        // A null answer is dropped, so the handler can count on having a clan.
        if (answer != null) handler(new(answer));
    }, handleError);

    public IAsyncOperation SetDescription(string description, Action onFail) => ClanAPI.SetDescription(OwnClan, description, WarnAnd(onFail));
    /// <summary>
    /// The new role is fixed and not counted up from the present one: up means vice, down means
    /// regular. ClanAccessChecker holds the matching rule, by which an admin can be moved neither
    /// way.
    /// </summary>
    public IAsyncOperation UpRole(string userId, string heroId) => ChangeRole(userId, heroId, nameof(ClanRoles.vice));
    public IAsyncOperation DownRole(string userId, string heroId) => ChangeRole(userId, heroId, nameof(ClanRoles.regular));
    public IAsyncOperation GreetHero(string targetUserId, string targetHeroId) => ClanAPI.GreetHero(ShownClan, targetUserId, targetHeroId, Warn);

    public IAsyncOperation TakeGreetings(Action<Rewards> onSuccess) =>
        ClanAPI.TakeGreetings(ShownClan, answer => onSuccess(ParseRewards(answer)), Warn);

    public IAsyncOperation RequestAutoAcceptChange(bool isAutoAccept, Action onFail) => ClanAPI.SetAutoAccept(ShownClan, isAutoAccept, WarnAnd(onFail));

    /// <summary>
    /// Reads resources and leaves the other parts of the rewards empty or zero. One entry with id
    /// "x" and count 5 gives one tuple of "x" and 5.
    /// </summary>
    private static Rewards ParseRewards(JsonNode? json) =>
        new([], [.. json.Items("resources").Select(resource => new ResourceValueTuple(resource.Text("id"), resource.Long("count")))], 0, 0, 0);

    private IAsyncOperation ChangeRole(string userId, string heroId, string role) => ClanAPI.ChangeRoleHero(ShownClan, userId, heroId, role, Warn);

    private void Warn(string error) => warningMessage.Show(SayFailure(error));

    /// <summary>
    /// Makes one error handler out of two steps: the player is warned first, then the caller can
    /// put back what it showed.
    /// </summary>
    private Action<string> WarnAnd(Action then) => error =>
    {
        Warn(error);
        then();
    };
}
