namespace QMAudio;

/// <summary>The pieces of music the game knows; a location names its own.</summary>
public enum MusicTheme
{
    MAIN = 0,
    PROFILE = 1,
    HUMAN = 2,
    ELF = 3,
    ORC = 4,
    /// <summary>Silence.</summary>
    NONE = 5,
    BATTLE = 6,
}

/// <summary>The game's music and its two volumes.</summary>
public interface IAudioManager
{
    /// <summary>Effects and sounds of the interface, from 0 to 1.</summary>
    void SetMiscVolume(float value);
    /// <summary>Fades the music that plays into that of the theme.</summary>
    void SetMusicTheme(MusicTheme themeId);
    /// <summary>From 0 to 1.</summary>
    void SetMusicVolume(float value);
}
