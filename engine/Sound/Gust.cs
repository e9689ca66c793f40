namespace Engine.Sound;

/// <summary>Moving air: noise around the note's pitch that glides and swells, for a swing, an arrow or magic.</summary>
/// <param name="Glide">Semitones from the beginning to the end.</param>
/// <param name="Width">From 0 (a whistle) to 1 (a storm).</param>
/// <param name="Peak">When it is loudest, as a part of its length.</param>
public sealed record Gust(float Glide, float Width, float Peak = 0.4f) : Instrument
{
    public override Voice Play(Note note, uint seed) => new Blowing(this, note, seed);

    private sealed class Blowing(Gust kind, Note note, uint seed) : Voice
    {
        private Noise _noise = new(seed);
        private int _age;
        private float _low, _band;

        public override bool Add(Span<float> mix)
        {
            var end = (float)note.Length * Rate;
            var damping = 0.03f + 0.9f * kind.Width;
            var turn = 0f;
            for (var i = 0; i < mix.Length && _age < end; i++, _age++)
            {
                var part = _age / end;
                if (i % 32 == 0) turn = Math.Min(1.2f, 2 * MathF.Sin(MathF.PI * note.Frequency * MathF.Pow(2, kind.Glide * part / 12) / Rate));
                _low += turn * _band;
                _band += turn * (_noise.Next() - _low - damping * _band);
                var swell = part < kind.Peak ? part / kind.Peak : (1 - part) / (1 - kind.Peak);
                mix[i] += note.Volume * swell * swell * damping * _band;
            }
            return _age < end;
        }
    }
}
