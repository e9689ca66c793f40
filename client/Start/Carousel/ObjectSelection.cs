namespace StartedScreen;

/// <summary>Makes choices of the stops of the drum.</summary>
public abstract class ObjectSelection(ControlRotaryController rotaryCylinder)
{
    protected HeroStarted[] Slots { get; private set; } = [];

    /// <summary>True and an id when something stands in front; false and nothing while the drum turns.</summary>
    public Action<bool, string>? OnSelectionChange { get; set; }

    protected void Init(HeroStarted[] slots)
    {
        ClearInfo();
        Slots = slots;
        rotaryCylinder.OnStart += OnAnimationStart;
        rotaryCylinder.OnStop += OnSelect;
    }

    public void ClearInfo()
    {
        rotaryCylinder.OnStart -= OnAnimationStart;
        rotaryCylinder.OnStop -= OnSelect;
        foreach (var slot in Slots) slot.DestroyObject();
        Slots = [];
    }

    /// <summary>What is chosen when this place is in front.</summary>
    protected abstract string Choice(HeroStarted slot);

    private void OnAnimationStart() => OnSelectionChange?.Invoke(false, "");

    private void OnSelect(int position)
    {
        if (Slots.Length > 0) OnSelectionChange?.Invoke(true, Choice(Slots[position % Slots.Length]));
    }
}
