using Engine.Loop;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>What is seen of one effect where it lies, as long as it lasts: light, a colour or ice on its troop.</summary>
internal sealed class SpellTrace
{
    private readonly BattleView _view;
    private readonly SpellLook _look;
    private readonly TroopBehaviour? _troop;
    private readonly Vector3 _cell;
    private readonly Emitter? _light;
    private readonly Mark? _mark;
    private Routine? _fading;

    /// <param name="isWhole">Only the troop is marked otherwise: the light belongs to another.</param>
    public SpellTrace(BattleView view, SpellLook look, string troopId, int cell, bool isWhole = true)
    {
        (_view, _look, _troop) = (view, look, view.Find(troopId));
        if (_troop == null && troopId != "") return;
        // Those who cast the same again must not see the very same again.
        _cell = MovementGrid.ToBoard(view.CellToPosition(cell) + new Vector3(1, 0, 1) * (look.Astray * Random.Shared.Next(-1, 1)));
        if (isWhole && look.Stay != null) _light = Play(look.Stay);
        if (_troop == null) return;
        if (look.Struck != null) _troop.View.BiomassChanged += Flash;
        if (look.Tint == null) return;
        _mark = new(look.Tone, look.IsFrozen ? view.Arena!.Board.Atlas.Ice() : null);
        Fade(look.TintStrength);
    }

    /// <summary>Light at the same place that belongs to a single moment.</summary>
    public Emitter Play(string light) => _troop != null ? _view.Lights.Play(light, _troop.View.Piece) : _view.Lights.Play(light, _cell);

    public void End()
    {
        if (_light != null) _view.Lights.StopLooping(_light);
        if (_mark != null) Fade(0);
        if (_troop != null) _troop.View.BiomassChanged -= Flash;
    }

    /// <summary>The newest one ends an older one, or ice that was taken off in its first moment would come back.</summary>
    private void Fade(float strength)
    {
        _fading?.Stop();
        _fading = Project.Current.Loop.Routines.Run(_troop!.View.Material.Fade(_mark!, strength, _look.TintTime), lives: () => _troop.IsAlive);
    }

    private void Flash(long change)
    {
        if (change < 0) Play(_look.Struck!);
    }
}
