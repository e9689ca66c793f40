using Engine.Scenes;
using Player;

namespace UI.Profile;

/// <summary>Carries what is pushed to the pages of the profile. They live as long as those who tell of it.</summary>
public sealed class HeroProfileConnector : Component
{
    private void Initialize(ISkillsController skills, IEquipmentController equipment, IBagController bag, IStateController state)
    {
        var worn = Object.Get<FullProfile>()!.Equipment;
        skills.OnSkillsUpdated += worn.OwnSkillsUpdated;
        equipment.OnThingPutOn += worn.UpdateThing;
        equipment.OnThingTakenOff += worn.UpdateThing;
        equipment.OnFatigueUpdated += worn.UpdateThing;
        equipment.OnThingUpgraded += (thing, _) => worn.UpdateThing(thing);
        bag.OnThingDropped += worn.UpdateThing;
        bag.OnThingsAdded += worn.ThingAdded;
        state.OnLevelUpped += worn.RefreshBadges;
    }
}
