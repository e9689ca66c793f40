/*
 * Reads the text of a score and turns it into a Tune whose notes are timed in seconds. Read passes
 * the lines one by one to ReadLine, which changes a setting, seats a musician, opens a section or
 * hands bars to the open one. Tempo, beats and volume act only on what is opened or seated after
 * them, so the order of lines matters. Tune then strings the notes of the sections together, in
 * the order of the score or in one the caller names.
 */
using System.Globalization;

namespace Engine.Sound;

/// <summary>A score that cannot be read, and where.</summary>
public sealed class ScoreException(string name, int line, string message) : Exception($"{name}, line {line}: {message}")
{
    public int Line => line;
}

/// <summary>
/// A written piece: musicians, sections, and the order in which they are played. How it is written is told in
/// content/tunes/README.md.
/// </summary>
public sealed class Score
{
    private readonly string _name;
    private readonly Dictionary<string, int> _seats = [];
    private readonly List<Musician> _musicians = [];
    /// <summary>
    /// Runs parallel to _musicians: the seat number indexes both.
    /// </summary>
    private readonly List<int> _lowest = [];
    private readonly Dictionary<string, Section> _sections = [];
    private string[] _order = [];
    private float _tempo = 100, _volume = 1;
    private int _beats = 4, _line;

    private Score(string name) => _name = name;

    public IEnumerable<string> Sections => _sections.Keys;

    public static Score Read(string name, string text)
    {
        var score = new Score(name);
        Section? section = null;
        foreach (var line in text.Split('\n'))
        {
            score._line++;
            // A "#" opens a remark only at the start of a line or after a space; inside a word it
            // stays. Trim also removes the "\r" of Windows line ends.
            var content = (line.StartsWith('#') ? "" : line.Split(" #")[0]).Trim();
            if (content != "") section = score.ReadLine(content, section);
        }
        // No further "section" line follows to have the last one checked.
        score.Close(section);
        // Checked only now, so "play" may stand above the sections it names.
        foreach (var played in score._order)
            if (!score._sections.ContainsKey(played)) throw score.Fault($"there is no section \"{played}\" to play");
        return score;
    }

    /// <summary>The whole piece, in its order.</summary>
    public Tune Tune() => Tune(_order);

    public Tune Tune(params string[] order)
    {
        var notes = new List<Note>();
        var at = 0.0;
        foreach (var name in order)
        {
            // A section counts its seconds from its own beginning; "at" is where that lies in the
            // piece. Four bars of 4 beats at a steady tempo of 120 move the next section on by 8
            // seconds.
            notes.AddRange(_sections[name].Notes().Select(n => n with { Start = at + n.Start }));
            at += _sections[name].Seconds(_sections[name].Bars);
        }
        if (notes.Count == 0) throw new ScoreException(_name, _line, "nothing is played");
        // Sections give their notes musician by musician, so they must be sorted by time here.
        return new(_musicians, [.. notes.OrderBy(n => n.Start)], at);
    }

    private Section? ReadLine(string content, Section? section)
    {
        var words = content.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words[0])
        {
            case "tempo": _tempo = Number(words, 1); return section;
            case "beats": _beats = (int)Number(words, 1); return section;
            case "volume": _volume = Number(words, 1); return section;
            case "play": _order = words[1..]; return section;
            case "musician": Seat(words); return section;
            // The word, a name and pairs make an even count. With an odd one, as in "section a
            // loud", the line falls through and is refused below as no order.
            case "section" when words.Length % 2 == 0:
                Close(section);
                section = Open(words);
                if (!_sections.TryAdd(words[1], section)) throw Fault($"there is already a section \"{words[1]}\"");
                return section;
        }
        if (words.Length < 2 || words[1] != "|") throw Fault($"\"{words[0]}\" is no order, and a line of music begins with its musician and \"|\"");
        if (section == null) throw Fault("music belongs into a section");
        var seat = -1;
        // "chords" skips the lookup and keeps seat at -1, which sends its bars to AddChords.
        if (words[0] != "chords" && !_seats.TryGetValue(words[0], out seat)) throw Fault($"there is no musician \"{words[0]}\"");
        // Section knows nothing of lines, so its FormatException is turned into a fault that names
        // the place.
        try
        {
            // The closing bar line is optional: "flute | c4 d4 | e4 |" gives two bars, with or
            // without the last "|".
            foreach (var bar in content[(content.IndexOf('|') + 1)..].TrimEnd('|').Split('|'))
                if (seat < 0) section.AddChords(bar);
                else section.AddBar(seat, _lowest[seat], bar);
        }
        catch (FormatException error) { throw Fault(error.Message); }
        return section;
    }

    /// <summary>
    /// Takes beats and tempo as they stand now; a "tempo" among the pairs holds for this section
    /// alone. ReadLine has checked that each word has its value.
    /// </summary>
    private Section Open(string[] words)
    {
        var (loud, tempo) = (new Course(1, 1), new Course(_tempo, _tempo));
        for (var i = 2; i < words.Length; i += 2)
            switch (words[i])
            {
                case "loud": loud = Course(words, i + 1); break;
                case "tempo": tempo = Course(words, i + 1); break;
                default: throw Fault($"a section knows no \"{words[i]}\"");
            }
        return new(_beats, loud, tempo);
    }

    private void Close(Section? section)
    {
        // Shorter lines are repeated, so their length must divide that of the section: in 8 bars,
        // 4 will do and 3 will not.
        if (section?.Uneven is { } musician)
            throw Fault($"the section before ends, and the bars of \"{_musicians[musician].Name}\" do not fill its {section.Bars}");
    }

    private void Seat(string[] words)
    {
        if (words.Length < 3 || words.Length % 2 == 0) throw Fault("a musician has a name, an instrument, and pairs of a word and a value");
        if (!Orchestra.Instruments.TryGetValue(words[2], out var instrument)) throw Fault($"there is no instrument \"{words[2]}\"");
        var musician = new Musician(words[1], instrument, _volume, 0, 0.2f);
        var lowest = 60;
        for (var i = 3; i < words.Length; i += 2)
            switch (words[i])
            {
                case "from": lowest = Pitch.Read(words[i + 1]) ?? throw Fault($"\"{words[i + 1]}\" is no pitch"); break;
                // Multiplied, not replaced: 0.5 under a score volume of 0.8 gives 0.4.
                case "volume": musician = musician with { Volume = _volume * Number(words, i + 1) }; break;
                case "pan": musician = musician with { Pan = Number(words, i + 1) }; break;
                case "room": musician = musician with { Room = Number(words, i + 1) }; break;
                default: throw Fault($"a musician knows no \"{words[i]}\"");
            }
        // The count before adding is the index the musician is about to get, so the three
        // collections must grow together.
        if (!_seats.TryAdd(words[1], _musicians.Count)) throw Fault($"there is already a musician \"{words[1]}\"");
        _musicians.Add(musician);
        _lowest.Add(lowest);
    }

    /// <summary>
    /// The invariant culture reads "0.8" alike on systems that write a decimal comma. A missing
    /// word is a fault like an unreadable one.
    /// </summary>
    private float Number(string[] words, int index) =>
        index < words.Length && float.TryParse(words[index], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number : throw Fault($"\"{words[0]}\" wants a number");

    /// <summary>"0.8", or "0.8>1.1" for what changes on the way.</summary>
    private Course Course(string[] words, int index)
    {
        // Without ">" there is one part, which serves as both ends, so the value stays constant.
        var ends = words[index].Split('>');
        return new(Number(ends, 0), Number(ends, ends.Length - 1));
    }

    private ScoreException Fault(string message) => new(_name, _line, message);
}
