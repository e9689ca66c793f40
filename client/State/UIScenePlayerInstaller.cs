/*
 * Tells Autofac how to build the hero of the main scene: the content he draws on, the controllers
 * and the states. Every registration is a single instance, so whoever asks for an interface shares
 * one object with the rest. Controllers are created as soon as the container is built; content and
 * states wait until something needs them, often as a constructor argument of a controller.
 */
using Autofac;
using Containers;
using ContentManagers;
using Crafting;
using Engine.Painting;
using QMResources;
using QMStore;
using Skills;

namespace Player;

/// <summary>
/// The hero of the main interface scene: each entry into the game makes all of it anew, from the profile that was loaded
/// before. Scenes on top of that one share it.
/// </summary>
public sealed class UIScenePlayerInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        // Autofac fills constructors whatever the order of registration, but it lists several
        // services of one interface in that order. For ICatchUp this gives MiscController,
        // StateController, MissedGains, HeroLikeness, so swapping these calls would change it.
        InstallContent(builder);
        InstallControllers(builder);
        InstallStates(builder);
    }

    private static void InstallContent(ContainerBuilder builder)
    {
        // The lambda runs at the first request, not here. PictureTable is not registered in this
        // module, so the surrounding container has to provide it.
        builder.Register(c => new PictureNames(c.Resolve<PictureTable>().All.Keys)).SingleInstance();
        builder.RegisterType<StuffFactory>().As<IStuffFactory>().SingleInstance();
        builder.RegisterType<ResourceManager>().As<IResourceManager>().SingleInstance();
        builder.RegisterType<TroopFactory>().As<ITroopFactory>().SingleInstance();
        builder.RegisterType<TalentManager>().As<ITalentManager>().SingleInstance();
        // The interface and the class itself lead to the same object.
        builder.RegisterType<RecipesManager>().As<IRecipesManager>().AsSelf().SingleInstance();
        builder.Register(_ => LevelGates.Load()).SingleInstance();
        builder.RegisterType<ContentAwaiter>().As<IContentAwaiter>().SingleInstance();
    }

    /// <summary>Made with the scene, whether or not somebody asks for them: an event that nobody applies is lost.</summary>
    private static void InstallControllers(ContainerBuilder builder)
    {
        builder.RegisterType<ArmyController>().As<IArmyController>().SingleInstance().AutoActivate();
        // One object under two interfaces; two separate registrations would make two controllers,
        // each with its own state.
        builder.RegisterType<EquipmentController>().As<IEquipmentController>().As<IBagController>().SingleInstance().AutoActivate();
        builder.RegisterType<MiscController>().As<IMiscController>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<QuestsController>().As<IQuestsController>().SingleInstance().AutoActivate();
        builder.RegisterType<ResourcesController>().As<IResourcesController>().SingleInstance().AutoActivate();
        builder.RegisterType<SkillsController>().As<ISkillsController>().SingleInstance().AutoActivate();
        builder.RegisterType<StateController>().As<IStateController>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<TalentsController>().As<ITalentsController>().SingleInstance().AutoActivate();
        builder.RegisterType<StorageController>().As<IStorageController>().SingleInstance().AutoActivate();
        // The constructor of Store registers its event handlers, so without AutoActivate it would
        // hear nothing until somebody first asked for IStore.
        builder.RegisterType<Store>().As<IStore>().SingleInstance().AutoActivate();
    }

    private static void InstallStates(ContainerBuilder builder)
    {
        builder.RegisterType<HeroArmy>().As<IHeroArmy>().SingleInstance();
        // Equipment and bag are one object too, as with their controller.
        builder.RegisterType<HeroEquipment>().As<IHeroEquipment>().As<IHeroBag>().SingleInstance();
        builder.RegisterType<HeroResources>().As<IHeroResources>().SingleInstance();
        builder.RegisterType<HeroSkills>().As<IHeroSkills>().SingleInstance();
        builder.RegisterType<HeroStateHolder>().As<IHeroStateHolder>().SingleInstance();
        builder.RegisterType<HeroQuests>().As<IHeroQuests>().SingleInstance();
        builder.RegisterType<HeroTalents>().As<IHeroTalents>().SingleInstance();
        builder.RegisterType<HeroStorage>().SingleInstance();
        // Has no interface and is asked for by its class. It takes IStore and IHeroStateHolder
        // from this module, but INotifier has to come from outside.
        builder.RegisterType<StorageStateActionCreatorGenerators>().SingleInstance();
        builder.RegisterType<MissedGains>().AsSelf().As<ICatchUp>().SingleInstance(); // before the likeness, which is the better for it
        builder.RegisterType<HeroLikeness>().As<ICatchUp>().SingleInstance();
    }
}
