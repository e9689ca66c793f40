/*
 * Lets heroes pick up the finds listed in a location's file. Take checks, pays, marks the find in
 * _taken, tells the heroes there and has pulse bring it back later. The marks are shared by all
 * heroes and kept only in memory, so after a restart everything lies there again. Shown and Tell
 * both read _taken, which must therefore be changed before they are called.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Herbs and chests lie about. Whoever comes first takes what is there; after a while there is something again.</summary>
internal sealed class Gathering(MapNode map, Locations locations, Crowd crowd, Ledger ledger, Pulse pulse) : IFeature
{
    /// <summary>
    /// Counted in steps along rows and columns: from (4, 4) a find at (6, 5) is 3 away and can be
    /// taken, one at (6, 6) is 4 away and cannot.
    /// </summary>
    private const int Reach = 3;
    private const double GrowsAgain = 60, ChestComesAgain = 600;

    /// <summary>Taken, with the location where it lay.</summary>
    private readonly HashSet<(string Location, string Id)> _taken = [];

    /// <summary>A hero has so much more of a resource.</summary>
    public event Action<Hero, string, int>? Gathered;

    public void Open(Entrance entrance)
    {
        map.On("Reflection.FullUpdate", (line, _) =>
        {
            var location = locations.Of(line.Hero);
            // A taken chest is left out, while a taken herb is still sent, with isInteractable
            // false.
            foreach (var find in location.Finds ?? [])
                if (find.ModelId != "chest" || !_taken.Contains((location.Id, find.Id))) line.Send("Reflection.InteractableUpdated", Shown(location, find));
        });
        map.On("Reflection.Interact", (line, message) => Take(line, message.Text("id")));
    }

    private object Shown(Location location, Find find) =>
        new { find.Id, find.ModelId, find.X, find.Y, isInteractable = !_taken.Contains((location.Id, find.Id)) };

    private void Take(Line line, string id)
    {
        var hero = line.Hero;
        var location = locations.Of(hero);
        var find = Array.Find(location.Finds ?? [], f => f.Id == id);
        // The null check comes first, so that the distance is worked out only for a find that
        // exists.
        var refusal = find == null || _taken.Contains((location.Id, id)) ? "gone"
            : Math.Abs(hero.X - find.X) + Math.Abs(hero.Y - find.Y) > Reach ? "far" : null;
        try
        {
            // Asked before anything changes: if CheckRoom refuses, its text goes to the client and
            // the find stays for others.
            if (refusal == null) ledger.CheckRoom(hero, new(find!.ResourceId, find.Count));
        }
        catch (Refusal full) { refusal = full.Body; }
        if (refusal != null)
        {
            line.Send("Reflection.InteractionCancelled", new { message = refusal });
            return;
        }
        ledger.Pay(hero, find!.ResourceId, find.Count, "gathering");
        // Marked before Tell, which would otherwise show the find as still there.
        _taken.Add((location.Id, id));
        Tell(location, find);
        Gathered?.Invoke(hero, find.ResourceId, find.Count);
        pulse.After(find.ModelId == "chest" ? ChestComesAgain : GrowsAgain, () =>
        {
            // Unmarked first, so that Tell announces a chest as present again and no longer as
            // gone.
            _taken.Remove((location.Id, id));
            Tell(location, find);
        });
    }

    /// <summary>An emptied chest is carried off, herbs leave their stalks.</summary>
    private void Tell(Location location, Find find)
    {
        if (find.ModelId == "chest" && _taken.Contains((location.Id, find.Id))) crowd.Tell(location.Id, "Reflection.InteractableIsGone", new { find.Id });
        else
            crowd.Tell(location.Id, "Reflection.InteractableUpdated", Shown(location, find));
    }
}
