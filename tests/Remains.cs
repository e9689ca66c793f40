using System.Reflection;
using Engine.Scenes;

namespace Tests;

/// <summary>
/// Looks through all that the running game can reach for components and scenes that are gone: somebody there has forgotten
/// to stop listening, or keeps what is no more.
/// </summary>
internal static class Remains
{
    private const BindingFlags Fields = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Fails with the ways that lead to them.</summary>
    public static void AssertNone()
    {
        var reached = new Dictionary<object, (object? From, string By)>(ReferenceEqualityComparer.Instance);
        var toDo = new Queue<object>();
        Reach(Project.Current, null, "project");
        foreach (var type in new[] { typeof(Project), typeof(UI.UIDialog) }.SelectMany(one => one.Assembly.GetTypes()).Where(type => !type.ContainsGenericParameters))
            foreach (var field in type.GetFields(Fields | BindingFlags.Static).Where(field => !field.IsLiteral))
                Reach(field.GetValue(null), null, type.Name + "." + field.Name);

        var gone = new List<object>();
        while (toDo.TryDequeue(out var one))
        {
            if (one is Component { IsAlive: false } or Scene { Root.IsAlive: false }) gone.Add(one);
            else if (one is Array items)
            {
                if (!items.GetType().GetElementType()!.IsPrimitive) foreach (var item in items) Reach(item, one, "[]");
            }
            else
                for (var type = one.GetType(); type != null; type = type.BaseType)
                    foreach (var field in type.GetFields(Fields | BindingFlags.Instance))
                        if (!field.FieldType.IsPrimitive && !field.FieldType.IsPointer) Reach(field.GetValue(one), one, field.Name);
        }
        Assert.Contains(reached.Keys, one => one is Component); // it has found its way into the scenes
        if (gone.Count > 0) Assert.Fail($"Gone, and still reached:\n{string.Join('\n', gone.Select(WayTo).Distinct())}");

        void Reach(object? found, object? from, string by)
        {
            if (found is not (null or string or MemberInfo or Assembly or Pointer or Thread or Enum) && reached.TryAdd(found, (from, by))) toDo.Enqueue(found);
        }

        string WayTo(object end)
        {
            var way = new List<string>();
            for (object? at = end; at != null; at = reached[at].From) way.Add($"{at.GetType().Name} ({reached[at].By})");
            return string.Join(" < ", way);
        }
    }
}
