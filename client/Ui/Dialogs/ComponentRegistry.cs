/*
 * Keeps two indexes of components, by id and by exact runtime type; Register fills them and
 * lookups pass through Living, so a dead entry need not be removed before another takes its place.
 */
namespace UI;

/// <summary>The parts of the interface that live now, by id and by type. What is destroyed counts as absent.</summary>
public sealed class ComponentRegistry
{
    private readonly Dictionary<string, UIComponent> _byId = [];
    private readonly Dictionary<Type, UIComponent> _byType = [];

    public void Register(string id, UIComponent component)
    {
        // A living holder keeps its id, and the newcomer's type and children are skipped too; an
        // empty id is never stored, so it always passes.
        if (Contains(id)) return;
        if (id.Length > 0) _byId[id] = component;
        if (Living(_byType.GetValueOrDefault(component.GetType())) == null) _byType[component.GetType()] = component;
        if (component is not UIDialog dialog) return;
        foreach (var child in dialog.Children) Register(child.Id, child);
    }

    public void Forget(UIComponent component)
    {
        // Removes an entry only if it is this very component, so one that has since taken over the
        // id or type stays.
        if (_byId.GetValueOrDefault(component.Id) == component) _byId.Remove(component.Id);
        if (_byType.GetValueOrDefault(component.GetType()) == component) _byType.Remove(component.GetType());
    }

    public void Clear()
    {
        _byId.Clear();
        _byType.Clear();
    }

    public bool Contains(string id) => Find(id) != null;
    public UIComponent? Find(string id) => Living(_byId.GetValueOrDefault(id));
    public T? Find<T>() where T : UIComponent => Living(_byType.GetValueOrDefault(typeof(T))) as T;

    private static UIComponent? Living(UIComponent? component) => component is { IsAlive: true } ? component : null;
}
