/*
 * Applies pushed messages about the hero's things to the bag and the worn things, then tells
 * listeners through events. Apart from additions, a handler first looks the thing up by the id in
 * the message and stops without an event when it is not found. The state is changed before the
 * event is raised, so listeners already see the new contents. Fatigue and upgrade messages also
 * give the thing a new id, under which later messages must find it.
 */
using System.Text.Json.Nodes;
using Containers;
using QMNet;

namespace Player;

public delegate void ThingEvent(Equipment thing);
/// <param name="delta">By how much the count of enhancements has changed; a failure takes some away.</param>
public delegate void ThingUpgradeEvent(Equipment thing, int delta);

public interface IEquipmentController
{
    event ThingEvent? OnThingTakenOff;
    event ThingEvent? OnThingPutOn;
    event ThingEvent? OnFatigueUpdated;
    event ThingUpgradeEvent? OnThingUpgraded;
}

public interface IBagController
{
    /// <summary>Also for things that were worn when they went.</summary>
    event ThingEvent? OnThingDropped;
    /// <summary>
    /// Raised once for each added thing, not once for the whole message.
    /// </summary>
    event ThingEvent? OnThingsAdded;
    event ThingUpgradeEvent? OnBagThingUpgraded;
}

/// <summary>Messages about things that the hero has not are somebody else's: a city storage may hold them.</summary>
public sealed class EquipmentController : IEquipmentController, IBagController
{
    private readonly IHeroBag _heroBag;
    private readonly IHeroEquipment _heroEquipment;
    private readonly IStuffFactory _stuffFactory;
    private readonly INotifier _notifier;

    public EquipmentController(IEventManager em, IHeroBag heroBag, IHeroEquipment heroEquipment, IStuffFactory stuffFactory, INotifier notifier)
    {
        (_heroBag, _heroEquipment, _stuffFactory, _notifier) = (heroBag, heroEquipment, stuffFactory, notifier);
        em.AddPersistentHandler("HeroEvents.ThingUpgradedEx", ThingUpgraded);
        em.AddPersistentHandler("HeroEvents.ThingDropped", ThingDropped);
        em.AddPersistentHandler("HeroEvents.ThingsAdded", ThingsAdded);
        em.AddPersistentHandler("HeroEvents.ThingTakenOff", ThingTakenOff);
        em.AddPersistentHandler("HeroEvents.ThingPutOn", ThingPutOn);
        em.AddPersistentHandler("HeroEvents.FatigueUpdated.v1", FatigueUpdated);
    }

    public event ThingEvent? OnThingDropped;
    public event ThingEvent? OnThingsAdded;
    public event ThingUpgradeEvent? OnBagThingUpgraded;
    public event ThingEvent? OnThingTakenOff;
    public event ThingEvent? OnThingPutOn;
    public event ThingEvent? OnFatigueUpdated;
    public event ThingUpgradeEvent? OnThingUpgraded;

    private void ThingsAdded(JsonNode message)
    {
        foreach (var json in message.Items("things"))
        {
            var thing = Equipment.ParseFromJson(json, _stuffFactory);
            _heroBag.PutStuffIntoBag(thing);
            OnThingsAdded?.Invoke(thing);
        }
    }

    private void ThingDropped(JsonNode message)
    {
        var id = message.Text("thingId");
        if (_heroBag.FindInBag(id) is { } thing) _heroBag.TakeStuffOutBag(thing);
        else if ((thing = _heroEquipment.FindInEquipment(id)) != null) _heroEquipment.DropStuffFromEquipment(thing.slot);
        else return;
        OnThingDropped?.Invoke(thing);
        // Any other reason gives null, and the thing goes without a notice.
        var notice = message.Text("reason") switch { "broken-thing" => "stuff.broke", "quest" => "quests.thing-withdrawal", _ => null };
        if (notice != null) _notifier.Notify(Say(notice).Fill(thing.template.Name));
    }

    private void ThingTakenOff(JsonNode message)
    {
        if (_heroEquipment.FindInEquipment(message.Text("thingId")) is not { } thing) return;
        // TakeOff empties the place and puts the thing into the bag, but leaves IsEquipped alone,
        // so the flag is set here before listeners are told.
        _heroEquipment.TakeOff(thing.slot);
        thing.IsEquipped = false;
        OnThingTakenOff?.Invoke(thing);
    }

    private void ThingPutOn(JsonNode message)
    {
        if (_heroBag.FindInBag(message.Text("thingId")) is not { } thing) return;
        // PutOn overwrites the place and does not return its former thing to the bag, so that
        // one's ThingTakenOff has to be handled first.
        _heroEquipment.PutOn(thing);
        thing.IsEquipped = true;
        OnThingPutOn?.Invoke(thing);
    }

    private void FatigueUpdated(JsonNode message)
    {
        // Found by the old id: with parentId "a" and thingId "b", the thing is "a" here and "b"
        // after UpdateFatigue.
        if (_heroEquipment.FindInEquipment(message.Text("parentId")) is not { } thing) return;
        thing.UpdateFatigue(message);
        OnFatigueUpdated?.Invoke(thing);
    }

    private void ThingUpgraded(JsonNode message)
    {
        var id = message.Text("parentId");
        // Kept apart from the worn search because it later decides which of the two events is
        // raised.
        var carried = _heroBag.FindInBag(id);
        if ((carried ?? _heroEquipment.FindInEquipment(id)) is not { } thing) return;
        // New count minus old: from 3 to 2 gives -1.
        var delta = thing.Upgrade(message.Child("thing"));
        if (carried != null) OnBagThingUpgraded?.Invoke(thing, delta);
        else OnThingUpgraded?.Invoke(thing, delta);
    }
}
