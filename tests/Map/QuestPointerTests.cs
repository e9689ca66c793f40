/*
 * Tests how the marks of quests become pins on the map and an arrow to the followed quest. Mark
 * feeds cursor messages to IHeroQuests, and QuestPointerManager is then asked what it shows,
 * follows and points at. The hero stays at (2,5) throughout, so the expected turns can be worked
 * out from the cells alone.
 */
using System.Text.Json.Nodes;
using Autofac;
using Player;
using StrategicalMap;

namespace Tests.Map;

public class QuestPointerTests
{
    [Fact]
    public void Pins_stand_where_quests_lead_and_an_arrow_points_to_the_followed_one() =>
        PlayedMap.Play([.. Enumerable.Repeat("..............", 5), "..h...........", .. Enumerable.Repeat("..............", 5)], map =>
        {
            var (quests, pointers) = (map.Scope.Resolve<IHeroQuests>(), map.Map.Object.Get<QuestPointerManager>()!);
            var items = 0;
            // The journal item gets a new number each time, so a removal is matched by quest, kind
            // and cursor id and not by the item.
            void Mark(string quest, string kind, string id, int x, int y, string location = "vale", bool isRemoved = false) =>
                quests.UpdateQuests(quest, JsonNode.Parse($$"""
                    {"$type":"Quests.{{kind}}CursorsNode","journalItemId":"{{++items}}",
                     "cursors":[{"id":"{{id}}","x":{{x}},"y":{{y}},"locationId":"{{location}}","isRemoved":{{(isRemoved ? "true" : "false")}}}]}
                    """));

            Mark("a", "StrategicMap", "camp", 9, 5);
            Mark("a", "StrategicMap", "far", 1, 1, "elsewhere");
            Mark("b", "StrategicMap", "near", 3, 5);
            map.Pass(3);
            // The mark in another location gets no pin here, and the one at (3,5) is a single cell
            // away from the hero.
            Assert.Equal([new(9, 5)], pointers.Shown); // the hero stands before the other one
            Assert.Null(pointers.Arrow);
            quests.SetActiveQuest("a");
            Assert.Equal(new GridPosition(9, 5), pointers.Followed);
            // From (2,5) to (9,5) the way runs straight along x, which is turn 0.
            Assert.Equal(0, pointers.Arrow!.Value.Turn, .01);
            map.Screen.Frames(20);
            map.Screen.Picture("quest pointers");

            // The sign on the minimap is the more exact one.
            Mark("a", "MiniMap", "camp", 2, 1);
            // (2,1) lies in the hero's own column, four rows towards smaller y, which is a quarter
            // turn below 0.
            Assert.Equal(-MathF.PI / 2, pointers.Arrow!.Value.Turn, .01);
            Mark("a", "MiniMap", "camp", 2, 1, isRemoved: true);
            Mark("a", "StrategicMap", "camp", 9, 5, isRemoved: true);
            Assert.Equal((null, null), (pointers.Followed, pointers.Arrow));
            quests.RemoveQuest("b");
            Mark("a", "StrategicMap", "camp", 4, 5);
            Assert.Null(pointers.Arrow); // three steps need no signpost
            quests.SetActiveQuest("");
            Assert.Null(pointers.Followed);
        }, isPainted: true);
}
