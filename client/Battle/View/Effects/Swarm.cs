using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>The motes of one look. Where each of them is follows from its number and the time, so that none has to be kept.</summary>
internal sealed class Swarm(LightLook look, Sprite picture)
{
    /// <summary>When all come at once they still follow one another closely, and are gone in time.</summary>
    private const float Together = .35f;
    /// <summary>What flies before a card is high above the ground, and would be taken for something behind it.</summary>
    private const float Nearer = 1;
    /// <summary>A ring, and what stands there, is partly behind others.</summary>
    private const float InPlace = .02f;

    private readonly Vector3[] _births = look.Stays ? new Vector3[look.Count] : [];

    public LightLook Look => look;

    /// <summary>The source has moved; ages are in seconds.</summary>
    public void Move(Vector3 from, Vector3 to, float before, float age)
    {
        for (var i = 0; i < _births.Length; i++)
            if (Birth(i, age) is var birth && birth > before) _births[i] = Vector3.Lerp(from, to, (birth - before) / (age - before));
    }

    /// <param name="end">The age after which none is born.</param>
    public void Draw(BoardBatch batch, Board board, Vector3 source, Vector3 way, float age, float end)
    {
        if (look.Glow > 0) batch.Lay(board.Atlas.Glow(), source with { Y = 0 }, look.Glow, Tone.Light(look.Tone, .75f * Strength(age, end)));
        for (var i = 0; i < look.Count; i++)
        {
            var birth = look.Steady ? 0 : Birth(i, age);
            var life = look.Steady ? 0 : (age - birth) / (look.Loops ? look.Seconds : look.Seconds * (1 - Together));
            if (!(life is >= 0 and < 1) || look.Loops && birth > end) continue;
            var luck = Noise.Hash(i * 7, (int)(birth / look.Seconds) + 3);
            var far = look.Spread * (look.Even ? 1 : .35f + .65f * luck) * float.Lerp(look.From, 1, life * (2 - life));
            var (sin, cos) = MathF.SinCos((look.Even ? i * MathF.Tau / look.Count : i * 2.4f + luck) + age * look.Spin);
            var at = (look.Stays ? _births[i] : source) + way * life + new Vector3(cos * far + look.Drift * (life - .5f), 0, sin * far * look.Deep);
            var seen = look.Steady ? Strength(age, end) : MathF.Sin((look.Loops ? life : MathF.Sqrt(life)) * MathF.PI);
            var tint = look.Solid ? Tone.Xna(look.Tone, look.Alpha * Math.Min(1, 1.6f * seen)) : Tone.Light(look.Tone, look.Alpha * seen);
            var size = look.Size * float.Lerp(1, look.Grow, life);
            var tilt = MathHelper.ToRadians(look.Angle + look.Turn * (look.Steady ? age : life) * (i % 2 == 0 ? 1 : -1));
            if (look.Lies)
            {
                batch.Lay(picture, at with { Y = 0 }, size, tint, tilt);
                continue;
            }
            var high = Math.Max(0, look.High + life * (look.Rise * (.6f + .4f * luck) - life * look.Fall));
            batch.Stand(picture, at + board.Camera.Up * high, size, tint, look.Even || look.Steady ? InPlace : Nearer, tilt: tilt);
        }
    }

    /// <summary>The age at which the latest mote of this number came; none has come yet if that is not a number.</summary>
    private float Birth(int i, float age)
    {
        var first = look.Seconds * i / look.Count * (look.Loops ? 1 : Together);
        if (age < first) return float.NaN;
        return look.Loops ? first + MathF.Floor((age - first) / look.Seconds) * look.Seconds : first;
    }

    private float Strength(float age, float end) => look.Loops
        ? Math.Min(1, age * 3) * Math.Clamp(1 - (age - end) / look.Seconds, 0, 1)
        : MathF.Sin(Math.Clamp(age / look.Seconds, 0, 1) * MathF.PI);
}
