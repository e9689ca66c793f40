using Practice.Heroes;
using Practice.Saves;

namespace Practice.Ratings;

/// <summary>What heroes are known for. Those whom the server plays bring a past along, told in "fame.json"; nobody here wages the wars that bring dominance.</summary>
internal sealed class Fame : IService
{
    /// <summary>From how much dominance on a hero holds it, the highest first.</summary>
    private static readonly (long From, string Id)[] _ranks = [(8_000, "champion"), (4_000, "captain"), (1_000, "squire"), (0, "none")];

    private readonly Store _store;

    public Fame(Store store, People people)
    {
        _store = store;
        foreach (var (id, record) in World.Read<Dictionary<string, Record>>("fame.json")) people[id].Own["record"] = record;
    }

    /// <summary>Everybody who can stand in a table.</summary>
    public IEnumerable<Hero> Heroes => _store.Accounts.SelectMany(account => account.Heroes).Where(hero => !hero.IsTutorial);

    public Record Of(Hero hero) => hero.Own.Of<Record>("record");

    public static string Rank(long dominance) => _ranks.First(rank => dominance >= rank.From).Id;

    internal sealed class Record
    {
        /// <summary>Against other heroes.</summary>
        public int Battles { get; set; }

        public int Wins { get; set; }

        /// <summary>Brought to the hero's people.</summary>
        public long Dominance { get; init; }

        /// <summary>What it was when ranks were given before.</summary>
        public long FormerDominance { get; init; }
    }
}
