using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Performs one deed at a time on a card. A new one ends all that is left of the last.</summary>
public sealed class Actor(Board board, Piece piece, Emitters lights, BattleLooks looks, TroopLook look, float pitch)
{
    /// <summary>Each sound of a blow begins with a swing through the air, so many seconds long.</summary>
    private const float Swing = .13f;
    private const float Mouth = .85f, Chest = .5f;
    /// <summary>Who only passes the time is shown half as often as who fights.</summary>
    private const double IdleFrame = .03;

    private Deed? _deed;
    private Clip? _clip;
    private double _began, _shown;
    private float _speed;
    private bool _hasTouched, _isLit, _isHeard, _loops;
    private Emitter? _light;

    /// <summary>The blow has reached its foe; once in each deed.</summary>
    public event Action? Touched;

    public bool IsPlaying => _deed != null;

    /// <summary>Where the card looks to: on the board, one cell long.</summary>
    public Vector3 Ahead { get; set; }
    /// <summary>The way to the foe, on the board.</summary>
    public Vector3 ToFoe { private get; set; }

    /// <param name="loops">Over and over, until it is ended.</param>
    public void Play(Deed deed, double now, float speed, bool loops = false)
    {
        Stop();
        (_deed, _clip) = (deed, deed.Clip == null ? null : looks.Clip(deed.Clip));
        (_began, _speed) = (now, _clip?.Steady == true ? 1 : speed);
        (_hasTouched, _isLit, _isHeard, _loops) = (false, false, false, loops);
        Advance(now);
    }

    /// <summary>What goes over and over ends with this time.</summary>
    public void End() => _loops = false;

    public void Stop()
    {
        if (_light is { Loops: true }) lights.StopLooping(_light);
        (_deed, _clip, _light, piece.Pose) = (null, null, null, default);
    }

    public void Advance(double now)
    {
        if (_deed is not { } deed || deed == look.Idle && now > _began && now - _shown < IdleFrame) return;
        _shown = now;
        var age = (float)(now - _began) * _speed;
        var (seconds, touch) = (_clip?.Seconds ?? 0, _clip?.Touch ?? 1);
        if (!_isLit && age >= deed.After * seconds) Shine(deed);
        if (!_isHeard && (touch >= 1 || age >= touch * seconds - Swing * _speed))
        {
            _isHeard = true;
            if (deed.Sound != null) Emitters.Sound(deed.Sound, piece.Shown, pitch: pitch);
        }
        if (_clip == null)
        {
            _deed = null;
            return;
        }
        if (_loops && age >= seconds)
        {
            _began += seconds / _speed;
            age -= seconds;
        }
        piece.Pose = PoseOf(_clip.At(age / seconds));
        if (age >= touch * seconds && !_hasTouched)
        {
            _hasTouched = true;
            Touched?.Invoke();
        }
        if (age >= seconds && !_clip.Holds && _deed == deed) Stop();
    }

    private Pose PoseOf(Key key)
    {
        var side = Vector3.Dot(Ahead, board.Camera.Right) < 0 ? -1 : 1;
        // Who has his back to the foe already turns round once.
        var turn = key.Turn * (Vector3.Dot(ToFoe, board.Camera.Right) < 0 == look.LooksLeft ? 1 : 2);
        // Who lunges is seen before whom he strikes.
        return new((_clip!.Reaches ? ToFoe : Ahead) * key.Ahead + Vector3.Up * key.Up, key.Lean * side, key.Stretch, Math.Clamp(key.Ahead / 2, 0, .5f),
            MathHelper.ToRadians(key.Tilt * side), MathHelper.ToRadians(turn), key.Sunk);
    }

    private void Shine(Deed deed)
    {
        _isLit = true;
        if (deed.Light == null) return;
        var up = board.Camera.Up * piece.Size;
        _light = deed.Beam
            ? lights.Play(deed.Light, piece, up * Mouth, ToFoe - new Vector3(0, piece.Height, 0) - up * (Mouth - Chest))
            : lights.Play(deed.Light, piece);
    }
}
