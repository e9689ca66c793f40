/*
 * Gives each one who comes onto the map a Sign, which redraws itself whenever its owner raises
 * Looked. The BoardSigns they share is made when the map has loaded, since it needs the board;
 * until then Signs is null.
 */
using Engine.Boards;
using Engine.Scenes;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>The plates beneath those who are on the map, and the button over whom the hero could challenge.</summary>
public sealed class MapSigns : Component
{
    private const int ButtonSize = 38;

    private Map _map = null!;
    private BoardSigns _signs = null!;

    /// <summary>For whatever else belongs to a place of the map.</summary>
    public BoardSigns Signs => _signs;

    private void Initialize()
    {
        _map = Object.Get<Map>()!;
        _map.MapLoaded += () => _signs = Object.Add(new BoardSigns(_map.Board));
        Object.Get<Crowd>()!.Came += who =>
        {
            if (who is HeroBehaviour { IsOwn: true }) _signs.Front = who.Piece;
            // Nobody here keeps the Sign: its subscription to Looked holds it as long as its owner
            // lives.
            new Sign(_signs, who).Refresh();
        };
    }

    private sealed class Sign
    {
        private readonly BoardSigns _signs;
        private readonly ActiveBehaviour _who;
        private string _written = "";
        private Widget? _plate, _button;

        public Sign(BoardSigns signs, ActiveBehaviour who)
        {
            (_signs, _who) = (signs, who);
            who.Looked += Refresh;
        }

        public void Refresh()
        {
            // The plate is made anew only for another caption; a change of Side alone leaves it as
            // it is. An empty caption takes it away.
            if (_written != _who.Caption)
            {
                if (_plate != null) _signs.Remove(_plate);
                _written = _who.Caption;
                _plate = _written == "" ? null : _signs.Under(_who.Piece, BoardSigns.Plate(_written, _who.Side));
            }
            var isChallenged = _who.Collider.IsChallengeShown;
            // Looked may come often while the challenge is open; ??= keeps the one button instead
            // of stacking more.
            if (isChallenged) _button ??= _signs.Over(_who.Piece, RoundButton("crossed-swords", ButtonSize, _who.OnChallengeButtonClick, colour: 0xFFB098));
            else if (_button != null)
            {
                _signs.Remove(_button);
                _button = null;
            }
        }
    }
}
