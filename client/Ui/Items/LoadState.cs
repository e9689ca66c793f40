using Engine.Painting;
using Engine.Widgets;

namespace UI;

/// <summary>So much there is of a resource, and so much can be.</summary>
public readonly record struct Stockpile(string Id, long Amount, long Capacity)
{
    /// <summary>They weigh nothing.</summary>
    private static readonly string[] Weightless = ["luck", "ancient_key", "key"];

    public float Share => Capacity > 0 ? (float)(Amount / (double)Capacity) : 0;

    /// <summary>The resource that comes nearest to its limit; empty when none has one.</summary>
    public static Stockpile FindFullest(IReadOnlyDictionary<string, long> held, Func<string, long> getCapacity) =>
        held.Where(r => !Weightless.Contains(r.Key)).Select(r => new Stockpile(r.Key, r.Value, getCapacity(r.Key))).DefaultIfEmpty().MaxBy(pile => pile.Share);
}

/// <summary>How full a bag or a storage is: of things, or of the resource that comes nearest to its limit.</summary>
public class LoadState() : Bar(Tone.Experience)
{
    /// <param name="ofThings">0 to 1.</param>
    public void Show(float ofThings, long usedSlots, long slots, Stockpile fullest)
    {
        Share = Math.Max(ofThings, fullest.Share);
        Colour = Share < 1 ? Tone.Experience : Tone.Bad;
        // The numbers are those of what is seen: a red bar with places left would be a riddle.
        Text = fullest.Share > ofThings
            ? $"<sprite name={fullest.Id}> {ResourceHolderFormat.PriceFormat(fullest.Amount)} / {ResourceHolderFormat.PriceFormat(fullest.Capacity)}"
            : $"{usedSlots} / {slots}";
    }
}
