namespace Engine.Sound;

/// <summary>
/// Lute and harp. A burst of noise runs round a loop as long as one swing of the string and loses its highest tones first.
/// </summary>
/// <param name="Brightness">How hard the nail that plucks, from 0 to 1; loud notes are brighter.</param>
/// <param name="Decay">Seconds until the note of the a below middle c is gone; higher ones fade sooner.</param>
/// <param name="Damped">The string is stopped when the note's time is over, else it rings on.</param>
public sealed record PluckedString(float Brightness, float Decay, bool Damped = false) : Instrument
{
    public override Voice Play(Note note, uint seed) => new Ringing(this, note, seed);

    private sealed class Ringing : Voice
    {
        private const float Gone = 0.0003f;
        private readonly float[] _string;
        private readonly float _loss, _tuning, _volume;
        private readonly int _stopsAt;
        private int _at, _age;
        private float _last, _lastIn, _lastOut, _body, _damping = 1, _loudest = 1;

        public Ringing(PluckedString kind, Note note, uint seed)
        {
            // The averaging below delays by half a sample, the fraction by the rest.
            var period = Rate / note.Frequency - 0.5f;
            var length = (int)period;
            var fraction = period - length;
            _tuning = (1 - fraction) / (1 + fraction);
            _string = Burst(length, kind.Brightness * Math.Clamp(note.Volume, 0.5f, 1.5f), seed);
            _loss = MathF.Pow(0.001f, 1 / (note.Frequency * kind.Decay * MathF.Pow(220 / note.Frequency, 0.35f)));
            _volume = note.Volume;
            _stopsAt = kind.Damped ? (int)(note.Length * Rate) : int.MaxValue;
        }

        public override bool Add(Span<float> mix)
        {
            var loudest = 0f;
            // Held at hand, as all of it changes with every sample.
            var swing = _string;
            var (at, age, last, lastIn, lastOut, body, damping) = (_at, _age, _last, _lastIn, _lastOut, _body, _damping);
            for (var i = 0; i < mix.Length; i++, age++)
            {
                if (age >= _stopsAt) damping *= 0.9993f;
                var now = swing[at];
                var averaged = _loss * 0.5f * (now + last);
                last = now;
                lastOut = _tuning * averaged + lastIn - _tuning * lastOut;
                lastIn = averaged;
                swing[at] = lastOut;
                at = at + 1 == swing.Length ? 0 : at + 1;
                body += 0.25f * (now - body); // the wooden body swallows the highest tones
                var heard = _volume * damping * (0.6f * body + 0.4f * now);
                mix[i] += age < 60 ? heard * age / 60 : heard;
                loudest = Math.Max(loudest, Math.Abs(heard));
            }
            (_at, _age, _last, _lastIn, _lastOut, _body, _damping) = (at, age, last, lastIn, lastOut, body, damping);
            // A short block may fall between two swings, hence the look back at the one before.
            (var before, _loudest) = (_loudest, loudest);
            return Math.Max(before, loudest) > Gone;
        }

        private static float[] Burst(int length, float brightness, uint seed)
        {
            var noise = new Noise(seed);
            var burst = new float[length];
            var soft = 0f;
            for (var i = 0; i < length; i++) burst[i] = soft += (0.15f + 0.85f * brightness) * (noise.Next() - soft);
            // A string plucked at a fifth of its length lacks every fifth overtone.
            var plucked = new float[length];
            var point = Math.Max(1, length / 5);
            var power = 0f;
            for (var i = 0; i < length; i++)
            {
                plucked[i] = burst[i] - burst[(i + length - point) % length];
                power += plucked[i] * plucked[i];
            }
            // Chance must not make one note louder than the next.
            var even = 0.35f / MathF.Sqrt(power / length + 1e-9f);
            for (var i = 0; i < length; i++) plucked[i] *= even;
            return plucked;
        }
    }
}
