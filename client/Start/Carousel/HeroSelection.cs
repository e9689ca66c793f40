using QMNet;

namespace StartedScreen;

/// <summary>The account's heroes on the drum, and room for new ones.</summary>
public sealed class HeroSelection(ControlRotaryController rotaryCylinder) : ObjectSelection(rotaryCylinder)
{
    /// <param name="numberLast">The place of the hero who was played last.</param>
    public void Init(HeroStarted[] heroStarted, IReadOnlyList<HeroInfo> heroes, out int numberLast)
    {
        Init(heroStarted);
        (numberLast, var latest) = (0, 0.0);
        for (var i = 0; i < heroStarted.Length; i++)
        {
            if (i >= heroes.Count)
            {
                heroStarted[i].InitHero();
                continue;
            }
            heroStarted[i].InitHero(heroes[i]);
            if (heroes[i].lastActive > latest) (numberLast, latest) = (i, heroes[i].lastActive);
        }
    }

    protected override string Choice(HeroStarted slot) => slot.HeroId;
}
