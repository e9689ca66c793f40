using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Spent mana comes back while a hero is in the world and not in battle.</summary>
internal sealed class Springs(EventBus bus, Ledger ledger, Skills skills, Pulse pulse) : IFeature
{
    private const int Every = 10;

    /// <summary>So many times that, and an empty hero is full again.</summary>
    private const int Times = 20;

    public void Open(Entrance entrance) => pulse.After(Every, Flow);

    private void Flow()
    {
        pulse.After(Every, Flow);
        foreach (var hero in bus.Lines.Select(l => l.Hero).Distinct().Where(h => h.Status != IFigure.Fighting).ToArray())
        {
            var most = (int)skills.Of(hero)["max-mana"];
            if (hero.Mana < most) ledger.SetMana(hero, Math.Min(most, hero.Mana + Math.Max(1, most / Times)));
        }
    }
}
