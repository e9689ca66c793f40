using System.Diagnostics;
using Engine;
using QMNet;

/// <summary>Pages outside the game, opened in the player's browser. A page that nobody has named is empty and opens nothing.</summary>
public sealed record ExternalLinks(string Support = "", string VK = "", string Facebook = "", string Discord = "", string Store = "")
{
    public static ExternalLinks Read(string file) => Json.TryParse(File.ReadAllText(file)) is { } links
        ? new(links.Text("support"), links.Text("vk"), links.Text("facebook"), links.Text("discord"), links.Text("store"))
        : new();

    public void OpenVKSupportConversation() => Open(Support);

    public static void Open(string link)
    {
        // The system would also start programs by their path.
        if (!Uri.TryCreate(link, UriKind.Absolute, out var page) || page.Scheme != Uri.UriSchemeHttps) return;
        try { Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
        catch (Exception error) { Log.Exception(error); } // there is no browser
    }
}
