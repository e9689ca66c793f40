using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StartedScreen;

/// <summary>
/// Ground and sky take the light of the race in front. While the drum turns, that of one race passes into that of the next.
/// </summary>
public sealed class ShaderController
{
    private static readonly Vector3 Horizon = new(0, 2.2f, -9);

    private readonly PictureTable _pictures;
    private readonly ControlRotaryController _cylinder;
    private readonly Sprite _glow;
    private uint[] _lights = [];

    public ShaderController(Board board, PictureTable pictures, ControlRotaryController cylinder)
    {
        (_pictures, _cylinder, _glow) = (pictures, cylinder, board.Atlas.Glow());
        board.Drawing += Draw;
    }

    /// <param name="races">In the order of the places.</param>
    public void InitShader(IEnumerable<string> races) => _lights = [.. races.Select(race => _pictures[$"races/{race}"].Colour)];

    private void Draw(BoardBatch batch, float time)
    {
        if (_lights.Length == 0) return;
        var at = _cylinder.Yaw / _cylinder.GradPerPos;
        var light = Tone.Mix(LightOf((int)MathF.Floor(at)), LightOf((int)MathF.Floor(at) + 1), at - MathF.Floor(at));
        batch.Lay(_glow, Vector3.Zero, 13, Tone.Light(light, .55f));
        batch.Stand(_glow, Horizon, 18, Tone.Light(light, .5f), nearer: -20);
    }

    private uint LightOf(int place) => _lights[(place % _lights.Length + _lights.Length) % _lights.Length];
}
