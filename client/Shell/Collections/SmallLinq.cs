/// <summary>For lists that may not be there at all.</summary>
public static class SmallLinq
{
    public static bool Contains<T>(IEnumerable<T>? container, T element) => container?.Contains(element) == true;
    public static bool Exists<T>(IEnumerable<T>? container, Func<T, bool> predicate) => container?.Any(predicate) == true;

    /// <summary>Each element followed by a space.</summary>
    public static string ToString<T>(IEnumerable<T> container, Func<T, string> stringify) => string.Concat(container.Select(x => stringify(x) + " "));
}
