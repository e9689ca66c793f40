/*
 * Walks each story of the practice server from the chapter "begin" along every way on, collecting
 * the chapters reached and the keys of the texts used. Both sets must equal what the files hold,
 * so an unreachable chapter or an unused text fails just as a missing text does. Each story folder
 * is a test case of its own.
 */
using System.Text.Json.Nodes;

namespace Tests.Content;

/// <summary>What the practice server tells: nobody may be left without words, without a way on, or with a text that nobody says.</summary>
public class StoryTests
{
    private static readonly string Folder = Path.Combine(Texts.Root, "server", "world", "stories");

    public static TheoryData<string> Stories => [.. Directory.GetDirectories(Folder).Select(folder => Path.GetFileName(folder)!)];

    [Theory]
    [MemberData(nameof(Stories))]
    public void A_story_can_be_heard_to_each_of_its_ends_in_both_languages(string id)
    {
        var story = JsonNode.Parse(File.ReadAllText(Path.Combine(Folder, id, "story.json")))!;
        var chapters = story["chapters"]!.AsObject();
        var (reached, said) = (new HashSet<string>(), new HashSet<string> { $"quest.{id}.name" });
        var world = string.Concat(Directory.GetFiles(Path.Combine(Folder, "..", "locations")).Select(File.ReadAllText));
        Follow("begin");
        Assert.Equal(chapters.Select(chapter => chapter.Key).Order(), reached.Order());
        foreach (var language in new[] { "en", "ru" })
            Assert.Equal(said.Order(), new TextTable(File.ReadAllText(Path.Combine(Folder, id, $"{language}.strings"))).Keys.Order());

        // A chapter seen before ends the walk, so stories may run in circles. Answers and deeds
        // need a next that names a chapter, while the chapter's own next and late may be missing.
        void Follow(string name)
        {
            if (!reached.Add(name)) return;
            var chapter = chapters[name]!;
            foreach (var text in Items(chapter, "says").Select(t => $"{t}").Concat(Items(chapter, "answers").Select(a => $"{a["text"]}"))) said.Add($"quest.{id}.{text}");
            // Searched as plain text, so the space after the colon matters.
            Assert.All(Items(chapter, "marks"), mark => Assert.Contains($"\"id\": \"{mark}\"", world));
            foreach (var way in Items(chapter, "answers").Concat(Items(chapter, "deeds")).Select(w => $"{w["next"]}")) Follow(way);
            foreach (var way in new[] { $"{chapter["next"]}", $"{chapter["late"]}" }.Where(w => w != "")) Follow(way);
        }
    }

    private static IEnumerable<JsonNode> Items(JsonNode chapter, string key) => chapter[key]?.AsArray().OfType<JsonNode>() ?? [];
}
