namespace UI.Clans;

/// <summary>Tells what has changed in the hero's clan; <see cref="UserClanData"/> holds it already.</summary>
public interface IUserClanDataEmitter
{
    bool IsLoaded { get; }
    /// <summary>What is loaded is the clan that the hero is in now, and not the one before.</summary>
    bool IsCurrent { get; }
    /// <summary>Why it could not be loaded, for the player.</summary>
    string Error { get; }
    /// <summary>Asks again for a clan that could not be had, or not as it is now.</summary>
    void Refresh();

    /// <summary>All of it may be different now.</summary>
    event OnVoidHandler? OnLoad;
    event OnVoidHandler? OnLoadFailed;
    /// <summary>The hero is in no clan any more.</summary>
    event OnVoidHandler? OnExit;
    event OnStringHandler? OnTitleUpdate;
    event OnSiegeUpdateHandler? OnSiegeUpdate;
    event OnStringHandler? OnDescriptionUpdate;
    event OnClanRequestDataHandler? OnRequestAdd;
    /// <summary>This and the next two with the id of the hero.</summary>
    event OnStringHandler? OnRequestReject;
    event OnStringHandler? OnRequestAccept;
    event OnStringHandler? OnMemberRemove;
    event OnClanMemberDataHandler? OnMemberUpdate;
    event GreetingEvent? OnGreetingUpdated;
    event GreetingEvent? OnGreetingRemoved;
    event Action<bool>? OnAutoAcceptUpdated;
}
