/*
 * Tests what a map offers besides walking: things to gather, and the list of other heroes in the
 * same place. The first test plays a whole map through PlayedMap, pushes server messages and reads
 * the outcome from the screen and from what the client sent. The second needs no map: it joins
 * LocationHeroes to a bare Line and checks the list after a row of messages.
 */
using System.Text.Json.Nodes;
using QMNet;
using StrategicalMap;

namespace Tests.Map;

/// <summary>What stands on the map for the hero to use.</summary>
public class PlacesTests
{
    [Fact]
    public void Only_what_can_be_taken_has_a_button_and_only_for_who_is_near() => PlayedMap.Play(["......", "..h...", "......"], map =>
    {
        var things = map.Map.Object.Get<InteractablesController>()!;
        void Lay(string id, int x, bool isInteractable, string model = "herbs") =>
            map.Push("Reflection.InteractableUpdated", id, x, 1, $",\"modelId\":\"{model}\",\"isInteractable\":{(isInteractable ? "true" : "false")}");
        bool HasButton()
        {
            // The steps let the map react and the frame brings the widgets up to date; a look
            // before that could find the old state.
            map.Pass(2);
            map.Screen.Frames();
            return map.Screen.Screen.Desktop.All().Any(widget => widget.Id == "map.gather");
        }

        // The model "moon" is not kept at all, although the message says it may be taken.
        Lay("moon", 3, true, "moon");
        Assert.Empty(things.All);
        Lay("a", 3, false);
        Assert.False(HasButton());
        Lay("a", 3, true);
        // It waits until the hero comes anew.
        Assert.False(HasButton());
        // The hero stands at (2,1), beside (3,1). A new id counts as a new find, so the button
        // comes without a step, and the click names "b" and not "a".
        Lay("b", 3, true);
        Assert.True(HasButton());
        map.Screen.Click("map.gather");
        Assert.Equal("b", map.Line.Sent.Last().Text("id"));

        // One find is told once; what comes later or goes has other reasons.
        void Gain(string id, int count) =>
            map.Line.Push(JsonNode.Parse($$"""{"$type":"HeroEvents.ResourcesUpdated","resources":[{"id":"{{id}}","count":{{count}}}]}""")!);
        // The loss does not use up the one report: the herbs after it are told, and the later wood
        // does not replace them.
        Gain("wood", -1);
        Gain("herbs", 3);
        Gain("wood", 5);
        map.Pass(20);
        Assert.True(map.Screen.Shows("In the bag: <nobr>3</nobr>"));
        map.Pass(200);
        Assert.False(map.Screen.Shows("In the bag"));

        map.Push("Reflection.InteractableIsGone", "b");
        Assert.False(HasButton());
    });

    [Fact]
    public void Heroes_of_a_location_are_listed_once()
    {
        using var game = new TestProject();
        HeroAPI.SetHeroId("own", false);
        var line = new Line();
        var heroes = new LocationHeroes(line);
        line.Push("""{"$type":"World.Location"}""");
        Assert.Equal(["""{"$type":"Reflection.RequestHeroes"}"""], line.Sent);
        line.Push("""{"$type":"Reflection.HeroList","heroes":[{"id":"1","heroId":"1","name":"A"},{"id":"own","heroId":"own","name":"Me"}]}""");
        line.Push("""{"$type":"Reflection.Hero","id":"2","heroId":"2","name":"B"}""");
        // A known id keeps its first entry, so "Again" does not replace "A".
        line.Push("""{"$type":"Reflection.Hero","id":"1","heroId":"1","name":"Again"}""");
        Assert.Equal(["A", "B"], heroes.All.Select(hero => hero.Name));
        line.Push("""{"$type":"Reflection.HeroDisconnected","id":"1"}""");
        line.Push("""{"$type":"Reflection.HeroDisconnected","id":"9"}""");
        Assert.Equal("B", Assert.Single(heroes.All).Name);
    }
}
