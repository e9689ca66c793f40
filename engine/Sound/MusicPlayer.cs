using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>
/// The one player of music. It repeats its track without end. The music is made on another thread a moment before it is
/// heard, so that a track begins at once and takes no room. Without a sound device it goes through the same motions.
/// </summary>
public sealed class MusicPlayer
{
    /// <summary>
    /// The first piece is short, so that the track begins at once. The others last two seconds: to wake a thread for each
    /// third of a second costs as much as the music. Two ahead bridge any long frame.
    /// </summary>
    private const int FirstPiece = 2 * Instrument.Rate / 3, Piece = 2 * Instrument.Rate * 2, Ahead = 2;
    private readonly Func<float> _gain;
    private readonly byte[] _samples = new byte[Piece * sizeof(short)];
    private int _rendered;
    private DynamicSoundEffectInstance? _output;
    private Performance? _performance;
    private Task<Performance>? _rendering;
    private float _volume = 1;
    private float _from;
    /// <summary>Counts the starts and stops: what was made for an earlier one is thrown away.</summary>
    private int _turn, _renderingTurn;

    /// <param name="gain">The strength of the channel that the player belongs to.</param>
    public MusicPlayer(Func<float> gain) => _gain = gain;

    public Track? Track { get; set; }
    public bool IsPlaying { get; private set; }

    /// <summary>From 0 to 1, beside the volume of the channel.</summary>
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = Math.Clamp(value, 0, 1);
            ApplyVolume();
        }
    }

    /// <param name="from">Where to begin, as a part of the track.</param>
    public void Play(float from = 0)
    {
        Stop();
        (IsPlaying, _from) = (Track != null, from);
    }

    public void Stop()
    {
        IsPlaying = false;
        _turn++;
        _performance = null;
        _output?.Stop();
    }

    internal void ApplyVolume()
    {
        if (_output != null) _output.Volume = _volume * _gain();
    }

    /// <summary>Hands on what has been made and asks for more. Called once a frame while there is a device.</summary>
    internal void Feed()
    {
        if (_rendering is { IsCompleted: false }) return;
        if (_rendering != null && _renderingTurn == _turn) Submit(_rendering);
        _rendering = null;
        if (!IsPlaying || _gain() == 0 || _output?.PendingBufferCount >= Ahead) return;
        var (track, from, performance) = (Track!, _from, _performance);
        _renderingTurn = _turn;
        _rendered = (performance == null ? FirstPiece : Piece) * sizeof(short);
        _rendering = Task.Run(() =>
        {
            performance ??= Begin(track.Tune, from);
            performance.Render(MemoryMarshal.Cast<byte, short>(_samples.AsSpan(0, _rendered)));
            return performance;
        });
    }

    private void Submit(Task<Performance> rendered)
    {
        if (rendered.Exception is { } error)
        {
            Log.Exception(error.GetBaseException());
            Stop();
            return;
        }
        _performance = rendered.GetAwaiter().GetResult();
        _output ??= new DynamicSoundEffectInstance(Instrument.Rate, AudioChannels.Stereo);
        _output.SubmitBuffer(_samples, 0, _rendered);
        if (_output.State == SoundState.Playing) return;
        ApplyVolume();
        _output.Play();
    }

    private static Performance Begin(Tune tune, float from)
    {
        var performance = new Performance(tune, repeats: true);
        performance.Seek(from * tune.Length);
        return performance;
    }

    internal void Close()
    {
        Stop();
        _output?.Dispose();
        _output = null;
    }
}
