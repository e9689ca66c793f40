/*
 * Each setter keeps the value in a field for reading, writes it to the stored settings and passes
 * it on to whatever it affects: the audio manager, the game loop or the listeners of the chat
 * event.
 */
using Engine.Loop;
using Engine.Settings;
using QMAudio;

/// <summary>Keeps the player's choices between runs; making it puts them into effect.</summary>
public sealed class PersistentGameSettings : IGameSettings
{
    /// <summary>
    /// The choices are stored under these names; under a changed name an earlier choice is no
    /// longer found.
    /// </summary>
    private const string MusicKey = "musicVolume", MiscKey = "miscVolume", ChatKey = "enableChatMessageShow", FramesKey = "energySaving";
    private const int AllFrames = 60, FewFrames = 30;

    private readonly StoredSettings _stored;
    private readonly IAudioManager _audio;
    private readonly GameLoop _loop;
    private float _musicVolume, _miscVolume;
    private bool _showsChat;
    private int _framesPerSecond;

    public PersistentGameSettings(StoredSettings stored, IAudioManager audio, GameLoop loop)
    {
        (_stored, _audio, _loop) = (stored, audio, loop);
        // Goes through the properties, not the fields, so that sound and frame limit take effect
        // at once. This also writes defaults back to the store.
        MusicVolume = stored.GetFloat(MusicKey, 0.5f);
        MiscVolume = stored.GetFloat(MiscKey, 0.5f);
        EnableChatMessageShow = stored.GetInt(ChatKey, 1) > 0;
        // A stored number of zero or less counts as no choice and gives 60.
        FramesPerSecond = stored.GetInt(FramesKey) is > 0 and var frames ? frames : AllFrames;
    }

    public event BoolEvent? OnChatSettingsChanged;

    public float MusicVolume
    {
        get => _musicVolume;
        set
        {
            _stored.Set(MusicKey, _musicVolume = value);
            _audio.SetMusicVolume(value);
        }
    }

    public float MiscVolume
    {
        get => _miscVolume;
        set
        {
            _stored.Set(MiscKey, _miscVolume = value);
            _audio.SetMiscVolume(value);
        }
    }

    public bool EnergySaving
    {
        // Derived from the frame rate, not stored by itself: any stored rate below 60, such as 45,
        // reads as saving.
        get => FramesPerSecond < AllFrames;
        set => FramesPerSecond = value ? FewFrames : AllFrames;
    }

    public bool EnableChatMessageShow
    {
        get => _showsChat;
        set
        {
            // Set before the event, so that a listener who reads the property gets the new value.
            // The event also comes when the value is the same as before.
            _showsChat = value;
            OnChatSettingsChanged?.Invoke(value);
            _stored.Set(ChatKey, value ? 1 : 0);
        }
    }

    private int FramesPerSecond
    {
        get => _framesPerSecond;
        set
        {
            _stored.Set(FramesKey, _framesPerSecond = value);
            _loop.FrameLimit = value;
        }
    }
}
