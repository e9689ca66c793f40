/*
 * Puts together the clan part of the game: AddTo builds the scene objects with their dialogs,
 * AddToHud adds what belongs to the HUD, and Load registers the services behind them with Autofac.
 * Each registration is a single instance, so dialogs, badges and controllers that ask for the same
 * service share its state. Those that must follow events from the start are also activated as soon
 * as the container is built.
 */
using Autofac;
using Engine.Scenes;
using Player;
using Quillmere;
using UI.Inventory;

namespace UI.Clans;

public sealed class ClanArea : Area
{
    public override void AddTo(SceneObject root)
    {
        // Dialogs that belong together sit on one scene object; the screens for heroes without a
        // clan, for other clans, the city hall and the siege get objects of their own.
        var clan = root.Add("clan");
        clan.Add<ConfirmDialog>();
        clan.Add(new ClanTabContent { Id = "clan_info_tab" });
        AddStorage(clan, new(StorageTypePrefix.Reward) { Id = "clan_storage_tab" });
        clan.Add(new ClanMainDialog { Id = "clan" });
        clan.Add<ClanTabConnector>();
        clan.Add<HeroLogController>();
        clan.Add(new ClanQuestTab { Id = "clan_quest_tab" });
        root.Add("no clan").Add(new NoClanDialog { Id = "no_clan_dialog" });
        root.Add("new clan").Add(new ClanCreationDialog { Id = "creation_clan_dialog" });
        root.Add("other clan").Add(new ClanInfoWindow { Id = "clan_info_window" });
        var hall = root.Add("city hall");
        AddStorage(hall, new(StorageTypePrefix.City) { Id = "hall_storage" });
        hall.Add(new Cityhall { Id = "cityhall" });
        var siege = root.Add("siege");
        siege.Add(new SiegeDialog { Id = "siege" });
        siege.Add<SiegeDialogConnector>();
        siege.Add<SiegeNews>();

        // Gives every storage dialog its own StoreDialog, ClanStoreController and StorageDesk on
        // the same scene object, so that the clan's storage and the city hall's do not share them.
        static void AddStorage(SceneObject at, ClanStorageDialog storage)
        {
            at.Add<StoreDialog>();
            at.Add<ClanStoreController>();
            at.Add<StorageDesk>();
            at.Add(storage);
        }
    }

    public override void AddToHud(SceneObject hud)
    {
        var clans = hud.Add("clans");
        clans.Add<OkDialog>();
        clans.Add(new ClanDispatcher { Id = nameof(ClanDispatcher) });
    }

    /// <summary>What follows events is made with the scene, whether or not somebody asks for it.</summary>
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<UserClanData>().SingleInstance();
        // One object stands behind both interfaces: whoever asks for the emitter and whoever
        // gathers all ICatchUp services get the same instance, with the same state.
        builder.RegisterType<UserClanDataEmitter>().As<IUserClanDataEmitter>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<ClanPrivilegesList>().As<IClanPrivilegesList>().SingleInstance().AutoActivate();
        builder.RegisterType<ClanAccessChecker>().As<IClanAccessChecker>().SingleInstance();
        builder.RegisterType<ClanController>().As<IClanController>().SingleInstance();
        builder.RegisterType<ClanContentAwaiter>().As<IClanContentAwaiter>().SingleInstance();
        // The badges are not activated, so each is made when it is first asked for.
        builder.RegisterType<ClanTabBadgeController>().SingleInstance();
        builder.RegisterType<ClanGreetBadge>().SingleInstance();
        builder.RegisterType<ClanTakeGreetingBadge>().SingleInstance();

        // The clan's storages and the city hall's have the same three layers, data, emitter and
        // controller, behind separate interfaces. Only the emitters are activated early and take
        // part in catching up.
        builder.RegisterType<ClanStoragesData>().As<IClanStorages>().SingleInstance();
        builder.RegisterType<CityhallStoragesData>().As<ICityhallStorages>().SingleInstance();
        builder.RegisterType<ClanStorageEmitter>().As<IClanStorageEmitter>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<CityhallStorageEmitter>().As<ICityhallStorageEmitter>().As<ICatchUp>().SingleInstance().AutoActivate();

        builder.RegisterType<ClanStorageController>().As<IClanStorageController>().SingleInstance();
        builder.RegisterType<CityhallStorageController>().As<ICityhallStorageController>().SingleInstance();

        // AsSelf is needed beside As, because naming an interface drops the default registration
        // under the class itself. The constructor subscribes to the clan's events, so without
        // AutoActivate the lines pushed before the log is first opened would be missed.
        builder.RegisterType<ClanLogController>().AsSelf().As<ICatchUp>().SingleInstance().AutoActivate();

        builder.RegisterType<ClanTasks>().As<IClanTasks>().SingleInstance();
        builder.RegisterType<ClanTasksController>().As<IClanTasksController>().SingleInstance().AutoActivate();
        builder.RegisterType<ClanTasksConnector>().SingleInstance().AutoActivate();
        builder.RegisterType<ClanTaskBadge>().SingleInstance();
    }
}
