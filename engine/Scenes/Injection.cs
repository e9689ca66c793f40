/*
 * Calls a component's Initialize methods, found by reflection and remembered per type, with
 * arguments resolved from the scope that the caller passes.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.ExceptionServices;
using Autofac;

namespace Engine.Scenes;

/// <summary>Hands a component the services that its Initialize methods ask for, base class first.</summary>
internal static class Injection
{
    private static readonly ConcurrentDictionary<Type, MethodInfo[]> Methods = new();

    public static void Initialize(Component component, ILifetimeScope scope)
    {
        foreach (var method in Methods.GetOrAdd(component.GetType(), Find))
        {
            // Resolved just before each call, so a service that is missing here throws after the
            // base classes' methods have run.
            var services = Array.ConvertAll(method.GetParameters(), p => scope.Resolve(p.ParameterType));
            // Callers get the component's own exception with its stack trace, not reflection's
            // wrapper.
            try { method.Invoke(component, services); }
            catch (TargetInvocationException error) { ExceptionDispatchInfo.Throw(error.InnerException!); }
        }
    }

    private static MethodInfo[] Find(Type type)
    {
        var found = new List<MethodInfo>();
        // Overrides are left out: invoking the base definition already reaches them, and listing
        // both would run them twice.
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(m => m.Name == "Initialize" && m.GetBaseDefinition() == m));
        found.Reverse();
        return [.. found];
    }
}
