/*
 * Turns the promises of an ended story into a reward that stays in the hero's "rewards" section
 * until it is taken. Offer lists and announces it, Open announces what is still listed whenever a
 * line opens, and Take removes it and lets Give hand its parts to the ledger. Of returns the same
 * list at each call, so adding and removing change what will be saved.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Quests;

/// <summary>What stories pay. It waits until the hero takes it, for crystals twice as much, and is offered anew whenever the hero comes back.</summary>
internal sealed class Rewards(EventBus bus, Ledger ledger, Things things, Store store) : IFeature
{
    /// <param name="Cost">Crystals for which it is doubled; 0 when it cannot be.</param>
    private sealed record Reward(string QuestId, Thing[] Things, Amount[] Resources, int Crystals, int Experience, int Cost);

    public void Open(Entrance entrance)
    {
        entrance.Post($"/quest{Entrance.Hero}/quests/{{quest}}/take-reward", Take);
        bus.Opened += line => Of(line.Hero).ForEach(reward => Tell(line.Hero, reward));
    }

    /// <summary>
    /// A thing's Count goes where Take passes a level, so a thing promised with Count 3 is one
    /// thing, not three. Crystals are summed, as is experience: promises of 5 and 10 crystals make
    /// 15.
    /// </summary>
    public void Offer(Hero hero, Story story, Promise[] promises)
    {
        if (promises.Length == 0) return;
        var reward = new Reward(
            story.Id,
            [.. promises.Where(IsThing).Select(p => Things.Make(p.Id, p.Count))],
            [.. promises.Where(p => !IsThing(p) && p.Id is not ("experience" or "crystal")).Select(p => new Amount(p.Id, p.Count))],
            promises.Where(p => p.Id == "crystal").Sum(p => p.Count),
            promises.Where(p => p.Id == "experience").Sum(p => p.Count),
            story.Doubling);
        Of(hero).Add(reward);
        Tell(hero, reward);
    }

    private static List<Reward> Of(Hero hero) => hero.Own.Of<List<Reward>>("rewards");

    /// <summary>
    /// What the catalogue does not list is paid as a resource, unless it is "crystal" or
    /// "experience".
    /// </summary>
    private bool IsThing(Promise promise) => things.All.Any(kind => kind.Id == promise.Id);

    /// <summary>Clients take once more what they have doubled, in case that was not heard; nothing is given twice.</summary>
    private void Take(Call call)
    {
        var hero = call.Hero;
        if (Of(hero).Find(r => r.QuestId == call.Route("quest")) is not { } reward) return;
        var isDouble = string.Equals(call.Body.Text("doubleReward"), "true", StringComparison.OrdinalIgnoreCase);
        if (isDouble && reward.Cost == 0) throw new Refusal("reward.single", "This reward cannot be doubled.");
        // Charged before the reward is removed, so a charge that throws leaves it listed. At a
        // cost of 20, a reward of 50 crystals takes 20 and gives 50 twice: 80 more in the end.
        if (isDouble) ledger.GiveCrystals(call.Account, -reward.Cost, "double-reward");
        Of(hero).Remove(reward);
        Give(hero, reward);
        // The second set is made anew from tag and level, or the hero would get the same objects
        // twice.
        if (isDouble) Give(hero, reward with { Things = [.. reward.Things.Select(thing => Things.Make(thing.TagId, thing.Level))] });
    }

    private void Give(Hero hero, Reward reward)
    {
        if (reward.Things.Length > 0) ledger.AddThings(hero, reward.Things);
        if (reward.Resources.Length > 0) ledger.Give(hero, new Goods(null, reward.Resources), "quest");
        if (reward.Crystals > 0) ledger.GiveCrystals(store.OwnerOf(hero), reward.Crystals, "quest");
        if (reward.Experience > 0) ledger.AddExperience(hero, reward.Experience);
    }

    private void Tell(Hero hero, Reward reward) => bus.Send(hero, "HeroEvents.QuestRewardsPreview", new
    {
        outfitParams = reward.Things.Select(things.Shown),
        reward.Resources,
        reward.Crystals,
        reward.Experience,
        dominance = 0,
        reward.QuestId,
        canDouble = reward.Cost > 0,
        reward.Cost,
    });
}
