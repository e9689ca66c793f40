using Engine.Scenes;

namespace UI.Clans;

/// <summary>Lets the window follow its clan.</summary>
public sealed class ClanTabConnector : Component
{
    private void Initialize(IUserClanDataEmitter clan, IClanContentAwaiter content)
    {
        var (tab, dialog) = (Object.Get<ClanTabContent>()!, Object.Get<ClanMainDialog>()!);
        content.Ready(() =>
        {
            tab.UpdateAllAccessableContent();
            clan.OnLoad += tab.UpdateAllAccessableContent;
        });
        clan.OnExit += dialog.GiveUp;
        clan.OnTitleUpdate += _ => tab.Refresh();
        clan.OnDescriptionUpdate += _ => tab.Info.Update();
        clan.OnAutoAcceptUpdated += _ => tab.AutoAccept.Update();
        clan.OnSiegeUpdate += tab.SiegeUpdateHandler;
        clan.OnRequestAccept += tab.RequestAcceptionHandler;
        clan.OnRequestAdd += tab.RequestAdditionHandler;
        clan.OnRequestReject += tab.RemoveHandler;
        clan.OnMemberRemove += tab.RemoveHandler;
        clan.OnMemberUpdate += tab.MemberUpdateHandler;
        clan.OnGreetingUpdated += _ => tab.Refresh();
        clan.OnGreetingRemoved += _ => tab.Refresh();
    }
}
