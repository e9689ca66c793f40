using Engine;

namespace Quillmere.Battle;

/// <summary>What an attack or a spell has done. Each part of it is shown once, whatever becomes of the animation.</summary>
public sealed class Consequences(IReadOnlyList<BattleAction> actions, IBattleStage? stage)
{
    private readonly List<BattleAction> _left = [.. actions];

    public static Consequences None { get; } = new([], null);

    public IReadOnlyList<BattleAction> All => actions;

    public void Show(BattleAction action)
    {
        if (!_left.Remove(action)) return;
        try { action.Show(stage!); }
        catch (Exception error) { Log.Exception(error); }
    }

    /// <summary>In their order, as far as nobody has shown them.</summary>
    public void ShowRest()
    {
        while (_left.Count > 0) Show(_left[0]);
    }
}
