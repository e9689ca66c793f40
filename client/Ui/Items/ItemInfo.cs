using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The parchment beside a grid that tells about the chosen card. Each call says all anew; price, text and bar come after.</summary>
public sealed class ItemInfo : Pile
{
    /// <summary>The part of a bar that is seen in any case when there is something.</summary>
    public const float LeastSeen = .13f;
    private const int Portrait = 66;

    private readonly ItemRenderer _renderer;
    private readonly ItemCard _item = new(Portrait);
    private readonly RichLabel _itemName, _level, _description, _capacity, _priceText;
    private readonly StuffParamsPanel _stuffParams;
    private readonly Bar _progress;
    private readonly Widget _emptyObject, _content, _progressObject;

    public ItemInfo(ItemRenderer renderer, int width = 250)
    {
        _renderer = renderer;
        this.On(Skin.Parchment, 18, 15);
        Widgets.Add(Column(9,
            Row(12, _item, Column(0,
                Paragraph("", width - Portrait - 12, TextStyle.InkTitle with { Size = 20 }).As(out _itemName), Text("", TextStyle.InkSmall).As(out _level))),
            Paragraph("", width, TextStyle.Ink).As(out _description),
            new StuffParamsPanel(width).As(out _stuffParams),
            Column(3, Text("", TextStyle.Ink).As(out _capacity), new Bar(Tone.Experience).Wide(width).As(out _progress)).As(out _progressObject),
            Paragraph("", width, TextStyle.Ink).As(out _priceText)).Wide(width).As(out _content));
        Widgets.Add(Layers(Icon("open-book", 96, Tone.ParchmentShade).At(Spot.Middle)).Wide(width).FillHigh().As(out _emptyObject));
        SetEmpty();
    }

    /// <param name="isCraft">It does not exist yet, so nothing can be said of its values.</param>
    public void Init(Equipment thing, bool isCraft)
    {
        _renderer.SetItem(_item, thing);
        Show(thing.template.Name, I18N.GetLevelFormat((int)thing.Level), thing.TemplateId);
        _stuffParams.Visible = !isCraft;
        _stuffParams.InitWith(thing);
    }

    /// <param name="capacity">0 or less for no limit.</param>
    public void Init(string resId, long amount, long capacity)
    {
        _renderer.SetResource(_item, new(resId, amount));
        _item.Count = "";
        Show(Equipment.GetTagName(resId), $"×{ResourceHolderFormat.PriceFormat(amount)}", resId);
        _progressObject.Visible = capacity > 0;
        _capacity.Text = $"{Say("storage.item.info.capacity")} ×{ResourceHolderFormat.PriceFormat(capacity)}";
    }

    public void SetEmpty() => (_content.Visible, _emptyObject.Visible) = (false, true);

    /// <param name="format">With a place for the price.</param>
    public void SetPrice(string format, string resId, long amount) => SetInfo(format.Fill(ResourceUtils.GetPriceFormat(resId, amount)));

    public void SetInfo(string text) => (_priceText.Text, _priceText.Visible) = (text, text != "");

    /// <summary>How much of the room is taken; below 0 there is no limit. The least that is there can be seen.</summary>
    public void SetProgress(float value)
    {
        _progress.Visible = value >= 0;
        _progress.Share = Math.Max(value, LeastSeen);
    }

    private void Show(string name, string level, string id)
    {
        (_content.Visible, _emptyObject.Visible) = (true, false);
        (_itemName.Text, _level.Text) = (Markup.Escape(name.TrimExt()), level);
        _description.Text = I18N.Instance.GetServerString($"stuff.{id}.description");
        _description.Visible = _description.Text != "";
        (_stuffParams.Visible, _progressObject.Visible, _progress.Visible) = (false, false, false);
        SetInfo("");
    }
}
