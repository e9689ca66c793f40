namespace Engine.Sound;

/// <summary>How loud or how fast the music is, at the beginning of a section and at its end.</summary>
internal readonly record struct Course(float From, float To)
{
    public float At(double part) => From + (To - From) * (float)part;
}

/// <summary>Some bars of a score. Times are counted in bars; faults are told as a <see cref="FormatException"/>.</summary>
internal sealed class Section(int beats, Course loud, Course tempo)
{
    /// <summary>Bars in which musicians breathe: they grow toward the middle and give way toward the end.</summary>
    private const int Phrase = 4;
    private const float Breath = 0.12f;

    /// <summary>How far apart the notes of a broken chord are, in seconds.</summary>
    private const double Strum = 0.028;
    private readonly List<(double Start, Chord Chord)> _chords = [];
    private readonly Dictionary<int, Line> _lines = [];
    private int _chordBars;

    public int Bars => _chordBars > 0 ? _chordBars : _lines.Values.Select(l => l.Bars).DefaultIfEmpty().Max();

    /// <summary>The first musician whose bars cannot be repeated to fill the section.</summary>
    public int? Uneven => _lines.Where(l => Bars % l.Value.Bars != 0).Select(l => (int?)l.Key).FirstOrDefault();

    public void AddChords(string bar)
    {
        foreach (var (start, _, word) in Slots(bar, beats))
            if (word != "-" || _chords.Count == 0) _chords.Add((_chordBars + start, Chord.Read(word) ?? throw new FormatException($"\"{word}\" is no chord")));
        _chordBars++;
    }

    public void AddBar(int musician, int lowest, string bar)
    {
        if (!_lines.TryGetValue(musician, out var line)) _lines[musician] = line = new(lowest);
        if (bar.Trim() == "%") bar = line.LastBar ?? throw new FormatException("there is no bar before \"%\"");
        foreach (var (start, length, word) in Slots(bar, beats)) line.Add(start, length, word, chords: _chords.Count > 0);
        line.LastBar = bar;
        line.Bars++;
    }

    /// <summary>When so many bars have passed, in seconds.</summary>
    public double Seconds(double bars)
    {
        var (minutes, change) = (bars * beats / tempo.From, tempo.At(bars / Bars) / tempo.From - 1);
        // The tempo grows evenly from beat to beat, so the time grows with its logarithm.
        return 60 * minutes * (Math.Abs(change) < 1e-4 ? 1 : Math.Log(1 + change) / change);
    }

    /// <summary>In seconds. A line shorter than the section is repeated.</summary>
    public IEnumerable<Note> Notes()
    {
        foreach (var (musician, line) in _lines)
            for (var first = 0; first < Bars; first += line.Bars)
                foreach (var event_ in line.Events)
                {
                    var start = first + event_.Start;
                    if (start >= Bars) continue;
                    // The first beat carries the bar, the notes between the beats are lighter.
                    var beat = start % 1 * beats;
                    var weight = beat < 0.01 ? 1 : Math.Abs(beat - Math.Round(beat)) < 0.01 ? 0.9f : 0.8f;
                    // Nobody plays like a clock.
                    var hand = new Noise((uint)(start * 48) * 31 + (uint)musician);
                    var late = 0.006 * (1 + hand.Next());
                    weight *= 1 + 0.07f * hand.Next();
                    weight *= loud.At(start / Bars) * (1 + Breath * (MathF.Sin(MathF.PI * (float)(start % Phrase / Phrase)) - 0.6f));
                    var place = 0;
                    foreach (var sign in event_.Signs)
                        yield return new(Seconds(start) + late + (event_.Broken ? Strum * place++ : 0), Seconds(start + event_.Length) - Seconds(start),
                            Pitch(sign, line.Lowest, ChordAt(start)), weight * event_.Volume, musician);
                }
    }

    private Chord? ChordAt(double bar) => _chords.LastOrDefault(c => c.Start <= bar + 0.0001).Chord;

    private static int Pitch(string sign, int lowest, Chord? chord)
    {
        if (sign == "x") return lowest;
        if (Sound.Pitch.Read(sign) is { } pitch) return pitch;
        if (chord == null) throw new InvalidOperationException("Signs without a chord are refused when they are read.");
        var octave = sign.EndsWith('\'') ? 12 : 0;
        return octave + sign[0] switch { 'r' => chord.Bass(lowest), 'q' => chord.Fifth(lowest), var digit => chord.Tone(digit - '0', lowest) };
    }

    /// <summary>The words of a bar share its time evenly; those in brackets share the time of one.</summary>
    private static IEnumerable<(double Start, double Length, string Word)> Slots(string bar, int beats)
    {
        var words = bar.Replace("(", " ( ").Replace(")", " ) ").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var slots = new List<List<string>>();
        List<string>? inner = null;
        foreach (var word in words)
            if (word == "(") slots.Add(inner = inner == null ? [] : throw new FormatException("brackets within brackets"));
            else if (word == ")") inner = inner is { Count: > 0 } ? null : throw new FormatException("a bracket closes what was not opened");
            else if (inner != null) inner.Add(word);
            else slots.Add([word]);
        if (inner != null) throw new FormatException("a bracket is not closed");
        if (slots.Count == 0 || beats * 12 % slots.Count != 0)
            throw new FormatException($"{slots.Count} notes do not fill a bar of {beats} beats; \"-\" holds a note, \".\" is silence");
        var length = 1.0 / slots.Count;
        return slots.SelectMany((slot, i) => slot.Select((word, j) => ((i + (double)j / slot.Count) * length, length / slot.Count, word)));
    }

    private sealed record Event(double Start, double Length, string[] Signs, float Volume, bool Broken);

    private sealed class Line(int lowest)
    {
        private bool _silent = true;
        public readonly List<Event> Events = [];
        public int Lowest => lowest;
        public int Bars { get; set; }
        public string? LastBar { get; set; }

        public void Add(double start, double length, string word, bool chords)
        {
            if (word == ".") { _silent = true; return; }
            if (word == "-")
            {
                if (!_silent) Events[^1] = Events[^1] with { Length = Events[^1].Length + length };
                else if (Events.Count == 0) throw new FormatException("there is no note to hold");
                return;
            }
            var signs = word.TrimEnd('!', '?', '~');
            var marks = word[signs.Length..];
            var all = signs.Split('+');
            foreach (var sign in all)
            {
                if (sign == "x" || Sound.Pitch.Read(sign) != null) continue;
                if (!IsOfChord(sign)) throw new FormatException($"\"{sign}\" is no note");
                if (!chords) throw new FormatException($"\"{sign}\" needs a line of chords above");
            }
            Events.Add(new(Bars + start, length, all, marks.Contains('!') ? 1.3f : marks.Contains('?') ? 0.65f : 1, marks.Contains('~')));
            _silent = false;
        }

        private static bool IsOfChord(string sign) =>
            sign.TrimEnd('\'') is [(>= '1' and <= '9') or 'r' or 'q'];
    }
}
