namespace Engine.Sound;

/// <summary>One tone of a struck thing: how high above the note, how loud, and seconds until it is gone.</summary>
public readonly record struct Ring(float Ratio, float Volume, float Decay);

/// <summary>Drums, bells, wood and blades: a few tones that fade by themselves, and the noise of the blow.</summary>
public sealed record StruckBody(Ring[] Rings) : Instrument
{
    /// <summary>A slack skin starts this many semitones higher and falls.</summary>
    public float Drop { get; init; }
    public float Blow { get; init; }
    /// <summary>Seconds until the noise is gone.</summary>
    public float BlowDecay { get; init; } = 0.03f;
    /// <summary>How sharp the noise is, from 0 (dull) to 1 (hiss).</summary>
    public float BlowColour { get; init; } = 0.5f;

    public override Voice Play(Note note, uint seed) => new Ringing(this, note, seed);

    private sealed class Ringing : Voice
    {
        private const int Step = 32;
        private const float Gone = 0.0003f;
        private readonly StruckBody _kind;
        private readonly Note _note;
        private readonly (float X, float Y)[] _swings;
        private Noise _noise;
        private int _age;
        private float _blow, _dull, _duller;

        public Ringing(StruckBody kind, Note note, uint seed)
        {
            (_kind, _note, _noise, _blow) = (kind, note, new Noise(seed), kind.Blow * note.Volume);
            _swings = Array.ConvertAll(kind.Rings, r => (note.Volume * r.Volume, 0f));
        }

        public override bool Add(Span<float> mix)
        {
            var sounds = true;
            while (mix.Length > 0)
            {
                var count = Math.Min(Step - _age % Step, mix.Length);
                sounds = AddStep(mix[..count]);
                _age += count;
                mix = mix[count..];
            }
            return sounds;
        }

        private bool AddStep(Span<float> mix)
        {
            var sounds = false;
            var frequency = _note.Frequency * MathF.Pow(2, _kind.Drop / 12 * MathF.Exp(-_age / (0.04f * Rate)));
            for (var r = 0; r < _swings.Length; r++)
            {
                var (x, y) = _swings[r];
                var turn = MathF.Tau * frequency * _kind.Rings[r].Ratio / Rate;
                if (turn > 2.6f || Math.Abs(x) + Math.Abs(y) < Gone) continue;
                sounds = true;
                var fade = MathF.Pow(0.001f, 1 / (_kind.Rings[r].Decay * Rate));
                var (sin, cos) = MathF.SinCos(turn);
                (sin, cos) = (sin * fade, cos * fade);
                for (var i = 0; i < mix.Length; i++)
                {
                    (x, y) = (x * cos - y * sin, x * sin + y * cos);
                    mix[i] += y;
                }
                _swings[r] = (x, y);
            }
            if (_blow < Gone) return sounds;
            var blowFade = MathF.Pow(0.001f, 1 / (_kind.BlowDecay * Rate));
            for (var i = 0; i < mix.Length; i++)
            {
                var white = _noise.Next();
                _dull += (0.05f + 0.9f * _kind.BlowColour) * (white - _dull);
                _duller += 0.3f * _kind.BlowColour * (_dull - _duller);
                mix[i] += _blow * (_dull - _duller);
                _blow *= blowFade;
            }
            return true;
        }
    }
}
