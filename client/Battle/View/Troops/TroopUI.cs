/*
 * Keeps the plate under a troop's card and the number that flies up from it. The count is set at
 * once, while ShowNumber runs on as a routine only when no unit is left, to fade the plate and
 * take it away. The shots are kept as a pair, left and most, from which the bar's share is worked
 * out.
 */
using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Widgets;

namespace Quillmere.Battle;

/// <summary>The count of a troop, the shots it has left, and the numbers that rise from it.</summary>
public sealed class TroopUI
{
    private const float FlyTime = 1.6f, FadeTime = 1;

    private readonly Arena _arena;
    private readonly Piece _piece;
    private readonly Widget _plate;
    private readonly RichLabel _quantityText;
    private readonly Bar _charges;
    private RichLabel? _flyingNumber;
    private int _left, _most;

    public TroopUI(Arena arena, Piece piece, bool isPlayers)
    {
        (_arena, _piece) = (arena, piece);
        _plate = arena.Signs.Under(piece, TroopSigns.Plate(isPlayers, out _quantityText, out _charges), gap: -7);
    }

    public void SetQuantity(long value) => _quantityText.Text = value.ToString();

    public void InitDistantCharges(int max, int current)
    {
        _charges.Visible = true;
        (_most, _left) = (max, current);
        // A change of 0 only works out the share anew from the two numbers just set.
        UpdateCharges(0);
    }

    public void UpdateCharges(int delta)
    {
        _left += delta;
        // The cast keeps this from being a whole-number division: 3 of 4 shots give .75, not 0.
        // With no shots at all the bar is empty.
        _charges.Share = _most > 0 ? _left / (float)_most : 0;
    }

    /// <summary>The change of health above that of the number of units.</summary>
    public static string GetText(long count, long biomassDelta) =>
        $"{biomassDelta} <size=60%><sprite index=22 tint=1></size>\n<size=62%>{count} <sprite index=23 tint=1></size>";

    /// <summary>A newer number takes the place of one that still rises.</summary>
    public IEnumerator ShowNumber(long quantity, long delta, long biomassChange)
    {
        SetQuantity(quantity);
        // The label is kept in a field so that the next call can find it here and remove it.
        if (_flyingNumber != null) _arena.Signs.Remove(_flyingNumber);
        _flyingNumber = TroopSigns.Number(GetText(delta, biomassChange), biomassChange < 0);
        _arena.Signs.Fly(_piece.Shown + _arena.Board.Camera.Up * (_piece.Size * 1.5f), _flyingNumber);
        // With units left the plate must stay. At 0 it waits 1.6 s, then fades for 1 s.
        if (quantity > 0) yield break;
        yield return new Wait(FlyTime);
        var loop = Project.Current.Loop;
        for (var began = loop.Now; loop.Now - began < FadeTime;)
        {
            _plate.Opacity = 1 - (float)(loop.Now - began) / FadeTime;
            yield return null;
        }
        _arena.Signs.Remove(_plate);
    }
}
