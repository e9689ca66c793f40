using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Dives into the ground and comes up where its way ends, whatever lies between.</summary>
public sealed class ViperView(Arena arena, Emitters lights, BattleLooks looks, TroopLook look, Piece piece) : TroopView(arena, lights, looks, look, piece)
{
    public override IEnumerator MoveByPath(IEnumerable<Vector3> path, bool shouldFly)
    {
        using var busy = Busy();
        if (Look.Leave != null) Play(Look.Leave);
        var walk = Walk;
        yield return new Wait(SecondsOf(Look.Leave));
        // Who was placed somewhere else meanwhile, comes up there.
        if (walk == Walk)
            foreach (var to in path)
            {
                TurnTo(to);
                Place(to);
            }
        if (!IsStanding) yield break;
        if (Look.Arrive != null) Play(Look.Arrive);
        yield return new Wait(SecondsOf(Look.Arrive));
    }
}
