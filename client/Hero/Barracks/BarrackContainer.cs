using Player;
using Skills;
using UI.Troops;

namespace UI.Barracks;

/// <summary>
/// The creatures that a place hires out: first those that the hero can lead, then its own people, whom it can learn to lead, and
/// at last all others. Whoever it cannot lead is grey.
/// </summary>
public sealed class BarrackContainer(ITroopFactory troopFactory, TroopRoom room, ITalentManager talents) : ArmyBase
{
    /// <summary>Where these creatures are for hire; null while nobody knows whom the place has.</summary>
    public Location? Place { get; private set; }

    public void ClearUnits() => ParseBarracks(null, []);

    /// <summary>Kinds that the catalogue does not know are left out.</summary>
    public void ParseBarracks(Location? place, IEnumerable<string> units)
    {
        Place = place;
        SetCards(units.Where(troopFactory.TypeIsKnown).OrderByDescending(room.IsLearned).ThenByDescending(IsOwn).Select(uid =>
        {
            var card = new ArmyItem();
            card.BarrackUnitInit(room.GetUnit(uid), room.IsLearned(uid));
            return card;
        }));
    }

    /// <summary>The hero has learned something.</summary>
    public void TalentsAdded()
    {
        foreach (var card in Cards) card.BarrackUnitInit(room.GetUnit(card.Uid), room.IsLearned(card.Uid));
    }

    /// <summary>Heroes learn to lead only the creatures of their own people.</summary>
    public bool IsOwn(string id) => talents.GetTalentGroup(id) != null;

    public bool HasUnit(string id) => Cards.Any(card => card.Uid == id);
    public bool IsLearned(string id) => Cards.Any(card => card.Uid == id && card.IsLearn);

    /// <summary>The first whom the hero can lead, or else the first.</summary>
    public void SelectedFirstUnit()
    {
        if ((Cards.FirstOrDefault(card => card.IsLearn) ?? Cards.FirstOrDefault()) is { } first) Select(first);
    }
}
