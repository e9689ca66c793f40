using Engine.Scenes;
using Player;
using QMNet;

namespace UI.Clans;

/// <summary>Lets the dialog follow the hero, its clan and the city.</summary>
public sealed class SiegeDialogConnector : Component
{
    private void Initialize(IResourcesController resourceController, IStateController stateController, IUserClanDataEmitter clan, IEventManager network)
    {
        var siegeDialog = Object.Get<SiegeDialog>()!;
        resourceController.OnResourcesUpdated += siegeDialog.UpdatePriceHolder;
        While(() => stateController.OnClanUpdated += siegeDialog.UpdatePriceHolder, () => stateController.OnClanUpdated -= siegeDialog.UpdatePriceHolder);
        clan.OnSiegeUpdate += _ => siegeDialog.AskAnew();
        // The clan is also loaded again after a break, in which these may have been lost.
        clan.OnLoad += siegeDialog.AskAnew;
        network.AddPersistentHandler("CityEvents.OwnerUpdated", _ => siegeDialog.AskAnew());
    }
}
