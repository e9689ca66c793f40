using Engine;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Tests;

/// <summary>What a person sees of the interface, and what they could click.</summary>
public sealed class Eyes(GameWindow window)
{
    private GameDesktop Desktop => window.Screen.Desktop;

    /// <summary>Whether this text can be read somewhere, alone or as a part.</summary>
    public bool Read(string text) => Desktop.All().OfType<RichLabel>().Any(l => l.Text.Contains(text) && l.IsSeen());

    public bool Find(string id) => Desktop.All().Any(widget => widget.Id == id && widget.IsSeen());

    /// <summary>Whether the picture is as large as the window; what lies beyond it has no colour at all.</summary>
    public bool SeeWhole => Look() is var (size, pixels) && pixels[size.X - 1].A == byte.MaxValue;

    /// <summary>The middle of the widget in pixels of the window, or why it cannot be clicked.</summary>
    public (string? Why, Point Centre) Reach(string id)
    {
        if (Desktop.All().Where(w => w.Id == id).OrderByDescending(w => w.IsSeen()).FirstOrDefault() is not { } widget) return ("it is not there", default);
        if (!widget.IsSeen()) return ("it is hidden", default);
        if (!widget.Enabled) return ("it is switched off", default);
        var centre = Centre(widget);
        if (!window.GraphicsDevice.Viewport.Bounds.Contains(centre)) return ($"{centre} is off the screen", default);
        var hit = Desktop.At(centre);
        for (var at = hit; at != widget; at = at.Parent)
            if (at == null) return ($"at {centre} it is covered by {hit?.GetType().Name ?? "nothing"} \"{hit?.Id}\"", default);
        return (null, centre);
    }

    public (Point Size, Color[] Pixels) Look() => window.Look();

    /// <summary>Saves what is seen as "pictures/NAME.png" beside the tests, and tells where.</summary>
    public string Picture(string name)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var own = $"{path}.{Environment.ProcessId}";
        window.SavePicture(own);
        File.Move(own, path, overwrite: true); // cases of the same test may run in several processes at once
        return path;
    }

    public static Point Centre(Widget widget) => widget.ToGlobal(new Point(widget.Bounds.Width / 2, widget.Bounds.Height / 2));
}
