using System.Reflection;

namespace Tests;

/// <summary>Takes the place of a service that the test only watches: notes what is called, and gives nothing back.</summary>
public class StandIn : DispatchProxy
{
    private List<string>? _calls;
    private string _name = "";

    /// <param name="calls">Takes the names of the methods called.</param>
    /// <param name="name">Stands before each, to tell several services apart.</param>
    public static T For<T>(List<string>? calls = null, string name = "") where T : class
    {
        var service = Create<T, StandIn>();
        var watched = (StandIn)(object)service;
        (watched._calls, watched._name) = (calls, name);
        return service;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        if (!method!.IsSpecialName) _calls?.Add(_name + method.Name);
        return method.ReturnType.IsValueType && method.ReturnType != typeof(void) ? Activator.CreateInstance(method.ReturnType) : null;
    }
}
