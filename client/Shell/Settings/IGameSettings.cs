public delegate void BoolEvent(bool value);

/// <summary>What the player has chosen for this device. Takes effect at once.</summary>
public interface IGameSettings
{
    /// <summary>From 0 to 1.</summary>
    float MusicVolume { get; set; }
    /// <summary>Effects and sounds of the interface, from 0 to 1.</summary>
    float MiscVolume { get; set; }
    bool EnergySaving { get; set; }
    /// <summary>Chat messages appear over the game.</summary>
    bool EnableChatMessageShow { get; set; }
    event BoolEvent? OnChatSettingsChanged;
}
