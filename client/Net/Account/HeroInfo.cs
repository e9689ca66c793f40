using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>One hero of the account, as the choice of heroes shows it.</summary>
public readonly record struct HeroInfo(string heroId, string heroName, string heroRace, string heroClass, int heroLvl, double lastActive)
{
    public HeroInfo(JsonNode? hero)
        : this(hero.Text("heroId"), hero.Text("name"), hero.Text("raceId"), hero.Text("classId"), hero.Int("level"), hero.Double("lastActivityTm")) { }
}
