using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using QMAudio;

namespace Quillmere.Battle;

/// <summary>
/// All lights over the field, by the names of the table. What sounds and shakes with them does so by itself. What lasts for
/// rounds is shown more seldom while nothing else moves, or the player's thinking would keep the whole machine busy.
/// </summary>
public sealed class Emitters : Component
{
    private const double Pause = .05, RestingPause = .34, Awake = 3;
    private const float ShakeTime = .2f;

    private readonly Arena _arena;
    private readonly BattleLooks _looks;
    private readonly List<Emitter> _all = [];
    private double _now, _shown, _awake;

    /// <summary>Has all their pictures painted: the first blow must not wait for its sparks.</summary>
    public Emitters(Arena arena, BattleLooks looks)
    {
        (_arena, _looks) = (arena, looks);
        foreach (var look in looks.Lights) arena.Board.Atlas.Mote(look.Picture);
    }

    /// <summary>How many are still seen.</summary>
    public int Count => _all.Count;

    /// <param name="place">On the board.</param>
    /// <param name="way">How far its motes fly in their life.</param>
    public Emitter Play(string light, Vector3 place, Vector3 way = default) => Play(light, place, null, way);

    /// <param name="aside">From the foot of the piece.</param>
    public Emitter Play(string light, Piece on, Vector3 aside = default, Vector3 way = default) => Play(light, aside, on, way);

    public void StopLooping(Emitter emitter) => emitter.StopLooping(_now);

    /// <summary>Something happens on the field: what lasts is seen to move along, and a little longer.</summary>
    public void Wake() => _awake = Loop.Now + Awake;

    /// <summary>Heard from where it happens.</summary>
    public static void Sound(string name, Vector3 place, float volume = 1, float pitch = 1) =>
        Sounds.Play(name, volume, pitch, Math.Clamp((place.X - 5) / 8, -1, 1));

    protected override void OnCreate() => While(() => _arena.Board.Drawing += Draw, () => _arena.Board.Drawing -= Draw);

    protected override void OnFrame(float delta)
    {
        if (_all.Count == 0) return;
        var rests = true;
        foreach (var emitter in _all) rests &= emitter.Rests;
        _now += delta;
        for (var i = _all.Count - 1; i >= 0; i--)
        {
            if (_all[i].IsOver(_now)) _all.RemoveAt(i);
            else _all[i].Advance(_now);
        }
        if (rests && Loop.Now - _shown < (Loop.Now < _awake ? Pause : RestingPause)) return;
        _shown = Loop.Now;
        _arena.Board.Change();
    }

    private GameLoop Loop => Object.Scene.Host.Loop;

    private Emitter Play(string light, Vector3 place, Piece? on, Vector3 way)
    {
        var swarms = new List<Swarm>();
        for (var name = light; name != null;)
        {
            var look = _looks.Light(name);
            swarms.Add(new(look, _arena.Board.Atlas.Mote(look.Picture)));
            if (look.Sound != null) Sound(look.Sound, on?.Shown ?? place);
            if (look.Shake > 0) _arena.Shaker.ShakeMainCamera(look.Shake, ShakeTime);
            name = look.With;
        }
        var emitter = new Emitter([.. swarms], place, on, _now) { Way = way };
        _all.Add(emitter);
        Wake();
        return emitter;
    }

    /// <summary>Also when troops stir: the lights move along, and need no picture of their own so soon.</summary>
    private void Draw(BoardBatch batch, float time)
    {
        _shown = Loop.Now;
        foreach (var emitter in _all) emitter.Draw(batch, _arena.Board, _now);
    }
}
