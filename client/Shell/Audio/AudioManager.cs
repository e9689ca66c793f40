using System.Collections;
using Engine.Loop;
using Engine.Sound;

namespace QMAudio;

/// <summary>A theme and the music written for it.</summary>
public record EnumAudioTuple(MusicTheme themeId, Track themeClip);

public sealed class AudioManager(
    IReadOnlyList<EnumAudioTuple> themes, Mixer audioMixer, MusicPlayer musicSource, GameLoop loop, float musicFadeOutTime = 1) : IAudioManager
{
    public const string MUSICVOLUME = "musicVolume", MISCVOLUME = "miscVolume";

    private readonly float _initialMusicSourceVolume = musicSource.Volume;
    private Routine? _change;

    public void SetMiscVolume(float value) => audioMixer.Set(MISCVOLUME, VolumeTodB(value));

    public void SetMusicVolume(float value) => audioMixer.Set(MUSICVOLUME, VolumeTodB(value));

    /// <summary>A change on its way is given up: the new one fades from whatever is heard just now.</summary>
    public void SetMusicTheme(MusicTheme themeId)
    {
        _change?.Stop();
        _change = loop.Routines.Run(Change(themes.FirstOrDefault(t => t.themeId == themeId)?.themeClip));
    }

    private static float VolumeTodB(float value) => 20 * MathF.Log10(Math.Max(0.0001f, value));

    private IEnumerator Change(Track? next)
    {
        if (musicSource.IsPlaying)
        {
            yield return Fade(musicSource.Volume, 0);
            musicSource.Stop();
        }
        musicSource.Track = next;
        if (next != null)
        {
            musicSource.Volume = 0;
            // Somewhere in the middle, or the player would hear the same beginning all day.
            musicSource.Play(Random.Shared.NextSingle());
            yield return Fade(0, _initialMusicSourceVolume);
        }
        musicSource.Volume = _initialMusicSourceVolume;
    }

    /// <summary>In the player's time, so that the music also changes while the game stands still.</summary>
    private IEnumerator Fade(float from, float to)
    {
        var begin = loop.RealNow;
        var length = musicFadeOutTime * Math.Abs(to - from) / _initialMusicSourceVolume;
        while (loop.RealNow - begin < length)
        {
            musicSource.Volume = float.Lerp(from, to, (float)(loop.RealNow - begin) / length);
            yield return null;
        }
    }
}
