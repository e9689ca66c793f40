namespace Quillmere;

/// <summary>Whatever areas there are; nobody has to name them.</summary>
internal static class Areas
{
    public static IReadOnlyList<Area> All { get; } =
        [.. typeof(Areas).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Area))).Select(type => (Area)Activator.CreateInstance(type)!)];
}
