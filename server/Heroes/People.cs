using Practice.Saves;

namespace Practice.Heroes;

/// <summary>
/// Heroes whom the server plays: a row in "people.json" each. They are made anew at every start but keep their ids, so that
/// clans, friends and letters can go on naming them.
/// </summary>
internal sealed class People : IService
{
    private readonly Dictionary<string, Hero> _all = [];

    public People(Store store, Newcomers newcomers)
    {
        foreach (var person in World.Read<Person[]>("people.json"))
        {
            var hero = newcomers.Make(person.Name, person.RaceId, person.ClassId, person.Level, $"hero-{person.Id}");
            store.AddScripted($"user-{person.Id}").Heroes.Add(hero);
            _all.Add(person.Id, hero);
        }
    }

    public IReadOnlyCollection<Hero> All => _all.Values;

    /// <summary>By the ids of "people.json".</summary>
    public Hero this[string id] => _all[id];

    /// <summary>By id or name.</summary>
    public Hero? Find(string who) => _all.GetValueOrDefault(who) ?? _all.Values.FirstOrDefault(hero => hero.Name == who);

    private sealed record Person(string Id, string Name, string RaceId, string ClassId, int Level);
}
