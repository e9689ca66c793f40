/// <summary>One value that several hold and see changing.</summary>
public sealed class Ref<T>(T value)
{
    public T Value { get; set; } = value;
    public override string ToString() => Value?.ToString() ?? "";

    public static implicit operator T(Ref<T> box) => box.Value;
    public static implicit operator Ref<T>(T value) => new(value);
}
