namespace UI.Profile;

/// <summary>A place where the hero wears something. Its badge tells that the bag holds something better for it.</summary>
public sealed class EquipmentSlot(Equipment.Slot slot)
{
    public Equipment.Slot Slot => slot;
    public Badge Badge { get; } = new();

    /// <summary>It shows something else, or the same thing more worn or better forged.</summary>
    public event Action? Changed;

    public Equipment? Equipment
    {
        get;
        internal set
        {
            field = value;
            Changed?.Invoke();
        }
    }
}
