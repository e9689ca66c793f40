/*
 * Times the item grids of a storage and a bag, with a hero's real services behind the renderer.
 * The base class hands Take a function that builds new storages and a new window at each call, so
 * a subclass decides whether the building is timed. StorageOpening calls it within its timed span,
 * PushedThing before it.
 */
using System.Diagnostics;
using Containers;
using Engine.Painting;
using Engine.Widgets;
using Myra.Graphics2D.UI;
using QMResources;
using Tests.State;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Bench;

/// <summary>A storage of 500 things beside a bag of 200, as the player sees them.</summary>
public abstract class ItemMeasure(string what, double budget) : Measure(what, budget, "ms")
{
    private static readonly string[] Kinds = ["sword", "bow", "staff", "shield", "head", "body", "boots", "cloak", "ring", "amulet"];
    /// <summary>
    /// Shared by all things of one measure, so that ids stay unique across both storages and all
    /// rounds.
    /// </summary>
    private int _made;

    protected abstract double Take(TestScreen screen, Func<(ItemStorage Storage, Widget Window)> open);

    public sealed override double Take()
    {
        var taken = 0.0;
        TestScreen.Run(screen =>
        {
            using var hero = new PlayedHero();
            var renderer = new ItemRenderer(Project.Get<PictureTable>(),
                hero.Get<IStuffFactory>(), hero.Get<IResourceManager>(), hero.Get<ITroopFactory>(), hero.Get<Skills.ITalentManager>());
            taken = Take(screen, () =>
            {
                var (storage, bag) = (new ItemStorage(hero.Get<IResourceManager>()), new ItemStorage(hero.Get<IResourceManager>()));
                storage.Init(Things(500), new Dictionary<string, long>(), getFreeSlots: () => 50);
                bag.Init(Things(200), new Dictionary<string, long>(), getFreeSlots: () => 50);
                return (storage, Window("Storage", Columns(14, new ItemGrid(storage, renderer, 6, 6), new ItemGrid(bag, renderer, 5, 6))));
            });
        });
        return taken;
    }

    /// <summary>
    /// The id takes the number before it is raised, the other values after: the first thing is t0,
    /// yet a bow of level 2.
    /// </summary>
    protected Equipment Thing() =>
        new($"t{_made++}", Equipment.Slot.Head, "thing", new($"equipment/{Kinds[_made % Kinds.Length]}"), _made % 30 + 1, _made % 4, _made % 5 + 1) { Durability = 100 };

    private Equipment[] Things(int count) => [.. Enumerable.Range(0, count).Select(_ => Thing())];
}

public sealed class StorageOpening() : ItemMeasure("a storage of 500 things opens beside a bag of 200", 100)
{
    protected override double Take(TestScreen screen, Func<(ItemStorage Storage, Widget Window)> open) => Best.Of(6, () =>
    {
        // The window of the last round is removed and the screen settled before the clock starts,
        // so that taking it down is not counted.
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Clear();
        screen.Rest();
        var start = Stopwatch.GetTimestamp();
        // open() runs here, on the clock: making 700 things, both storages and the grids is part
        // of the figure.
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(open().Window);
        screen.Rest();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    });
}

/// <summary>Without the frame that is painted anyway.</summary>
public sealed class PushedThing() : ItemMeasure("one more thing in a storage of 500", 5)
{
    protected override double Take(TestScreen screen, Func<(ItemStorage Storage, Widget Window)> open)
    {
        var (storage, window) = open();
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(window);
        screen.Rest();
        return Best.Of(20, () =>
        {
            // Made before the clock starts, so only adding and layout are timed. Things are not
            // taken out again: after 20 rounds the storage holds 520.
            var thing = Thing();
            var start = Stopwatch.GetTimestamp();
            storage.ThingAdded(thing);
            screen.Screen.Desktop.UpdateLayout();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }
}
