using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>The short sounds, by name. Until they are made, and without a sound device, nothing is heard.</summary>
public sealed class SoundBoard(Func<float> gain)
{
    private readonly Dictionary<string, SoundEffect> _sounds = [];
    private readonly List<SoundSource> _playing = [];

    /// <param name="volume">From 0 to 1.</param>
    /// <param name="pitch">1 as it is, 2 an octave higher.</param>
    /// <param name="pan">From -1 (left) to 1 (right).</param>
    public void Play(string name, float volume = 1, float pitch = 1, float pan = 0)
    {
        if (_sounds.TryGetValue(name, out var sound))
            sound.Play(Math.Clamp(volume, 0, 1) * gain(), Octaves(pitch), Math.Clamp(pan, -1, 1));
    }

    /// <summary>A place from which one sound at a time comes; it can be repeated, changed and stopped while it sounds.</summary>
    public SoundSource Source(string name = "") => new(this) { Sound = name };

    internal static float Octaves(float pitch) => Math.Clamp(MathF.Log2(Math.Max(pitch, 0.01f)), -1, 1);

    internal float Gain => gain();

    internal SoundEffectInstance? Begin(SoundSource source)
    {
        _playing.RemoveAll(s => !s.IsPlaying);
        if (!_sounds.TryGetValue(source.Sound, out var sound)) return null;
        _playing.Add(source);
        return sound.CreateInstance();
    }

    internal void ApplyVolume()
    {
        foreach (var source in _playing) source.Apply();
    }

    /// <summary>Calculates every section of the score; takes a while.</summary>
    internal static Dictionary<string, byte[]> Render(Score score) =>
        score.Sections.ToDictionary(name => name, name => Render(score.Tune(name)));

    internal void Fill(Dictionary<string, byte[]> rendered)
    {
        foreach (var (name, samples) in rendered) _sounds[name] = new SoundEffect(samples, Instrument.Rate, AudioChannels.Mono);
    }

    internal void Close()
    {
        foreach (var source in _playing.ToArray()) source.Stop();
        foreach (var sound in _sounds.Values) sound.Dispose();
        _sounds.Clear();
    }

    private static byte[] Render(Tune tune)
    {
        const int Unheard = 30;
        var samples = new List<short>();
        var stereo = new short[Instrument.Rate / 10];
        var performance = new Performance(tune, repeats: false);
        do
        {
            performance.Render(stereo);
            for (var i = 0; i < stereo.Length; i += 2) samples.Add((short)((stereo[i] + stereo[i + 1]) / 2));
        } while (!performance.IsOver || stereo.Any(s => Math.Abs((int)s) > Unheard));
        return MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(samples)).ToArray();
    }
}
