using Engine.Sound;

namespace UI;

/// <summary>A dialog with a sound of its own place, like the hammering of a barracks.</summary>
public class NoisyDialog : UIDialog
{
    private float? _initialVolume;

    public SoundSource? AudioSource { get; init; }
    /// <summary>How loud the sound is in here, against its own volume.</summary>
    public float Volume { get; init; } = 1;

    protected internal override void Open()
    {
        if (AudioSource is { } source) source.Volume = (_initialVolume ??= source.Volume) * Volume;
    }
}
