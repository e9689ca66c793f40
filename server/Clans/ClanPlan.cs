/*
 * Holds the shape of "clans.json", which ClanRoll reads once when it is made, to look up roles and
 * to turn drafts into clans.
 */
using Practice.Heroes;

namespace Practice.Clans;

/// <summary>What "clans.json" tells of roles and of the first clans.</summary>
internal sealed record ClanPlan(ClanRole[] Roles, ClanDraft[] Clans);

/// <summary>
/// Level decides who inherits a clan without a leader, the highest first; ClanRoll.May looks for a
/// privilege by its exact name.
/// </summary>
internal sealed record ClanRole(string RoleId, int Level, string[] Privileges);

/// <summary>A clan of the beginning, with the people of "people.json".</summary>
internal sealed record ClanDraft(string Id, string Title, string Description, OrderedDictionary<string, string> Members, int? TakesFrom,
    string[]? Requests, Dictionary<string, string>? Greetings, Dictionary<string, Stock>? Storages, int TasksCompleted, int FormerTasksCompleted)
{
    /// <summary>
    /// Ids of people become ids of their heroes, and lists left out become empty. Greetings go from
    /// key to value and count as sent now, so they last a day from the founding.
    /// </summary>
    public Clan Found(People people) => new()
    {
        Id = Id,
        Title = Title,
        Description = Description,
        TasksCompleted = TasksCompleted,
        FormerTasksCompleted = FormerTasksCompleted,
        Members = new(Members.Select(m => KeyValuePair.Create(people[m.Key].Id, m.Value))),
        Requests = [.. (Requests ?? []).Select(id => people[id].Id)],
        Greetings = [.. (Greetings ?? []).Select(g => new Greeting(people[g.Key].Id, people[g.Value].Id, Clock.Now))],
        Storages = (Storages ?? []).ToDictionary(s => s.Key, s => s.Value.Lay()),
    };
}
