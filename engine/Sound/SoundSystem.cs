using System.Diagnostics;
using Engine.Loop;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>All that is heard. The device is opened and the sounds are made on other threads while the game goes on.</summary>
public sealed class SoundSystem : IDisposable
{
    private readonly GameLoop _loop;
    private readonly string _effects;
    private bool _works, _disposed;

    /// <param name="effects">The file of a score whose sections are the short sounds.</param>
    /// <param name="musicChannel">The mixer's channel of the music.</param>
    /// <param name="effectsChannel">That of all other sounds.</param>
    public SoundSystem(GameLoop loop, string effects, string musicChannel, string effectsChannel)
    {
        (_loop, _effects) = (loop, effects);
        Music = new(() => Mixer.Gain(musicChannel));
        Effects = new(() => Mixer.Gain(effectsChannel));
        Mixer.Changed += Music.ApplyVolume;
        Mixer.Changed += Effects.ApplyVolume;
        loop.Framed += Feed;
    }

    public Mixer Mixer { get; } = new();
    public MusicPlayer Music { get; }
    public SoundBoard Effects { get; }

    /// <summary>
    /// Returns at once; until all is ready, and for the whole run if there is no device, the game is silent. It begins when
    /// the first frame has been shown, which must not wait for the sake of sound.
    /// </summary>
    public void Open() => _loop.Post(() => _loop.Post(() => Task.Run(Prepare)));

    public void Dispose()
    {
        (_disposed, _works) = (true, false);
        _loop.Framed -= Feed;
        Music.Close();
        Effects.Close();
    }

    private void Feed()
    {
        if (_works) Music.Feed();
    }

    private void Prepare()
    {
        try
        {
            SoundEffect.Initialize();
            _loop.Post(() => _works = !_disposed);
            var watch = Stopwatch.StartNew();
            var rendered = SoundBoard.Render(Score.Read(Path.GetFileName(_effects), File.ReadAllText(_effects)));
            _loop.Post(() =>
            {
                if (_disposed) return;
                Effects.Fill(rendered);
                // The sound device has them now. On a screen at rest nothing would ever clear away what they leave behind.
                _loop.Post(() => Task.Run(Memory.Trim));
            });
            Log.Info($"{rendered.Count} sounds of {rendered.Sum(r => r.Value.Length) >> 10} KB made in {watch.ElapsedMilliseconds} ms");
        }
        catch (NoAudioHardwareException) { Log.Info("There is no sound device; the game stays silent."); }
        catch (Exception error) { Log.Exception(error); }
    }
}
