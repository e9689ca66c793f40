using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>Plays one sound of the board at a time. Add it to a component's life, or a repeated sound never ends.</summary>
public sealed class SoundSource : IDisposable
{
    private readonly SoundBoard _board;
    private SoundEffectInstance? _instance;

    internal SoundSource(SoundBoard board) => _board = board;

    /// <summary>What is played next.</summary>
    public string Sound { get; set; } = "";
    public bool Loop { get; set; }
    public float Volume { get; set { field = value; Apply(); } } = 1;
    /// <summary>1 as it is, 2 an octave higher.</summary>
    public float Pitch { get; set { field = value; Apply(); } } = 1;
    public bool IsPlaying => _instance is { State: SoundState.Playing };

    public void Play()
    {
        Stop();
        _instance = _board.Begin(this);
        if (_instance == null) return;
        _instance.IsLooped = Loop;
        Apply();
        _instance.Play();
    }

    public void Stop()
    {
        _instance?.Dispose();
        _instance = null;
    }

    public void Dispose() => Stop();

    internal void Apply()
    {
        if (_instance == null) return;
        _instance.Volume = Math.Clamp(Volume, 0, 1) * _board.Gain;
        _instance.Pitch = SoundBoard.Octaves(Pitch);
    }
}
