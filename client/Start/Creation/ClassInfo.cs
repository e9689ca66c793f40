using StartedScreen;

namespace UI.HeroCreator;

/// <summary>The class step: the callings that are open to a race.</summary>
public sealed class ClassInfo(IRaceToClassMap raceToClassMap)
{
    public readonly record struct Holder(string ClassId, string Info);

    public event Action<string>? OnClassSelect;
    public event Action? Changed;

    /// <summary>None while the step is not shown.</summary>
    public IReadOnlyList<Holder> Classes { get; private set; } = [];

    public void Init(string race) =>
        Show([.. raceToClassMap.GetClasses(race).Select(id => new Holder(id, Tale.Of($"classes.{id}.name", $"classes.{id}.description")))]);

    public void Close() => Show([]);

    public void Select(string classId)
    {
        OnClassSelect?.Invoke(classId);
        Close();
    }

    private void Show(IReadOnlyList<Holder> classes)
    {
        Classes = classes;
        Changed?.Invoke();
    }
}
