namespace Engine.Sound;

/// <summary>The volumes that the player sets, by the names of their channels, in decibels. 0 is full strength.</summary>
public sealed class Mixer
{
    private readonly Dictionary<string, float> _decibels = [];

    public event Action? Changed;

    public void Set(string channel, float decibels)
    {
        _decibels[channel] = decibels;
        Changed?.Invoke();
    }

    public float Get(string channel) => _decibels.GetValueOrDefault(channel);

    /// <summary>The same as a factor from 0 to 1.</summary>
    public float Gain(string channel) => Get(channel) <= -80 ? 0 : Math.Min(1, MathF.Pow(10, Get(channel) / 20));
}
