/*
 * Draw is hooked to the board's Drawing event once a map has loaded and does all the painting. A
 * walk that reports a barred cell starts Refuse as a routine, which paints nothing itself: it
 * writes _barred and _barredSince and keeps asking the board to change, while Draw reads both
 * fields and works out the fading mark from them.
 */
using System.Collections;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>
/// Marks on the ground: a ring around the own hero, dots along its way, a ring where it leads, a red one where no way leads.
/// Draws also what figures have about them.
/// </summary>
public sealed class RouteMarks : Component
{
    private const float BarredTime = .7f;

    private Map _map = null!;
    private Controller _controller = null!;
    private Crowd _crowd = null!;
    private Vector3 _barred;
    /// <summary>
    /// Negative infinity makes the age in Draw infinite, so no red mark shows before the first
    /// refusal.
    /// </summary>
    private double _barredSince = double.NegativeInfinity;

    private double Now => Object.Scene.Host.Loop.Now;

    private void Initialize()
    {
        (_map, _controller, _crowd) = (Object.Get<Map>()!, Object.Get<Controller>()!, Object.Get<Crowd>()!);
        _map.MapLoaded += () =>
        {
            // The board stays when the map goes.
            var board = _map.Board;
            While(() => board.Drawing += Draw, () => board.Drawing -= Draw);
        };
        _controller.HeroPlaced += _ => _controller.Walk!.Barred += cell => Run(Refuse(cell));
    }

    private IEnumerator Refuse(GridPosition cell)
    {
        // A second refusal during the first overwrites both fields: the mark jumps to the newer
        // cell and starts afresh, and both routines run until the later end.
        for ((_barred, _barredSince) = (_map.ToBoard(_map.GetScenePosition(cell)), Now); Now - _barredSince < BarredTime;)
        {
            _map.Board.Change();
            yield return null;
        }
        // One more change once the time is over, so that the board is drawn without the mark.
        _map.Board.Change();
    }

    private void Draw(BoardBatch batch, float time)
    {
        var atlas = _map.Board.Atlas;
        if (_controller is { Walk: { } walk, hero: { } hero })
        {
            var at = hero.Piece.Shown;
            batch.Lay(atlas.Glow(), at, 3, Tone.Light(0xFFC860, .7f));
            batch.Lay(atlas.Goal(), at, 1.5f, Color.White * .9f);
            if (!walk.finishedMoving)
            {
                var ahead = walk.Ahead;
                // The first and last cells get no dot: of five cells, 1 to 3 are dotted, of two
                // none.
                for (var i = 1; i < ahead.Length - 1; i++) batch.Lay(atlas.Dot(), _map.GetBoardPosition(ahead[i]), .42f, Color.White);
                batch.Lay(atlas.Goal(), _map.ToBoard(walk.Cursor), 1 + .06f * MathF.Sin(time * 4), Color.White);
            }
        }
        // Age runs from 0 to 1. At .35 it is .5: the mark has shrunk from 1.3 to 1.05 and the sine
        // is at its peak of 1, while at both ends it is 0.
        if ((float)(Now - _barredSince) / BarredTime is < 1 and var age)
            batch.Lay(atlas.Danger(), _barred, 1.3f - .5f * age, Tone.Xna(Tone.Bad, MathF.Sin(age * MathF.PI)));
        for (var i = 0; i < _crowd.Figures.Count; i++)
            if (_crowd.Figures[i] is var figure && figure.Piece.IsVisible && _map.Board.Camera.Sees(figure.Piece.Shown, 3)) figure.Draw(batch, time);
    }
}
