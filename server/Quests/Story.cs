namespace Practice.Quests;

/// <summary>
/// A story as its author wrote it: a folder of "world/stories" with its chapters and its words. It begins with the chapter
/// "begin", and ends after one from which no way leads on.
/// </summary>
/// <param name="People">Who knows of it; the first of them tells it to whoever asks.</param>
/// <param name="After">The story that comes before this one.</param>
/// <param name="Rest">Seconds that have to pass after that.</param>
/// <param name="Doubling">Crystals for which it pays twice as much; 0 where it cannot.</param>
internal sealed record Story(string Id, string[] People, Dictionary<string, Chapter> Chapters, string? After = null, int Rest = 0, int Doubling = 0);

/// <param name="Says">Texts, each named "speaker.word". With answers the last one is a question.</param>
/// <param name="Deeds">Any one of them will do, and each may lead somewhere else.</param>
/// <param name="Next">Where a chapter without answers and deeds leads.</param>
/// <param name="Marks">What the maps point to, by ids of places, people or creatures.</param>
/// <param name="Promises">What the story pays when it ends; later promises take the places of earlier ones.</param>
/// <param name="Seconds">The time for the deeds.</param>
/// <param name="Late">The chapter that follows when it is over.</param>
internal sealed record Chapter(
    string[]? Says = null, Answer[]? Answers = null, Deed[]? Deeds = null, string? Next = null, string[]? Marks = null, Promise[]? Promises = null,
    int Seconds = 0, string? Late = null);

/// <param name="Text">None leaves the words to the client, which knows what people say when there is nothing to say.</param>
internal sealed record Answer(string Next, string Text = "");

/// <param name="Kind">"defeat" creatures, "gather" a resource, "enter" a place or "meet" somebody.</param>
internal sealed record Deed(string Kind, string What, string Next, int Count = 1);

/// <param name="Id">Of a thing or a resource, "crystal" or "experience".</param>
internal sealed record Promise(string Id, int Count = 1);
