namespace Engine.Sound;

/// <summary>A chord by its usual name: Dm, F#7, Cmaj7, Gsus4, A5, D/F#.</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["add9"] = [0, 2, 4, 7], ["madd9"] = [0, 2, 3, 7],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["dim"] = [0, 3, 6], ["aug"] = [0, 4, 8],
    };
    private readonly int _root, _bass;
    private readonly HashSet<int> _tones;

    private Chord(int root, int bass, int[] kind) =>
        (_root, _bass, _tones) = (root, bass, [.. kind.Select(step => (root + step) % 12)]);

    public static Chord? Read(string name)
    {
        var parts = name.Split('/');
        var letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (parts.Length > 2 || parts[0] == "" || !char.IsUpper(name[0])) return null;
        if (!Kinds.TryGetValue(parts[0][letters..], out var kind)) return null;
        var root = Pitch.Step(parts[0][..letters].ToLowerInvariant());
        var bass = parts.Length == 1 ? root : Pitch.Step(parts[1].ToLowerInvariant());
        return root == null || bass == null ? null : new(root.Value, bass.Value, kind);
    }

    /// <summary>The tone counted upwards from a lowest pitch, whichever of the chord it is: neighbouring chords stay close together.</summary>
    public int Tone(int number, int from)
    {
        for (var pitch = from; ; pitch++)
            if (_tones.Contains(pitch % 12) && --number == 0) return pitch;
    }

    public int Bass(int from) => from + (_bass - from % 12 + 12) % 12;

    public int Fifth(int from)
    {
        var root = from + (_root - from % 12 + 12) % 12;
        return _tones.Contains((_root + 6) % 12) ? root + 6 : root + 7;
    }
}

/// <summary>Pitches by name: c4 is middle c, f#5, bb3.</summary>
public static class Pitch
{
    /// <summary>Semitones above c, or null for what is no name of a tone.</summary>
    public static int? Step(string name)
    {
        var step = name == "" ? -1 : "c d ef g a b".IndexOf(name[0]);
        if (step < 0 || name[0] == ' ') return null;
        return name[1..] switch { "" => step, "#" => (step + 1) % 12, "b" => (step + 11) % 12, _ => null };
    }

    /// <summary>Semitones as in <see cref="Note.Pitch"/>.</summary>
    public static int? Read(string name)
    {
        if (name.Length < 2 || !char.IsAsciiDigit(name[^1]) || Step(name[..^1]) == null) return null;
        var letter = Step(name[..1])!.Value + (name[1] switch { '#' => 1, 'b' => -1, _ => 0 });
        return 12 * (name[^1] - '0' + 1) + letter;
    }
}
