namespace QMStore;

/// <summary>Something that changes the state of the store.</summary>
public interface IAction;

public sealed record AddQuestRewards(Rewards Rewards) : IAction;
public sealed record RemoveQuestRewards(int Index) : IAction;
public sealed record SetStorage(Storage Storage) : IAction;
public sealed record SetStorageError(string Message) : IAction;
public sealed record SetIsLoading(bool IsLoading) : IAction;
public sealed record RemoveThingFromStorage(string StorageId, string ThingId) : IAction;
public sealed record UpsertThingsIntoStorage(string StorageId, IReadOnlyDictionary<string, Equipment> Things) : IAction;
/// <param name="Resources">The changes, not the new amounts.</param>
public sealed record UpdateResourcesInStorage(string StorageId, IReadOnlyDictionary<string, long> Resources) : IAction;
