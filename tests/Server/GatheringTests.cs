/*
 * Checks what a hero can do with things on the map: gather herbs and check in at a milestone.
 * Requests go out on the map line and are answered there, while the gathered resources are
 * reported on the bus. Next picks messages by type and, where several things share a type, by a
 * condition on the id.
 */
using Practice;

namespace Tests.Server;

public class GatheringTests
{
    private const string Take = """{"$type":"Reflection.Interact","id":"herbs-1"}""";

    [Fact]
    public async Task Herbs_are_gathered_once_and_grow_again()
    {
        await using var server = await PracticeServer.Start(new(Pace: 100));
        await using var player = await Player.Guest(server.Address, "Gatherer");
        using var bus = await player.Bus();
        var (map, _) = await player.EnterMap();
        Assert.True((await map.Next("Reflection.InteractableUpdated", m => m["id"]!.GetValue<string>() == "herbs-1"))["isInteractable"]!.GetValue<bool>());
        await map.Send(Take);
        // The same type of message as before the order, now with the herbs no longer on offer.
        Assert.False((await map.Next("Reflection.InteractableUpdated", m => m["id"]!.GetValue<string>() == "herbs-1"))["isInteractable"]!.GetValue<bool>());
        Assert.Contains("herbs", (await bus.Next("HeroEvents.ResourcesUpdated")).ToJsonString());
        // Repeated before the herbs have grown again, so it is cancelled as "gone".
        await map.Send(Take);
        Assert.Equal("gone", (await map.Next("Reflection.InteractionCancelled"))["message"]!.GetValue<string>());
        // The condition includes isInteractable, so this waits for the regrowth and not for
        // another update of the same herbs.
        await map.Next("Reflection.InteractableUpdated", m => m["id"]!.GetValue<string>() == "herbs-1" && m["isInteractable"]!.GetValue<bool>());
        // Refused for distance, in contrast to herbs-1, which the hero can reach from where it
        // enters.
        await map.Send("""{"$type":"Reflection.Interact","id":"herbs-3"}""");
        Assert.Equal("far", (await map.Next("Reflection.InteractionCancelled"))["message"]!.GetValue<string>());
    }

    [Fact]
    public async Task The_last_milestone_is_told_to_whoever_comes_back()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Returner");
        var (map, _) = await player.EnterMap();
        await player.WalkTo(map, "World.Checkpoint");
        Assert.Equal("old-milestone", (await map.Next("Reflection.CheckedIn"))["checkpointId"]!.GetValue<string>());
        // The first line is closed before the second opens. The hero does not walk again, so the
        // second CheckedIn must come from what the server remembers.
        map.Dispose();
        using var again = await player.Map();
        await again.Send("""{"$type":"Reflection.RequireLocationState"}""");
        Assert.Equal("old-milestone", (await again.Next("Reflection.CheckedIn"))["checkpointId"]!.GetValue<string>());
    }
}
