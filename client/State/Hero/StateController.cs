/*
 * Carries the server's messages about level, experience, shield, mana, place and clan into the
 * shared IHeroStateHolder. The state is written before the event is raised, because listeners get
 * no arguments and read the holder again. Stats and Location are immutable records, so a change
 * replaces the record and keeps the fields it does not name. MoveTo and CatchUp bring in what was
 * learned without a message, through the same state and events.
 */
using QMNet;
using QMNet.Analytics;

namespace Player;

public delegate void StateEvent();

/// <summary>Tells of changes of the hero's core state; who listens reads <see cref="IHeroStateHolder"/> again.</summary>
public interface IStateController
{
    event StateEvent? OnLevelBoundsUpdated;
    event StateEvent? OnLocationEntered;
    event StateEvent? OnExperienceAdded;
    event StateEvent? OnShieldChanged;
    event StateEvent? OnCityEntered;
    event StateEvent? OnClanUpdated;
    event StateEvent? OnLevelUpped;
    event StateEvent? OnCityLeft;
    /// <summary>For whoever has learned in another way where the hero is: the event of it may be lost, or still to come.</summary>
    void MoveTo(Location place);
}

public sealed class StateController : IStateController, ICatchUp
{
    private readonly IHeroStateHolder _state;

    public StateController(IEventManager em, IHeroStateHolder state)
    {
        _state = state;
        em.AddPersistentHandler("HeroEvents.LevelBoundsUpdated", m =>
        {
            state.Stats = state.Stats with { ExperienceLower = m.Long("lowerLevelBound"), ExperienceUpper = m.Long("upperLevelBound") };
            OnLevelBoundsUpdated?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.LocationEntered", m =>
        {
            // Leaves CityId at its default of empty, so entering a location also takes the hero
            // out of any city.
            state.Location = new(m.Text("locationId"));
            OnLocationEntered?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.ExperienceAdded", m =>
        {
            // Experience comes as a gain to be added, while the bounds, shield and mana come as
            // new values.
            state.Stats = state.Stats with { Experience = state.Stats.Experience + m.Long("value") };
            OnExperienceAdded?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.ShieldChanged", m =>
        {
            state.Stats = state.Stats with { ShieldDuration = m.Long("duration") };
            OnShieldChanged?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.CityEntered", m =>
        {
            state.Location = new(m.Text("locationId"), m.Text("cityId"));
            OnCityEntered?.Invoke();
        });
        // No event goes with mana; whoever shows it has to read Stats by itself.
        em.AddPersistentHandler("HeroEvents.ManaUpdated", m => state.Stats = state.Stats with { ManaValue = m.Int("value") });
        em.AddPersistentHandler("HeroEvents.ClanUpdated", m => TakeClan(new(m.Child("clan"))));
        em.AddPersistentHandler("HeroEvents.LevelUpped", m =>
        {
            // The value is the number of levels gained: level 4 and a value of 1 give 5.
            var level = state.Stats.Level + m.Int("value");
            AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.LevelUpped, new(level));
            state.Stats = state.Stats with { Level = level };
            OnLevelUpped?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.CityLeft", _ =>
        {
            // The hero stays at the same location, so only the city is cleared.
            state.Location = state.Location with { CityId = "" };
            OnCityLeft?.Invoke();
        });
    }

    public event StateEvent? OnLevelBoundsUpdated;
    public event StateEvent? OnLocationEntered;
    public event StateEvent? OnExperienceAdded;
    public event StateEvent? OnShieldChanged;
    public event StateEvent? OnCityEntered;
    public event StateEvent? OnClanUpdated;
    public event StateEvent? OnLevelUpped;
    public event StateEvent? OnCityLeft;

    /// <summary>
    /// A clan may have answered: the hero hears of it as if it were now, also when it stands where it stood. It may have asked and
    /// been turned down meanwhile.
    /// </summary>
    public void CatchUp(Action<bool> done)
    {
        TakeClan(new(HeroAPI.PlayerJSON.Child("clan")));
        done(true);
    }

    public void MoveTo(Location place)
    {
        var before = _state.Location;
        // Records compare by value, so a place already known from the server's event raises
        // nothing a second time.
        if (place == before) return;
        _state.Location = place;
        // From location A to city c in B, both OnLocationEntered and OnCityEntered are raised, in
        // that order. From a city in A to A itself only OnCityLeft is, and between two cities of A
        // only OnCityEntered.
        if (place.LocationId != before.LocationId) OnLocationEntered?.Invoke();
        else if (!place.IsInCity) OnCityLeft?.Invoke();
        if (place.IsInCity) OnCityEntered?.Invoke();
    }

    private void TakeClan(PlayerClanInfo clan)
    {
        // The setter moves the former value to PrevClanInfo, even when the new one is equal, so
        // assign just once per change.
        _state.Clan.ClanInfo = clan;
        OnClanUpdated?.Invoke();
    }
}
