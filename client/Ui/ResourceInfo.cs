using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

/// <summary>How much of a resource a storage holds, how much of that is spoken for, and how much has room.</summary>
public sealed class ResourceInfo : Pile
{
    private readonly Bar _bar = new(Tone.Neutral) { BeyondColour = Tone.Good };
    private readonly RichLabel _count = Text("", TextStyle.Count), _cap = Text("", TextStyle.Count),
        _available = Text("", TextStyle.Small), _reserved = Text("", TextStyle.Small);

    public ResourceInfo() => Widgets.Add(Column(4, Row(8, _count, _bar.Wide(150), _cap), Row(14, _available, _reserved)));

    /// <summary>The share that is reserved, and that up to which the storage is filled.</summary>
    public (float Reserved, float Filled) Shares => (_bar.Share, _bar.Beyond);

    /// <param name="block">What is reserved, beside the count; null where nothing ever is.</param>
    /// <param name="cap">0 or less: there is no limit, and the bar stays empty.</param>
    public void Show(long count, long? block, long cap)
    {
        var texts = I18N.Instance;
        _count.Text = "×" + ResourceHolderFormat.PriceFormat(count);
        _cap.Text = cap <= 0 ? texts.GetString("storage.cap.unlimited") : ResourceHolderFormat.PriceFormat(cap);
        _available.Text = texts.GetString("storage.available.info").Fill(I18N.StringifyWithExponent(count, 3));
        _reserved.Text = texts.GetString("storage.reserved.info").Fill(I18N.StringifyWithExponent(block ?? 0, 3));
        _reserved.Visible = block != null;
        var room = cap <= 0 ? float.MaxValue : cap;
        (_bar.Share, _bar.Beyond) = ((block ?? 0) / room, ((block ?? 0) + count) / room);
    }

    public void Show(long count, long cap) => Show(count, null, cap);
}
