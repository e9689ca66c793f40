namespace Practice.Chats;

/// <summary>What was said in one place, and who has read how much of it.</summary>
internal sealed class ChatRoom
{
    private const int Longest = 100;

    public List<Said> Lines { get; init; } = [];

    /// <summary>Until when each hero has read.</summary>
    public Dictionary<string, long> Read { get; init; } = [];

    public void Add(Said line)
    {
        Lines.Add(line);
        if (Lines.Count > Longest) Lines.RemoveAt(0);
    }

    public int CountNew(string hero) => Lines.Count(line => line.HeroId != hero && line.Created > Read.GetValueOrDefault(hero));
}

internal sealed record Said(string Text, string UserId, string HeroId, string Name, long Created);
