using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A source of sparks and light at a place, or on a piece wherever it goes.</summary>
public sealed class Emitter
{
    private readonly Swarm[] _swarms;
    private readonly double _began;
    private double _ends = double.MaxValue, _seen;
    private Vector3 _from;

    internal Emitter(Swarm[] swarms, Vector3 place, Piece? on, double now)
    {
        (_swarms, Place, On, _began, _seen) = (swarms, place, on, now, now - .001);
        Loops = Array.Exists(swarms, swarm => swarm.Look.Loops);
        _from = Source;
    }

    /// <summary>On the board.</summary>
    public Vector3 Place { get; set; }
    public Piece? On { get; }
    /// <summary>How far its motes fly in their life, for breath and beams.</summary>
    public Vector3 Way { get; set; }
    /// <summary>Until it is ended.</summary>
    public bool Loops { get; }
    /// <summary>It goes on as it is for as long as it is wanted.</summary>
    internal bool Rests => _ends == double.MaxValue && Loops;

    private Vector3 Source => On == null ? Place : On.Shown + On.Pose.Shift + new Vector3(0, On.Height, 0) + Place;

    /// <summary>No more come; those that fly live out.</summary>
    internal void StopLooping(double now) => _ends = Math.Min(_ends, now);

    /// <summary>Nothing of it is seen any more.</summary>
    internal bool IsOver(double now)
    {
        if (On is { IsOnBoard: false } or { IsVisible: false }) return true;
        foreach (var swarm in _swarms)
            if (now - (swarm.Look.Loops ? _ends : _began) <= swarm.Look.Seconds) return false;
        return true;
    }

    internal void Advance(double now)
    {
        var source = Source;
        foreach (var swarm in _swarms) swarm.Move(_from, source, (float)(_seen - _began), (float)(now - _began));
        (_from, _seen) = (source, now);
    }

    internal void Draw(BoardBatch batch, Board board, double now)
    {
        foreach (var swarm in _swarms) swarm.Draw(batch, board, Source, Way, (float)(now - _began), (float)Math.Min(_ends - _began, float.MaxValue));
    }
}
