global using static Words;

/// <summary>What layouts are full of, in short.</summary>
public static class Words
{
    /// <summary>The client's own text in the player's language.</summary>
    public static string Say(string key) => I18N.Instance.GetString(key);
}
