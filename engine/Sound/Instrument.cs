namespace Engine.Sound;

/// <summary>Makes the sound of single notes by calculation.</summary>
public abstract record Instrument
{
    public const int Rate = 44100;

    /// <summary>The seed makes two equal notes differ as they would under a hand.</summary>
    public abstract Voice Play(Note note, uint seed);
}

/// <summary>A note while it sounds.</summary>
public abstract class Voice
{
    /// <summary>Adds the next samples to the mix. False once nothing more can be heard.</summary>
    public abstract bool Add(Span<float> mix);
}

/// <summary>Quick white noise.</summary>
internal struct Noise(uint seed)
{
    private uint _state = seed * 2654435761u + 1013904223u;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        _state = _state * 1664525u + 1013904223u;
        return (int)_state * (1f / int.MaxValue);
    }
}
