using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Plays one clip at a time on a card.</summary>
public sealed class ClipPlayer(Board board, Piece piece)
{
    private Clip? _clip;
    private double _began;
    private float _speed;
    private bool _hasTouched;

    /// <summary>The blow has reached its foe; once in each clip.</summary>
    public event Action? Touched;

    /// <summary>Where the card looks to: on the board, one cell long.</summary>
    public Vector3 Ahead { get; set; }

    public void Play(Clip clip, double now, float speed) => (_clip, _began, _speed, _hasTouched) = (clip, now, speed, false);

    public void Stop() => (_clip, piece.Pose) = (null, default);

    public void Advance(double now)
    {
        if (_clip is not { } clip) return;
        var part = (float)(now - _began) * _speed / clip.Seconds;
        piece.Pose = clip.At(part, Ahead, Vector3.Dot(Ahead, board.Camera.Right) < 0 ? -1 : 1);
        if (part >= 1) _clip = null;
        if (part < clip.Touch || _hasTouched) return;
        _hasTouched = true;
        Touched?.Invoke();
    }
}
