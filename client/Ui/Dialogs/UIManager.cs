using Engine;
using Engine.Scenes;

namespace UI;

/// <summary>The door through which every screen finds interface parts and opens and closes dialogs.</summary>
public static class UIManager
{
    private static ComponentRegistry Registry => Project.Get<ComponentRegistry>();
    private static DialogStack Stack => Project.Get<DialogStack>();

    public static void Register(string id, UIComponent component) => Registry.Register(id, component);

    /// <summary>For a change of all scenes: forgets everything and closes nothing.</summary>
    public static void Clear()
    {
        Registry.Clear();
        Stack.Clear();
    }

    public static UIComponent? GetComponent(string id) => Registry.Find(id);
    public static T? GetComponent<T>(string id) where T : UIComponent => Registry.Find(id) as T;
    public static T? GetComponent<T>() where T : UIComponent => Registry.Find<T>();
    public static SceneObject? GetSceneObject(string id) => Registry.Find(id)?.Object;
    public static bool TryGetSceneObject(string id, out SceneObject? found) => (found = GetSceneObject(id)) != null;
    public static bool Contains(string id) => Registry.Contains(id);

    public static bool TryToPush(UIComponent? component) => Stack.TryToPush(component);

    /// <summary>For what must be there: a button that leads nowhere is at least heard of. Who can do without asks with <see cref="TryToPush"/>.</summary>
    public static void Push(string id)
    {
        if (!TryToPush(Registry.Find(id))) Log.Error($"There is no dialog \"{id}\" to open.");
    }

    /// <inheritdoc cref="Push(string)"/>
    public static T? Push<T>() where T : UIComponent
    {
        if (Registry.Find<T>() is { } found && TryToPush(found)) return found;
        Log.Error($"There is no {typeof(T).Name} to open.");
        return null;
    }

    public static UIDialog? GetCurrentDialog() => Stack.Top;
    /// <summary>Also when others lie over it.</summary>
    public static bool IsOpen(UIDialog dialog) => Stack.IsOpen(dialog);
    public static void Back() => Stack.Back();
    public static void Close() => Stack.Close();
    /// <inheritdoc cref="DialogStack.Interrupt"/>
    public static void Interrupt() => Stack.Interrupt();
    /// <inheritdoc cref="DialogStack.IsInterrupted"/>
    public static bool IsInterrupted => Stack.IsInterrupted;
    public static void Leave(UIDialog dialog) => Stack.Leave(dialog);

    internal static void Forget(UIComponent component)
    {
        Registry.Forget(component);
        if (component is UIDialog dialog) Stack.Forget(dialog);
    }
}
