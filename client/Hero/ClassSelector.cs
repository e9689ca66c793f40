using Engine;

namespace UI.HeroCreator;

/// <summary>One of the classes that a race allows is looked at; the hero's own cannot be chosen again.</summary>
public sealed class ClassSelector
{
    private string _blockedClass = "";

    /// <summary>There are others to choose from.</summary>
    public event Action? Listed;
    /// <summary>Another class is looked at.</summary>
    public event Action? Changed;
    public event Action<string>? classChosen;

    public IReadOnlyList<string> availableClasses { get; private set; } = [];
    public string currentRace { get; private set; } = "";
    /// <summary>The place of the class that is looked at; -1 when there is none.</summary>
    public int current { get; private set; } = -1;
    /// <summary>Empty while there is nothing to choose from.</summary>
    public string currentClass => current < 0 ? "" : availableClasses[current];
    public bool CanConfirm => currentClass != "" && currentClass != _blockedClass;

    public void Init(string raceId, string classId, IReadOnlyList<string> classes)
    {
        (currentRace, _blockedClass, availableClasses, current) = (raceId, classId, classes, classes.Count > 0 ? 0 : -1);
        if (classes.Count == 0) Log.Error($"No classes for race: {raceId}");
        Listed?.Invoke();
        Changed?.Invoke();
    }

    public void SwitchClassTo(int place)
    {
        if (place == current) return;
        current = place;
        Changed?.Invoke();
    }

    /// <summary>Steps on or back, round and round.</summary>
    public void GoDelta(int delta)
    {
        if (availableClasses.Count > 0) SwitchClassTo((current + delta + availableClasses.Count) % availableClasses.Count);
    }

    public void ConfirmClass()
    {
        if (CanConfirm) classChosen?.Invoke(currentClass);
    }
}
