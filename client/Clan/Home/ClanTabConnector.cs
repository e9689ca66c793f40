/*
 * Ties the events of the clan to the page that shows it. A full load refills everything, while
 * single events go to the narrowest handler that covers them. When the hero leaves the clan, the
 * window is closed if it is open.
 */
using Engine.Scenes;
using Player;

namespace UI.Clans;

/// <summary>Lets the window follow its clan.</summary>
public sealed class ClanTabConnector : Component
{
    private void Initialize(IUserClanDataEmitter clan, IClanContentAwaiter content, IStateController state)
    {
        var (tab, dialog) = (Object.Get<ClanTabContent>()!, Object.Get<ClanMainDialog>()!);
        // Loads are followed only from the moment the content is ready, so the first fill is
        // called directly and does not wait for another OnLoad.
        content.Ready(() =>
        {
            tab.UpdateAllAccessableContent();
            clan.OnLoad += tab.UpdateAllAccessableContent;
        });
        // Until another clan is loaded, nothing of the one before is shown.
        state.OnClanUpdated += tab.Refresh;
        content.OnFailed += tab.Refresh;
        clan.OnExit += dialog.GiveUp;
        clan.OnTitleUpdate += _ => tab.Refresh();
        // Also ends the state in which a saved text is shown in place of the server's.
        clan.OnDescriptionUpdate += _ => tab.Info.Update();
        clan.OnAutoAcceptUpdated += _ => tab.AutoAccept.Update();
        clan.OnRequestAccept += tab.RequestAcceptionHandler;
        clan.OnRequestAdd += tab.RequestAdditionHandler;
        clan.OnRequestReject += tab.RemoveHandler;
        clan.OnMemberRemove += tab.RemoveHandler;
        clan.OnMemberUpdate += tab.MemberUpdateHandler;
        clan.OnGreetingUpdated += _ => tab.Refresh();
        clan.OnGreetingRemoved += _ => tab.Refresh();
    }
}
