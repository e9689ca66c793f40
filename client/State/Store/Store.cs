/*
 * Keeps the state in a StateStore, where Dispatch runs State.Reduce and publishes the result to
 * whoever watches States. Store feeds it from the server: its constructor registers three
 * handlers, each of which turns a message into one action.
 */
using Containers;
using QMNet;
using R3;

namespace QMStore;

public interface IStore
{
    StateStore GlobalStore { get; }
}

/// <summary>Holds one state that only actions change.</summary>
public sealed class StateStore
{
    private readonly ReactiveProperty<State> _state = new(new());

    /// <summary>Begins with the current state. Who shows one part of it: States.Select(s => s.QuestRewards).DistinctUntilChanged().</summary>
    public Observable<State> States => _state;
    public State GetState() => _state.Value;

    public IAction Dispatch(IAction action)
    {
        // Reduce makes a new State each time, but records compare by value and ReactiveProperty
        // passes over an equal value, so an action that alters nothing wakes no watcher.
        _state.Value = State.Reduce(_state.Value, action);
        return action;
    }
}

public sealed class Store : IStore
{
    public Store(IStuffFactory stuffFactory, IEventManager eventManager)
    {
        eventManager.AddPersistentHandler("HeroEvents.StorageThingsAdded", m =>
            GlobalStore.Dispatch(new UpsertThingsIntoStorage(m.Text("scope"), StorageParser.ParseThings(m, stuffFactory))));
        eventManager.AddPersistentHandler("HeroEvents.StorageThingRemoved", m =>
            GlobalStore.Dispatch(new RemoveThingFromStorage(m.Text("scope"), m.Text("thingId"))));
        eventManager.AddPersistentHandler("HeroEvents.StorageResourcesUpdated", m =>
            GlobalStore.Dispatch(new UpdateResourcesInStorage(m.Text("scope"), StorageParser.ParseResources(m))));
    }

    public StateStore GlobalStore { get; } = new();
}
