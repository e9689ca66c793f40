/*
 * Turns a tune into stereo samples on demand. Render cuts each request into blocks: the voices
 * already sounding come first, then the notes that begin in the block, then the room, and Sample
 * brings the sum into range. Position, next note, voices and filter rests carry over from call to
 * call, so calls must follow one another and not overlap. The notes are walked through once a
 * round, so they must be sorted by their start.
 */
namespace Engine.Sound;

/// <summary>
/// Plays a tune piece by piece, as it is needed: a few voices and the room are all that is held, not minutes of samples.
/// </summary>
public sealed class Performance(Tune tune, bool repeats)
{
    private const int Block = 256;
    private readonly List<(Voice Voice, int Musician)> _voices = [];
    private readonly Room _room = new();
    private readonly float[] _line = new float[Block], _left = new float[Block], _right = new float[Block], _hall = new float[Block];
    private long _at;
    private int _next;
    /// <summary>
    /// Serves as the seed, so a note gets another one in each round.
    /// </summary>
    private uint _played;
    private (float In, float Out) _leftRest, _rightRest;

    private readonly long _length = (long)(tune.Length * Instrument.Rate);

    /// <summary>Nothing sounds and nothing more will come.</summary>
    public bool IsOver => !repeats && _next == tune.Notes.Count && _voices.Count == 0;

    /// <summary>Goes to a place in the tune, where the notes begun before it sound already.</summary>
    public void Seek(double seconds)
    {
        const int Before = 3 * Instrument.Rate;
        _voices.Clear();
        // Starts three seconds early, counted round the end: for 0 in a tune of 10 seconds that is
        // second 7, so a repeating tune has its ending still in the air. A note begun before that
        // stays silent, however long it is.
        _at = ((long)(seconds * Instrument.Rate) - Before + 2 * _length) % _length;
        _next = 0;
        while (_next < tune.Notes.Count && Start(_next) < _at) _next++;
        var unheard = new short[2 * Block];
        for (var done = 0; done < Before; done += Block) Render(unheard);
    }

    /// <summary>The next samples, left and right in turn.</summary>
    public void Render(Span<short> stereo)
    {
        while (stereo.Length > 0)
        {
            var count = Math.Min(Block, stereo.Length / 2);
            RenderBlock(count);
            for (var i = 0; i < count; i++)
            {
                stereo[2 * i] = Sample(_left[i], ref _leftRest);
                stereo[2 * i + 1] = Sample(_right[i], ref _rightRest);
            }
            stereo = stereo[(2 * count)..];
        }
    }

    private long Start(int note) => (long)(tune.Notes[note].Start * Instrument.Rate);

    private void RenderBlock(int count)
    {
        Array.Clear(_left);
        Array.Clear(_right);
        Array.Clear(_hall);
        for (var m = 0; m < tune.Musicians.Count; m++) Play(m, count);
        // Comes after the voices already sounding, or a new one would be asked twice for its first
        // block.
        Begin(count);
        _room.Add(_hall.AsSpan(0, count), _left, _right);
        _at += count;
    }

    private void Play(int musician, int count)
    {
        var line = _line.AsSpan(0, count);
        var plays = false;
        // Backwards, so that removing a voice does not shift those still to be visited.
        for (var v = _voices.Count - 1; v >= 0; v--)
        {
            if (_voices[v].Musician != musician) continue;
            if (!plays) line.Clear();
            plays = true;
            if (!_voices[v].Voice.Add(line)) _voices.RemoveAt(v);
        }
        if (plays) Seat(musician, line, 0);
    }

    /// <summary>Notes that begin within the block.</summary>
    private void Begin(int count)
    {
        for (; ; _next++)
        {
            if (_next == tune.Notes.Count)
            {
                // The next round begins inside this block. With 100 samples left, _at becomes -100
                // and a note at 0 gets the offset 100.
                if (!repeats || _at + count < _length) return;
                (_at, _next) = (_at - _length, 0);
            }
            var offset = (int)Math.Max(0, Start(_next) - _at);
            if (offset >= count) return;
            var note = tune.Notes[_next];
            var voice = tune.Musicians[note.Musician].Instrument.Play(note, ++_played);
            var line = _line.AsSpan(offset, count - offset);
            line.Clear();
            if (voice.Add(line)) _voices.Add((voice, note.Musician));
            Seat(note.Musician, line, offset);
        }
    }

    private void Seat(int musician, ReadOnlySpan<float> line, int offset)
    {
        var who = tune.Musicians[musician];
        // Sine and cosine keep the power even: in the middle each side gets 0.71, at -1 all goes
        // left.
        var (right, left) = MathF.SinCos((who.Pan + 1) * MathF.PI / 4);
        for (var i = 0; i < line.Length; i++)
        {
            var heard = who.Volume * line[i];
            _left[offset + i] += left * heard;
            _right[offset + i] += right * heard;
            _hall[offset + i] += who.Room * heard;
        }
    }

    /// <summary>Takes away what is too low to hear and rounds off what is too loud.</summary>
    private static short Sample(float value, ref (float In, float Out) rest)
    {
        // A steady input fades by 0.3 % a sample, while quick swings pass almost unchanged.
        rest = (value, value - rest.In + 0.997f * rest.Out);
        var size = Math.Abs(rest.Out);
        // The curve leaves 0.8 without a kink and nears 0.99: 1.0 becomes about 0.95, and no loud
        // sum overflows the short.
        if (size > 0.8f) size = 0.8f + 0.19f * MathF.Tanh((size - 0.8f) / 0.19f);
        return (short)(32767 * MathF.CopySign(size, rest.Out));
    }
}
