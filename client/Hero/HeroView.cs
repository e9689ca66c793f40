using System.Collections;
using Engine.Loop;

namespace UI.HeroCreator;

/// <summary>A figure that answers the player: a tap makes it move, a pull turns it about.</summary>
internal sealed class HeroView
{
    private const float MoveTime = .7f, TurnPerUnit = .012f, Thinnest = .04f;

    /// <summary>Where the figure is and how far it has turned, at each share of a move.</summary>
    private static readonly Func<float, (float X, float Y, float Turn)>[] Moves =
    [
        k => (0, 0, .7f * MathF.Sin(k * 2 * MathF.PI)), // looks about
        k => (24 * MathF.Sin(k * MathF.PI), 0, .4f * MathF.Sin(k * MathF.PI)), // strikes
        k => (0, -18 * MathF.Abs(MathF.Sin(k * 2 * MathF.PI)), k * 2 * MathF.PI), // rejoices
    ];

    private readonly Widget _figure;
    private readonly GameLoop _loop = Project.Current.Loop;
    private Routine? _move;
    private float _turn;

    public HeroView(Widget figure)
    {
        _figure = figure;
        _figure.TransformOrigin = new(.5f);
        var (drag, wasPulled) = (new PointerDrag(figure), false);
        figure.TouchDown += (_, _) => wasPulled = false;
        drag.Moved += by =>
        {
            wasPulled = true;
            _move?.Stop();
            Pose((0, 0, 0), _turn += by.X * TurnPerUnit);
        };
        // It never stays edge on.
        drag.Ended += _ =>
        {
            var (from, to) = (_turn, MathF.Round(_turn / MathF.PI) * MathF.PI);
            _turn = to;
            Play(k => (0, 0, (from - to) * (1 - k)));
        };
        figure.TouchUp += (_, _) =>
        {
            if (!wasPulled) Play(Moves[Random.Shared.Next(Moves.Length)]);
        };
    }

    private void Play(Func<float, (float X, float Y, float Turn)> move)
    {
        _move?.Stop();
        _move = _loop.Routines.Run(Steps());

        IEnumerator Steps()
        {
            var start = _loop.RealNow;
            for (float k = 0; k < 1;)
            {
                k = Math.Min(1, (float)(_loop.RealNow - start) / MoveTime);
                Pose(move(k), _turn);
                yield return null;
            }
        }
    }

    private void Pose((float X, float Y, float Turn) pose, float turn)
    {
        (_figure.Left, _figure.Top) = ((int)pose.X, (int)pose.Y);
        // Seen from its edge it is thin, but never gone.
        _figure.Scale = new(Math.Max(Thinnest, MathF.Abs(MathF.Cos(turn + pose.Turn))), 1);
    }
}
