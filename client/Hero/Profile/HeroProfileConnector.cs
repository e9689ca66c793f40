/*
 * Subscribes the profile's models to the controllers' events, so that pushed changes reach the
 * pages without the dialog asking for them. One event may feed several models: a change of skills
 * goes to the equipment, the bag, the army and the statistics.
 */
using Engine.Scenes;
using Player;

namespace UI.Profile;

/// <summary>Carries what is pushed to the pages of the profile. They live as long as those who tell of it.</summary>
public sealed class HeroProfileConnector : Component
{
    private void Initialize(ISkillsController skills, IEquipmentController equipment, IBagController bag, IStateController state, IArmyController army)
    {
        // The models are read from the profile here, once, so its own Initialize must have run
        // before this one.
        var profile = Object.Get<FullProfile>()!;
        var (worn, carried) = (profile.Equipment, profile.Bag);
        skills.OnSkillsUpdated += worn.OwnSkillsUpdated;
        // One handler serves putting on, taking off and wear, because UpdateThing uses the thing
        // just to find the slot and then reads afresh what is worn there.
        equipment.OnThingPutOn += worn.UpdateThing;
        equipment.OnThingTakenOff += worn.UpdateThing;
        equipment.OnFatigueUpdated += worn.UpdateThing;
        equipment.OnThingUpgraded += (thing, _) => worn.UpdateThing(thing);
        // Nothing worn has changed here, but the thing lost may have been the better one that lit
        // the slot's mark.
        bag.OnThingDropped += worn.UpdateThing;
        bag.OnThingsAdded += worn.ThingAdded;
        state.OnLevelUpped += worn.LevelUpped;

        skills.OnSkillsUpdated += carried.HeroUpdated;
        equipment.OnThingPutOn += carried.ThingDropped;
        equipment.OnThingTakenOff += carried.ThingTakenOff;
        bag.OnThingDropped += carried.ThingDropped;
        bag.OnThingsAdded += carried.ThingAdded;
        bag.OnBagThingUpgraded += (thing, _) => carried.ThingUpgraded(thing);
        state.OnLevelUpped += carried.HeroUpdated;

        army.OnTroopsUpdate += _ => profile.OnTroopsUpdate();
        army.OnReserveUpdate += _ => profile.OnReserveUpdate();
        // UpdateHint leaves the chosen troop alone, while TroopsUpdate below rebuilds the slots
        // and chooses the first troop again.
        army.OnSubordinationUpdate += profile.Army.UpdateHint;
        skills.OnSkillsUpdated += profile.Army.TroopsUpdate;

        skills.OnSkillsUpdated += profile.Statistics.Update;
        state.OnLevelUpped += profile.Statistics.Update;
    }
}
