namespace Engine.Sound;

/// <summary>What a body makes louder, whatever note is played: the wood of a fiddle, a mouth that sings "ah".</summary>
/// <param name="Width">In hertz, to either side.</param>
public readonly record struct Resonance(float Frequency, float Width, float Volume);

/// <summary>Whatever sounds as long as one blows, bows or sings: a row of overtones, moving a little.</summary>
/// <param name="Overtones">Loudness of the ground tone and of those above it.</param>
/// <param name="Attack">Seconds until the full tone.</param>
/// <param name="Release">Seconds in which it dies away after the end.</param>
public sealed record HeldTone(float[] Overtones, float Attack, float Release) : Instrument
{
    private const int Size = 1024, Octaves = 9, Waves = 4 * Octaves;
    private const float Lowest = 32.7f, Hearing = 16000;
    /// <summary>Of each quarter of an octave, made when its first note is played.</summary>
    private readonly float[]?[] _waves = new float[Waves][];

    public Resonance[] Body { get; init; } = [];
    /// <summary>How many play the note together, each a little off.</summary>
    public int Players { get; init; } = 1;
    /// <summary>How far they are apart, in semitones.</summary>
    public float Spread { get; init; } = 0.12f;
    /// <summary>In semitones; it comes after the tone has settled.</summary>
    public float Vibrato { get; init; }
    /// <summary>Air beside the tone.</summary>
    public float Breath { get; init; }
    /// <summary>The tone opens while it swells, and the more the louder, as brass does: 0 not at all, 1 much.</summary>
    public float Bite { get; init; }

    public override Voice Play(Note note, uint seed) => new Sounding(this, note, seed);

    /// <summary>One swing of the tone, without the overtones that nobody hears.</summary>
    private float[] Wave(float frequency)
    {
        var place = Math.Clamp((int)MathF.Floor(4 * MathF.Log2(frequency / Lowest)), 0, Waves - 1);
        if (_waves[place] is { } known) return known;
        var ground = Lowest * MathF.Pow(2, (place + 0.5f) / 4);
        var heard = Overtones.Select((overtone, n) => (n + 1) * ground < Hearing ? overtone * Answer((n + 1) * ground) : 0).ToArray();
        // All instruments are equally strong, so that a score can weigh them by their volumes alone.
        var even = 0.2f / MathF.Sqrt(heard.Sum(o => o * o));
        var wave = new float[Size + 1];
        for (var n = 0; n < heard.Length; n++)
            for (var i = 0; i <= Size && heard[n] > 0; i++)
                // Shifted against each other, so that they do not all peak together.
                wave[i] += even * heard[n] * MathF.Sin(MathF.Tau * ((n + 1) * i / (float)Size + n * n * 0.17f));
        return _waves[place] = wave;
    }

    private float Answer(float frequency) => 1 + Body.Sum(b => b.Volume / (1 + MathF.Pow((frequency - b.Frequency) / b.Width, 2)));

    private sealed class Sounding : Voice
    {
        /// <summary>Samples between two looks at vibrato and swell.</summary>
        private const int Step = 32;
        private readonly HeldTone _kind;
        private readonly float[] _wave;
        private readonly float[] _phases, _speeds;
        private readonly float _volume, _force, _vibratoSpeed;
        private readonly int _endsAt;
        private Noise _noise;
        private int _age;
        private float _level, _soft, _air;

        public Sounding(HeldTone kind, Note note, uint seed)
        {
            _kind = kind;
            _noise = new Noise(seed);
            _wave = kind.Wave(note.Frequency);
            _volume = note.Volume / MathF.Sqrt(kind.Players);
            _force = Math.Min(1, 0.9f * note.Volume);
            _endsAt = (int)(note.Length * Rate);
            _vibratoSpeed = 4.8f + 0.5f * _noise.Next();
            (_phases, _speeds) = (new float[kind.Players], new float[kind.Players]);
            for (var i = 0; i < kind.Players; i++)
            {
                var off = kind.Players == 1 ? 0 : kind.Spread * (i / (kind.Players - 1f) - 0.5f);
                _speeds[i] = note.Frequency * MathF.Pow(2, off / 12) * Size / Rate;
                _phases[i] = kind.Players == 1 ? 0 : (_noise.Next() + 1) * 0.4999f * Size;
            }
        }

        public override bool Add(Span<float> mix)
        {
            while (mix.Length > 0)
            {
                var count = Math.Min(Step - _age % Step, mix.Length);
                AddStep(mix[..count]);
                _age += count;
                mix = mix[count..];
            }
            return _age < _endsAt || _level > 0.0005f;
        }

        private void AddStep(Span<float> mix)
        {
            var seconds = (float)_age / Rate;
            var wanted = _age >= _endsAt ? 0 : 1f;
            var speed = wanted > 0 ? _kind.Attack : _kind.Release;
            var step = (wanted - _level) * (1 - MathF.Exp(-3.5f * Step / (speed * Rate))) / Step;
            var swing = _kind.Vibrato == 0 ? 1 : 1 + 0.0578f * _kind.Vibrato
                * Math.Clamp((seconds - 0.15f) / 0.5f, 0, 1) * MathF.Sin(MathF.Tau * _vibratoSpeed * seconds);
            var open = 1 - _kind.Bite * (1 - _force * _level * _level);
            Span<float> tone = stackalloc float[Step];
            tone.Clear();
            for (var p = 0; p < _phases.Length; p++) _phases[p] = Swing(tone[..mix.Length], _wave, _phases[p], _speeds[p] * swing);
            if (_kind.Breath > 0) Breathe(tone[..mix.Length]);
            // All that changes with every sample is held at hand: music is most of what the idle game calculates.
            var (soft, level) = (_soft, _level);
            for (var i = 0; i < mix.Length; i++)
            {
                soft += open * (tone[i] - soft);
                level += step;
                mix[i] += _volume * level * soft;
            }
            (_soft, _level) = (soft, level);
        }

        /// <summary>Adds one player's part, and gives where in the wave it has arrived.</summary>
        private static float Swing(Span<float> tone, ReadOnlySpan<float> wave, float phase, float speed)
        {
            for (var i = 0; i < tone.Length; i++)
            {
                var at = (int)phase;
                var low = wave[at];
                tone[i] += low + (phase - at) * (wave[at + 1] - low);
                phase += speed;
                if (phase >= Size) phase -= Size;
            }
            return phase;
        }

        private void Breathe(Span<float> tone)
        {
            for (var i = 0; i < tone.Length; i++)
            {
                _air += 0.2f * (_noise.Next() - _air);
                tone[i] += _kind.Breath * _air;
            }
        }
    }
}
