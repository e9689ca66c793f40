global using static Words;
using Engine.Widgets;

/// <summary>What layouts are full of, in short.</summary>
public static class Words
{
    /// <summary>The client's own text in the player's language.</summary>
    public static string Say(string key) => I18N.Instance.GetString(key);

    /// <summary>Why something has failed. The server may say what it likes: nothing of it counts as markup.</summary>
    public static string SayFailure(string error) => Markup.Escape(I18N.Instance.GetFailure(error));
}
