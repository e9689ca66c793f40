using Engine.Painting;
using Engine.Widgets;

/// <summary>Highlighted: the player cannot pay it. Disabled: there is nothing to pay.</summary>
public enum ResourceHolderStates { Disabled = 0, Highlighted = 1, Normal = 2 }

/// <summary>A price as one piece of text, for buttons and lines of lists.</summary>
public sealed class MultiStateResourceHolder : Pile
{
    private readonly RichLabel _valueText = new(TextStyle.Count with { Size = 20 });

    public MultiStateResourceHolder() => Widgets.Add(_valueText);

    public ResourceHolderFormats Format { get; init; } = ResourceHolderFormats.ShortenedPrice;

    /// <param name="spriteId">The resource, or empty for a bare number.</param>
    public void Init(string spriteId, long value, ResourceHolderStates state = ResourceHolderStates.Normal)
    {
        var number = ResourceHolderFormat.Format(Format, value);
        _valueText.Text = spriteId == "" ? number : $"<sprite name={spriteId}> {number}";
        _valueText.Colour = state switch { ResourceHolderStates.Disabled => Tone.TextOff, ResourceHolderStates.Highlighted => Tone.Bad, _ => null };
    }

    public void Init(string spriteId, long value, bool isHighlighted) =>
        Init(spriteId, value, isHighlighted ? ResourceHolderStates.Highlighted : ResourceHolderStates.Normal);
}
