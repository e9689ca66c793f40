/*
 * Holds the running lights of the field: Play stamps one with the loop's present time and adds it,
 * OnFrame drops those that are over and asks the board to redraw, and Draw paints the rest when
 * the board raises Drawing.
 */
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>All lights over the field.</summary>
public sealed class Emitters(Board board, BattleLooks looks) : Component
{
    private const double Pause = .05;

    private readonly List<Emitter> _all = [];
    private double _shown;

    public Emitter Play(string light, Vector3 place) => Add(new(looks.Light(light), Now) { Place = place });
    public Emitter Play(string light, Piece on) => Add(new(looks.Light(light), Now) { On = on });
    public void StopLooping(Emitter emitter) => emitter.StopLooping(Now);

    protected override void OnCreate() => While(() => board.Drawing += Draw, () => board.Drawing -= Draw);

    protected override void OnFrame(float delta)
    {
        if (_all.Count == 0) return;
        _all.RemoveAll(emitter => emitter.IsOver(Now));
        // What stays for rounds must not keep the whole machine busy.
        if (Now - _shown < Pause && _all.TrueForAll(emitter => emitter.Loops)) return;
        // Moved only when a redraw is asked for, so looping lights alone get one at most every .05
        // s, while a single light that does not loop lifts the limit.
        _shown = Now;
        board.Change();
    }

    private double Now => Object.Scene.Host.Loop.Now;

    private Emitter Add(Emitter emitter)
    {
        _all.Add(emitter);
        return emitter;
    }

    private void Draw(BoardBatch batch, float time)
    {
        foreach (var emitter in _all) emitter.Draw(batch, board, Now);
    }
}
