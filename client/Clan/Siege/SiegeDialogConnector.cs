using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;

namespace UI.Clans;

/// <summary>Lets the dialog follow the hero, its clan and the city.</summary>
public sealed class SiegeDialogConnector : Component
{
    private void Initialize(IResourcesController resourceController, IStateController stateController, IUserClanDataEmitter clan, IEventManager network, SceneHost scenes)
    {
        var siegeDialog = Object.Get<SiegeDialog>()!;
        resourceController.OnResourcesUpdated += siegeDialog.UpdatePriceHolder;
        stateController.OnClanUpdated += siegeDialog.UpdatePriceHolder;
        clan.OnSiegeUpdate += _ => siegeDialog.AskAnew();
        // The clan is also loaded again after a break, in which these may have been lost.
        clan.OnLoad += siegeDialog.AskAnew;
        network.AddPersistentHandler("CityEvents.OwnerUpdated", _ => siegeDialog.AskAnew());
        While(() => scenes.Opened += Prepare, () => scenes.Opened -= Prepare);
    }

    /// <summary>What takes long, and is the same for all cities, is there before the player asks for it.</summary>
    private static void Prepare(Scene scene)
    {
        if (scene.Name != SceneNames.City) return;
        SiegeScenery.Prepare();
        SiegeAPI.RequestOptions(_ => { }, _ => { });
    }
}
