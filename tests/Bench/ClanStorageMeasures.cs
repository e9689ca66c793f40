/*
 * Times a clan's storage tab as it opens and as one resource in it changes. Read joins the clan,
 * makes the resources known, pushes their counts and the things as server messages, and only then
 * calls Take, so filling the clan is not timed. Take has to leave the tab open, because Read
 * counts its cards afterwards.
 */
using Autofac;
using QMResources;
using UI;
using UI.Clans;

namespace Tests.Bench;

/// <summary>The clan keeps five hundred things and a hundred kinds of resources.</summary>
public abstract class ClanStorageMeasure(string what, double budget) : HudMeasure(what, budget, "ms")
{
    private const int Things = 500, Resources = 100;

    protected sealed override double Read(TestScreen screen)
    {
        ClanMeasure.Join(screen);
        var ids = Enumerable.Range(0, Resources).Select(i => $"r{i}").ToArray();
        // Defines r0 to r99 before the next message gives each a count of 9; both use the same
        // ids.
        Services.Resolve<IResourceManager>().ParseResources($$"""{"resources":[{{string.Join(',', ids.Select(id => $$"""{"id":"{{id}}","isTradeable":true}"""))}}]}""");
        Push($$"""{"$type":"ClanEvents.ResourcesUpdatedEx","resources":[{{string.Join(',', ids.Select(id => $$"""{"id":"{{id}}","count":9}"""))}}]}""");
        // Levels run from 1 to 30 and start again: t29 has 30, t30 has 1.
        Push($$"""{"$type":"ClanEvents.ThingsAddedEx","things":[{{string.Join(',', Enumerable.Range(0, Things).Select(i => $$"""{"id":"t{{i}}","tagId":"head-crown","level":{{i % 30 + 1}},"slotId":"head"}"""))}}]}""");
        var taken = Take(screen);
        // A figure counts only if the storage was really filled: there must be more than 600
        // cards.
        Assert.True(UIManager.GetComponent<ClanStorageDialog>("clan_storage_tab")!.Desk.Storage.Cards.Count > Things + Resources);
        return taken;
    }

    protected abstract double Take(TestScreen screen);
}

/// <summary>To the last part that is painted, the window with all its parts among them.</summary>
public sealed class ClanStorageOpening() : ClanStorageMeasure("a clan's 500 things and 100 resources open", 100)
{
    protected override double Take(TestScreen screen) => Time(() =>
    {
        UIManager.Push("clan_storage_tab");
        screen.Rest();
    });
}

/// <summary>While the player looks at them.</summary>
public sealed class ClanStorageChange() : ClanStorageMeasure("one resource changes among a clan's 500 things", 5)
{
    protected override double Take(TestScreen screen)
    {
        UIManager.Push("clan_storage_tab");
        screen.Rest();
        return Best.Of(10, () => Time(() =>
            Push("""{"$type":"ClanEvents.ResourcesUpdatedEx","resources":[{"id":"r50","count":1}]}""")));
    }
}
