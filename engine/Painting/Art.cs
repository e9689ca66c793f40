namespace Engine.Painting;

/// <summary>The fonts and icons that lie beside the program.</summary>
public static class Art
{
    public static string Path(string file) => System.IO.Path.Combine(AppContext.BaseDirectory, "art", file);
}
