/*
 * Remembers which talents the hero has learned and tells whether another one can be learned. The
 * set is filled from the hero's JSON; after that TalentsController adds what the server announces
 * and then raises its event.
 */
using QMNet;
using Skills;

namespace Player;

public interface IHeroTalents
{
    bool HasTalent(string id);
    void AddTalent(string talentId);
    /// <summary>All that it requires is learned.</summary>
    bool IsTalentAvailable(Talent talent);
    /// <summary>The name of the first thing that is missing, or empty.</summary>
    string GetTalentRequiermentName(Talent talent);
}

public sealed class HeroTalents(ITalentManager talentManager) : IHeroTalents
{
    /// <summary>In the order of learning.</summary>
    private readonly OrderedDictionary<string, bool> _learned =
        new(HeroAPI.PlayerJSON.Items("talents").Select(t => t.Text()).Distinct().Select(id => KeyValuePair.Create(id, true)));

    public IReadOnlyList<string> GetTalents => _learned.Keys;
    public bool HasTalent(string id) => _learned.ContainsKey(id);
    /// <summary>
    /// A talent already known is left alone and keeps its place in the order.
    /// </summary>
    public void AddTalent(string talentId) => _learned.TryAdd(talentId, true);
    /// <summary>
    /// True as well for a talent that requires nothing.
    /// </summary>
    public bool IsTalentAvailable(Talent talent) => talent.requierments.All(HasTalent);

    /// <summary>
    /// Follows the order of requierments: with a learned and b and c not, b is named, by the
    /// translation for its group.
    /// </summary>
    public string GetTalentRequiermentName(Talent talent) => Array.Find(talent.requierments, id => !HasTalent(id)) is { } missing
        ? I18N.Instance.GetServerOrClientString($"skilltree.talents.name.{talentManager.GetTalent(missing)?.group}")
        : "";
}

public delegate void TalentsEvent();

public interface ITalentsController
{
    event TalentsEvent? OnTalentsAdded;
}

public sealed class TalentsController : ITalentsController
{
    public TalentsController(IEventManager em, IHeroTalents heroTalents) =>
        em.AddPersistentHandler("HeroEvents.TalentsAdded", m =>
        {
            foreach (var talent in m.Items("talents")) heroTalents.AddTalent(talent.Text());
            // Raised once for the whole message, after all its talents are in, so listeners see
            // the full set.
            OnTalentsAdded?.Invoke();
        });

    public event TalentsEvent? OnTalentsAdded;
}
