namespace Engine.Loop;

/// <summary>What other threads do for the game.</summary>
public static class Work
{
    /// <summary>
    /// The game waits for the outcome, so its loop counts it until then: see <see cref="GameLoop.IsAwaiting"/>. For
    /// <c>Task.Run</c> and whatever else ends without the loop's help.
    /// </summary>
    public static T Counted<T>(this T work) where T : Task
    {
        Project.Ambient?.Loop.Count(work);
        return work;
    }
}
