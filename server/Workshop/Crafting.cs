/*
 * Runs the making of things from payment to the finished thing in a storage. Begin takes the
 * materials and gold, adds a Craft to the storage in the hero's city and sets a timer through
 * Announce. The craft stays there until "finish", or "fast-finish" for crystals, passes it to
 * Finish, which removes it and lets Make put the thing in its place. "fast" goes straight to Make
 * and leaves no Craft. Timers live only as long as the process, so Open sets them again for the
 * crafts in the store.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;
using Practice.Trade;

namespace Practice.Workshop;

/// <summary>Makes things in the city where the hero is. They wait there until they are taken into its storage.</summary>
internal sealed class Crafting(
    Recipes recipes, Bench bench, Storehouse storehouse, Ledger ledger, Skills skills, Things things, EventBus bus, Pulse pulse, Store store,
    PracticeOptions options) : IFeature
{
    private const double Minute = 60_000;

    public void Open(Entrance entrance)
    {
        const string craft = $"{Entrance.Hero}/craft";
        entrance.Get($"{craft}/state", call => new { states = Running(call.Hero).Select(r => storehouse.Shown(r.Craft, r.Storage.Id)) });
        entrance.Post(craft, call => Begin(call.Hero, recipes.Get(call.Body.Text("recipeId"))));
        entrance.Post($"{craft}/fast", call =>
        {
            // Crystals stand in for the gold here, and workbenches are not counted, since nothing
            // stays in Crafts.
            var (recipe, storage) = (recipes.Get(call.Body.Text("recipeId")), storehouse.Here(call.Hero));
            CheckRoom(storage);
            // Who lacks either materials or crystals keeps the other.
            Bench.Check(call.Hero, storage, recipe.Needs);
            ledger.GiveCrystals(call.Account, -recipe.Crystals, "craft");
            bench.Take(call.Hero, storage, recipe.Needs, "craft");
            return Make(call.Hero, storage, recipe);
        });
        entrance.Post($"{craft}/finish", call =>
        {
            // The craft is looked for in all cities, so the hero may be elsewhere; the thing goes
            // into the storage where it was begun.
            var (storage, made) = Find(call);
            // Clients count whole seconds.
            if (made.FinishTime > Clock.Now + 1000) throw new Refusal("craft.early", "It is not ready yet.");
            return Finish(call.Hero, storage, made);
        });
        entrance.Post($"{craft}/fast-finish", call =>
        {
            var (storage, made) = Find(call);
            // The price is worked out and charged while the craft is still listed, before Finish
            // removes it.
            ledger.GiveCrystals(call.Account, -Price(made), "craft");
            return Finish(call.Hero, storage, made);
        });
        // Time has gone on while the server slept.
        foreach (var hero in store.Accounts.SelectMany(a => a.Heroes))
            foreach (var (storage, made) in Running(hero)) Announce(hero, storage, made);
    }

    /// <summary>
    /// Reads the lists as it is gone through, so do not add or remove crafts inside a loop over it.
    /// </summary>
    private static IEnumerable<(Storage Storage, Craft Craft)> Running(Hero hero) =>
        Storehouse.Kept(hero).SelectMany(storage => storage.Crafts.Select(craft => (storage, craft)));

    /// <summary>
    /// When nothing matches, FirstOrDefault gives a pair of nulls rather than null; the pattern on
    /// Craft tells this from a hit.
    /// </summary>
    private static (Storage Storage, Craft Craft) Find(Call call) =>
        Running(call.Hero).FirstOrDefault(r => r.Craft.Id == call.Body.Text("craftId")) is { Craft: not null } found
            ? found : throw new Refusal("craft.unknown", "This is not being made.");

    private static void CheckRoom(Storage storage)
    {
        if (storage.ThingCount >= Storehouse.Slots(storage.Level)) throw new Refusal("storage.full", "The storage is full.");
    }

    /// <summary>
    /// All refusals come before the craft is added. Crafts in all cities count towards the slots,
    /// and one that is ready but not fetched still takes its place.
    /// </summary>
    private void Begin(Hero hero, Recipes.Recipe recipe)
    {
        var storage = storehouse.Here(hero);
        if (Running(hero).Count() >= skills.Of(hero)["craft-slots"]) throw new Refusal("craft.slots", "All workbenches are taken.");
        CheckRoom(storage);
        // Gold joins the materials in one list, so that Bench checks them together and takes all
        // or nothing.
        bench.Take(hero, storage, [.. recipe.Needs, new("gold", recipe.Price)], "craft");
        // Pace shortens the real wait: a recipe of 600,000 ms at a pace of 10 is ready after
        // 60,000 ms.
        var made = new Craft(Store.NewId("craft"), recipe.Id, Clock.Now, Clock.Now + (long)(recipe.Time / options.Pace));
        storage.Crafts.Add(made);
        bus.Send(hero, "HeroEvents.StorageCraftStarted", new
        {
            scope = storage.Id, craft = new { craftId = made.Id, made.RecipeId, made.StartTime, made.FinishTime },
        });
        Announce(hero, storage, made);
    }

    private void Announce(Hero hero, Storage storage, Craft made)
    {
        // A craft that is already due gets no timer. When the timer fires, the craft may have been
        // finished for crystals, so it is looked up again before the client is told.
        if (made.FinishTime > Clock.Now) pulse.AfterReal((made.FinishTime - Clock.Now) / 1000.0, () =>
        {
            if (storage.Crafts.Contains(made)) bus.Send(hero, "HeroEvents.CraftFinished", new { made.RecipeId, scope = storage.Id });
        });
    }

    /// <summary>For the minutes that have begun, so nothing at the end.</summary>
    private int Price(Craft made)
    {
        // Pace turns the real time left back into recipe time. With 50 crystals for 10 minutes and
        // 2.5 minutes left, 3 minutes have begun: 50 * 3 / 10 = 15.
        var (left, recipe) = ((made.FinishTime - Clock.Now) * options.Pace, recipes.Get(made.RecipeId));
        return left <= 0 ? 0 : (int)Math.Round(recipe.Crystals * Math.Ceiling(left / Minute) / (recipe.Time / Minute));
    }

    /// <summary>
    /// The craft leaves the list before the thing is made, so a second request for it finds
    /// nothing. Room was checked when it began and is not asked for again.
    /// </summary>
    private object Finish(Hero hero, Storage storage, Craft made)
    {
        var recipe = recipes.Get(made.RecipeId);
        storage.Crafts.Remove(made);
        bus.Send(hero, "HeroEvents.StorageCraftFinished", new { scope = storage.Id, craftId = made.Id });
        return Make(hero, storage, recipe);
    }

    private object Make(Hero hero, Storage storage, Recipes.Recipe recipe)
    {
        var thing = Things.Make(recipe.Kind.Id, recipe.Level);
        storehouse.Put(hero, storage, new(thing));
        return new { thing = things.Shown(thing) };
    }
}
