using Engine.Widgets;
using Player;
using Utils.WebRequest;

namespace UI.Clans;

/// <summary>Makes the rows of the clan, with what this hero may do about each other one. What comes of it the server tells.</summary>
public sealed class ClanMemberOrders(
    IHeroStateHolder heroState, UserClanData clanData, IClanController clanController, IClanAccessChecker access, IWarningMessage warningMessage,
    ClanMainDialog dialog, ConfirmDialog confirmDialog)
{
    public ClanMemberItem Make(ClanMemberData member) => new(ClanAbstractItemData.Of(member), ButtonsFor(member));

    public void Update(ClanMemberItem row, ClanMemberData member) => row.UpdateData(ClanAbstractItemData.Of(member), ButtonsFor(member));

    public ClanMemberItem Make(ClanRequestData hero) => new(
        ClanAbstractItemData.Of(new(hero, ClanMemberItem.Recruit)),
        new("accept", access.CanAcceptRequests(), Ordering(clanController.AcceptClanRequest)),
        new("reject", access.CanAcceptRequests(), Ordering(clanController.RejectClanRequest)));

    private ClanItemButtonData[] ButtonsFor(ClanMemberData member)
    {
        var role = member.RoleId;
        return
        [
            new("promote", access.CanChangeRole() && access.CanBePromoted(role), Ordering(clanController.UpRole)),
            new("demote", access.CanChangeRole() && access.CanBeDemoted(role), Ordering(clanController.DownRole)),
            heroState.Identity.IsPlayersHero(member.HeroId)
                ? new("leave", true, AskToLeave)
                : new("kick", access.CanKick() && access.CanBeKicked(role), AskToKick),
        ];
    }

    private Action<ClanMemberItem> Ordering(Func<string, string, IAsyncOperation> order) =>
        row => dialog.Give(() => order(row.HeroData.UserId, row.HeroData.HeroId));

    private void AskToKick(ClanMemberItem row) => confirmDialog.Show(
        Say("clan.kick.header"), Say("clan.kick.message").Fill(Markup.Escape(row.HeroData.Name)), Say("account.yes"),
        () => Ordering(clanController.KickFromClan)(row));

    private void AskToLeave(ClanMemberItem row)
    {
        if (heroState.Clan.ClanInfo.IsAdmin)
            confirmDialog.Show(Say("clan.disband-header"), Say("clan.disband-message"), Say("clan.button.disband"), () => LeaveOrDisbandClan(isLeader: true));
        else confirmDialog.Show(Say("clan.leave-header"), Say("clan.leave-message"), Say("clan.button.leave"), () => LeaveOrDisbandClan(isLeader: false));
    }

    /// <summary>Its leader cannot leave a clan, only end it, and not while others count on it.</summary>
    /// <param name="isLeader">When he was asked: who becomes it meanwhile has not agreed to end the clan.</param>
    private void LeaveOrDisbandClan(bool isLeader)
    {
        if (!isLeader) dialog.Give(clanController.LeaveClan);
        else if (clanData.GetMembers().Count + clanData.GetRequests().Count < 2) dialog.Give(clanController.DisbandClan);
        else warningMessage.Show(Say("clan.disband-error"));
    }
}
