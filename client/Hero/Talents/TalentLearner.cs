using QMNet;
using QMNet.Packets.Hero;

namespace UI.Talents;

/// <summary>
/// Orders a talent. It is learned when the server pushes it, which may be before the answer to the request or after it.
/// </summary>
public sealed class TalentLearner(Scholar scholar)
{
    private string _awaited = "";
    private Action? _done;

    /// <summary>Something was learned that was ordered here.</summary>
    public event Action? Learned;

    public void LearnRequest(string talentId, Action done, Action<string> failed)
    {
        (_awaited, _done) = (talentId, done);
        HeroAPI.SendHeroData(new SelectTalent(talentId).json, "select-talent", _ => { }, error =>
        {
            if (_done != done) return;
            _done = null;
            failed(error);
        });
    }

    public void TalentsAdded()
    {
        if (_done == null || !scholar.HasTalent(_awaited)) return;
        GiveUp();
        Learned?.Invoke();
    }

    /// <summary>What was to be pushed may have been lost with the line: nobody waits for it any more.</summary>
    public void GiveUp()
    {
        var done = _done;
        _done = null;
        done?.Invoke();
    }
}
