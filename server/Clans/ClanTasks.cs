using System.Text.Json.Nodes;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>
/// What clans work on together. Each stage asks for more than the one before and pays more, into the clan's storage; what is
/// not done in time begins anew.
/// </summary>
internal sealed class ClanTasks(ClanRoll roll, EventBus bus, Pulse pulse) : IFeature
{
    private const int Stages = 5;
    private const long Day = 24 * 60 * 60 * 1000, TimeLimit = 3 * Day;

    /// <summary>Milliseconds that a reward waits where only heroes of the server could take it.</summary>
    private const long Patience = 10 * 60 * 1000;

    /// <summary>Seconds between two deeds of the heroes whom the server plays.</summary>
    private const double Rest = 30;

    /// <param name="Deed">As <see cref="Quests.Feats"/> calls it.</param>
    /// <param name="What">Only this counts; everything when it is empty.</param>
    /// <param name="Count">For the first stage.</param>
    private sealed record Work(string Id, string Deed, int Count, Amount Reward, string What = "");

    private readonly Dictionary<string, Work> _works = World.Read<Work[]>("clantasks.json").ToDictionary(work => work.Id);

    public void Open(Entrance entrance)
    {
        entrance.Post("/clans/{clan}/take-clan-task-reward", call =>
        {
            var (clan, hero) = (roll.Get(call.Route("clan")), call.Hero);
            if (!Leads(clan, hero.Id)) throw new Refusal("clan.role", "The clan does not let this hero do that.", 403);
            if (Of(clan).Find(task => task.Id == call.Body.Text("taskId")) is not { IsDone: true } task) throw new Refusal("task.reward", "There is nothing to be had for this task.");
            Vault.In(clan.Storages, Vaults.Common).CheckRoom(Reward(task));
            Pay(clan, task);
        });
        foreach (var clan in roll.All) Of(clan); // before anybody reads them: or he would hear of each while he does
        pulse.AfterReal(Rest, GoOn);
    }

    public IEnumerable<JsonObject> Shown(Clan clan) => Of(clan).Select(Shown);

    /// <summary>A member has done something that may count.</summary>
    public void Count(Hero hero, string deed, string what, int count)
    {
        if (roll.HomeOf(hero) is not { } clan) return;
        foreach (var task in Of(clan).Where(task => !task.IsDone && WorkOf(task) is var work && work.Deed == deed && (work.What == "" || work.What == what)))
            Contribute(clan, task, hero.Id, count);
    }

    /// <summary>Somebody whom the server plays does a little for one of the tasks.</summary>
    public void Help(Clan clan)
    {
        var (open, helpers) = (Of(clan).FindAll(task => !task.IsDone), clan.Members.Keys.Where(hero => !roll.IsPlayers(hero)).ToArray());
        if (open.Count > 0 && helpers.Length > 0) Contribute(clan, open[Random.Shared.Next(open.Count)], Random.Shared.GetItems(helpers, 1)[0], 1);
    }

    private static bool Leads(Clan clan, string hero) => clan.Members.GetValueOrDefault(hero) is "admin" or "vice";

    private Work WorkOf(ClanTask task) => _works[task.Work];

    private List<ClanTask> Of(Clan clan)
    {
        clan.Tasks.RemoveAll(task => !_works.ContainsKey(task.Work));
        foreach (var task in clan.Tasks.FindAll(task => !task.IsDone && task.Started + TimeLimit <= Clock.Now)) Replace(clan, task, task.Stage);
        foreach (var work in _works.Values.Where(work => !clan.Tasks.Exists(task => task.Work == work.Id))) Begin(clan, work, 0);
        return clan.Tasks;
    }

    private void Begin(Clan clan, Work work, int stage)
    {
        clan.Tasks.Add(new(Store.NewId("clantask"), work.Id, stage, work.Count * (stage + 1), Clock.Now));
        roll.Tell(clan, "ClanTaskAdded", new { clanTask = Shown(clan.Tasks[^1]) });
    }

    private void Replace(Clan clan, ClanTask task, int stage)
    {
        clan.Tasks.Remove(task);
        roll.Tell(clan, "ClanTaskRemoved", new { clanTask = new { task.Id } });
        Begin(clan, WorkOf(task), stage);
    }

    private void Contribute(Clan clan, ClanTask task, string hero, int count)
    {
        task.Contributors[hero] = task.Contributors.GetValueOrDefault(hero) + Math.Min(count, task.Goal - task.Done);
        if (task.IsDone)
        {
            task.Finished = Clock.Now;
            clan.TasksCompleted++;
        }
        roll.Tell(clan, "ClanTaskUpdated", new { clanTask = Shown(task) });
    }

    /// <summary>After the last stage it begins with the first again.</summary>
    private void Pay(Clan clan, ClanTask task)
    {
        var reward = Reward(task);
        Vault.In(clan.Storages, Vaults.Common).Put(reward);
        roll.Tell(clan, "ResourcesUpdated.v1", new { storageType = Vaults.Common, reward.Resources });
        Replace(clan, task, (task.Stage + 1) % Stages);
    }

    private Goods Reward(ClanTask task) => new(WorkOf(task).Reward.Id, WorkOf(task).Reward.Count * (task.Stage + 1));

    /// <summary>Only where somebody could see it.</summary>
    private void GoOn()
    {
        pulse.AfterReal(Rest, GoOn);
        foreach (var clan in roll.All.Where(clan => bus.Lines.Any(line => clan.Members.ContainsKey(line.Hero.Id))).ToArray())
        {
            Help(clan);
            if (clan.Members.Keys.Any(hero => Leads(clan, hero) && roll.IsPlayers(hero))) continue;
            foreach (var task in clan.Tasks.FindAll(task => task.IsDone && task.Finished + Patience <= Clock.Now)) Pay(clan, task);
        }
    }

    /// <summary>Each kind of task counts under names of its own.</summary>
    private JsonObject Shown(ClanTask task)
    {
        var (work, reward) = (WorkOf(task), Reward(task).Resources[0]);
        var shown = work.Deed switch
        {
            "defeat" => Json.Named("Tasks.KillBotsClanTask", new { numberOfBots = task.Goal, killedBotsCount = task.Done }),
            "fell" => Json.Named("Tasks.KillUnitsClanTask", new { numberOfUnits = task.Goal, killedUnitsCount = task.Done, unitId = work.What }),
            _ => Json.Named("Tasks.GainResourcesClanTask", new { numberOfResources = task.Goal, resourcesCount = task.Done, resources = new[] { work.What } }),
        };
        (shown["id"], shown["groupId"], shown["stage"], shown["total"]) = (task.Id, work.Id, task.Stage, Stages);
        (shown["startTime"], shown["timeLimit"], shown["isCompleted"]) = (task.Started, TimeLimit, task.IsDone);
        shown["contributors"] = new JsonObject(task.Contributors.Select(c => KeyValuePair.Create(c.Key, (JsonNode?)c.Value)));
        shown["reward"] = reward.Id == "gold"
            ? Json.Named("Tasks.ClanGoldReward", new { value = reward.Count })
            : Json.Named("Tasks.ClanResourcesReward", new { reward.Id, value = reward.Count });
        return shown;
    }
}
