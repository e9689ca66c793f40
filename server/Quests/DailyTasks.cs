/*
 * Keeps a board of tasks with each hero and deals a new one when the old has run out. No timer
 * does this: showing, counting and paying all go through Today, which calls Begin if the day is
 * over. Feats reports deeds to Count, and Pay rewards a finished job and takes it off the board.
 * Changes go to the hero over the bus, with Shown giving jobs the form clients know.
 */
using System.Text.Json.Nodes;
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Quests;

/// <summary>Three tasks a day for every hero but those of the tutorial, each paid once. What was not done goes with the day.</summary>
internal sealed class DailyTasks(HeroState state, EventBus bus, Ledger ledger, Locations locations, Commands commands, Store store) : IFeature
{
    private const int ADay = 3;

    /// <param name="Deed">As <see cref="Feats"/> calls it.</param>
    /// <param name="Reward">A resource, "crystal" or "experience".</param>
    /// <param name="What">Only these count; everything when there are none.</param>
    private sealed record Kind(string Deed, int Count, Amount Reward, string[]? What = null);

    /// <param name="Done">All that has counted.</param>
    private sealed record Job(string Id, Kind Kind, List<string> Done)
    {
        public bool IsDone => Done.Count >= Kind.Count;
    }

    private sealed class Board
    {
        /// <summary>
        /// Unix time in milliseconds. A fresh board has 0 and so counts as over, which gets it
        /// filled at its first use.
        /// </summary>
        public long Ends { get; set; }

        public List<Job> Jobs { get; init; } = [];
    }

    private readonly Kind[] _kinds = World.Read<Kind[]>("tasks.json");

    public void Open(Entrance entrance)
    {
        state.Whole.Add("tasks", hero => Today(hero).Jobs.Select(Shown));
        state.Whole.Add("dailyTasksResetTime", hero => Today(hero).Ends);
        entrance.Post($"{Entrance.Hero}/create-daily-tasks", call => { Today(call.Hero); });
        entrance.Post($"{Entrance.Hero}/take-daily-task-reward", call => Pay(call.Hero, call.Body.Text("taskId")));
        // Deals new tasks at once, though the day still ends at the same midnight.
        commands.Add("day", "", o => Begin(o.Hero));
    }

    /// <summary>
    /// Adds a deed to the jobs it fits. Done holds the name once for every unit counted, and never
    /// more than the job asks: with 45 of 50 gathered, 10 more add only 5.
    /// </summary>
    public void Count(Hero hero, string deed, string what, int count)
    {
        // Without What the comparison is of null with false, which differ, so everything counts.
        foreach (var job in Today(hero).Jobs.Where(job => job.Kind.Deed == deed && !job.IsDone && job.Kind.What?.Contains(what) != false))
        {
            // A land counts once per job, and only if the hero could travel there by level; an
            // arrival in a dungeon adds nothing.
            if (deed == "travel" && (job.Done.Contains(what) || !Lands(hero).Contains(what))) continue;
            job.Done.AddRange(Enumerable.Repeat(what, Math.Min(count, job.Kind.Count - job.Done.Count)));
            bus.Send(hero, "HeroEvents.TaskUpdated", new { task = Shown(job) });
        }
    }

    private static Board BoardOf(Hero hero) => hero.Own.Of<Board>("tasks");

    private Board Today(Hero hero)
    {
        if (BoardOf(hero).Ends <= Clock.Now) Begin(hero);
        return BoardOf(hero);
    }

    private void Begin(Hero hero)
    {
        var board = BoardOf(hero);
        // Clients hear of each removal before the list is emptied. Jobs that are done but not yet
        // paid go as well.
        foreach (var job in board.Jobs) Remove(hero, job);
        board.Jobs.Clear();
        // The next midnight in UTC, whatever the hour: a board dealt at 23:50 lasts ten minutes.
        board.Ends = new DateTimeOffset(DateTime.UtcNow.Date.AddDays(1), TimeSpan.Zero).ToUnixTimeMilliseconds();
        bus.Send(hero, "HeroEvents.TasksReseted", new { nextResetTime = board.Ends });
        // A journey to 3 lands cannot be finished by a hero who may enter only 2, so it is left
        // out. FindAll makes a new array, and the shuffle below leaves _kinds as it was.
        var kinds = Array.FindAll(_kinds, kind => kind.Deed != "travel" || Lands(hero).Count() >= kind.Count);
        Random.Shared.Shuffle(kinds);
        // A tutorial hero gets no jobs but still has an end of day, so Today does not begin anew
        // at every call.
        foreach (var kind in kinds.Take(hero.IsTutorial ? 0 : ADay))
        {
            var job = new Job(Store.NewId("task"), kind, []);
            board.Jobs.Add(job);
            bus.Send(hero, "HeroEvents.TaskAdded", new { task = Shown(job) });
        }
        store.Touch();
    }

    /// <summary>Which the hero may travel to. Dungeons and battlefields are none.</summary>
    private IEnumerable<string> Lands(Hero hero) => locations.All.Where(land => !land.IsApart && land.MinLevel <= hero.Level).Select(land => land.Id);

    private void Pay(Hero hero, string id)
    {
        // If the day has just ended, this deals new jobs, and an id from yesterday is refused
        // below.
        var board = Today(hero);
        if (board.Jobs.Find(job => job.Id == id) is not { IsDone: true } job) throw new Refusal("task.reward", "There is nothing to be had for this task.");
        // The job leaves the board before anything is paid, so asking a second time finds nothing.
        board.Jobs.Remove(job);
        Remove(hero, job);
        // Experience is no resource and has its own way through the ledger; crystals and resources
        // share the other.
        if (job.Kind.Reward is ("experience", var experience)) ledger.AddExperience(hero, experience);
        else
            ledger.Pay(hero, job.Kind.Reward.Id, job.Kind.Reward.Count, "task");
    }

    private void Remove(Hero hero, Job job) => bus.Send(hero, "HeroEvents.TaskRemoved", new { task = new { job.Id, isCompleted = job.IsDone } });

    /// <summary>Each kind of task counts under names of its own.</summary>
    private static JsonObject Shown(Job job)
    {
        var (kind, done) = (job.Kind, job.Done.Count);
        // A "gather" kind must name a resource in What, since the first one is shown. "travel"
        // sends the lands themselves where the others send a number, and any deed without a case
        // here is shown as an upgrade.
        var shown = kind.Deed switch
        {
            "defeat" => Json.Named("Tasks.KillBotsTask", new { numberOfBots = kind.Count, killedBotsCount = done, containedUnits = kind.What ?? [] }),
            "gather" => Json.Named("Tasks.GainResourcesTask", new { numberOfResources = kind.Count, resourcesCount = done, resourceId = kind.What![0] }),
            "travel" => Json.Named("Tasks.LocationCountTask", new { numberOfLocations = kind.Count, visitedLocations = job.Done }),
            _ => Json.Named("Tasks.ThingUpgradeTask", new { numberOfUpgrades = kind.Count, upgradeCount = done }),
        };
        (shown["id"], shown["isCompleted"]) = (job.Id, job.IsDone);
        shown["reward"] = kind.Reward.Id switch
        {
            "crystal" => Json.Named("Tasks.CrystalReward", new { value = kind.Reward.Count }),
            "experience" => Json.Named("Tasks.ExperienceReward", new { value = kind.Reward.Count }),
            _ => Json.Named("Tasks.ResourcesReward", new { kind.Reward.Id, value = kind.Reward.Count }),
        };
        return shown;
    }
}
