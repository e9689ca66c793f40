/*
 * Puts the hero's dialogs into the scene, grouped under one object per topic, and registers the
 * services about troops that they share. Connectors sit on the same object as the dialogs they
 * serve.
 */
using Autofac;
using Engine.Scenes;
using Engine.Sound;
using QMAudio;
using Quillmere;
using UI.Barracks;
using UI.LevelUp;
using UI.Profile;
using UI.Stars;
using UI.Talents;
using UI.Troops;

namespace UI.HeroCreator;

public sealed class HeroArea : Area
{
    public override void AddTo(SceneObject root)
    {
        root.Add("class").Add(new ClassAdder { Id = "class_adder" });
        var profile = root.Add("profile");
        profile.Add<EquipmentSelectionDialog>();
        profile.Add<DivideArmyForm>();
        profile.Add<ConfirmDialog>();
        profile.Add<TalentTable>();
        profile.Add(new TalentsDialog { Id = "TalentsDialog" });
        profile.Add(new FullProfile { Id = "profile" });
        profile.Add<HeroProfileConnector>();
        var levels = root.Add("levels");
        levels.Add<LvlUpAnimation>();
        levels.Add(new LvlUpDialog { Id = "LvlUpDialog" });
        levels.Add<LvlUpConnector>();
        var barracks = root.Add("barracks");
        barracks.Add<ConfirmDialog>();
        // Without a registered SoundBoard the barracks simply get no audio source.
        barracks.Add(new Barrack { Id = "barracks", AudioSource = Engine.Project.Current.Scope.ResolveOptional<SoundBoard>()?.Source(Sounds.Muster) });
        // It looks for the Barrack on its own object and relies on finding it, so the two must
        // stay together.
        barracks.Add<BarracksConnector>();
        root.Add("stars").Add(new StarsComment { Id = "stars" });
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<TroopRoom>().SingleInstance();
        // Created along with the container, without waiting for anyone to ask for it.
        builder.RegisterType<ReserveBalancer>().SingleInstance().AutoActivate();
    }
}
