namespace Engine.Sound;

/// <summary>One note, as it will be heard: seconds, semitones (a4 is 69), loudness, and which musician plays it.</summary>
public readonly record struct Note(double Start, double Length, float Pitch, float Volume, int Musician)
{
    public float Frequency => 440 * MathF.Pow(2, (Pitch - 69) / 12);
}

/// <summary>Who plays: the instrument, the seat from left (-1) to right (1), and how much the room answers.</summary>
public sealed record Musician(string Name, Instrument Instrument, float Volume, float Pan, float Room);

/// <summary>A piece ready to be played. It may be repeated without a seam: what rings at the end rings into the beginning.</summary>
public sealed record Tune(IReadOnlyList<Musician> Musicians, IReadOnlyList<Note> Notes, double Length);
