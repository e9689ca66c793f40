using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

/// <summary>An amount of a resource with its picture; red when the player has less.</summary>
public sealed class ResourceHolder : Pile
{
    private const int Icon = 20;
    /// <summary>Stands for any number that takes the plural.</summary>
    private const int Many = 12;

    private readonly Drawn _resImage = new(null, Icon, Icon);
    private readonly RichLabel _resValueText = Text("", TextStyle.Count);

    public ResourceHolder()
    {
        Widgets.Add(Row(6, _resImage, _resValueText));
        this.Tip(() => Tooltip(Describe(ResourceId)));
    }

    public string ResourceId { get; private set; } = "";

    /// <param name="hasEnough">Whether the player has so much of this resource.</param>
    public ResourceHolder Init(string id, long value, Func<string, long, bool>? hasEnough = null)
    {
        ResourceId = id;
        var picture = Project.Get<PictureTable>()[$"resources/{id}"];
        _resImage.Picture = Skin.Icon(picture.Icon, Icon, picture.Colour);
        _resValueText.Colour = hasEnough?.Invoke(id, value) == false ? Tone.Bad : null;
        UpdateCount(value);
        return this;
    }

    /// <summary>The colour stays.</summary>
    public void UpdateCount(long value) => _resValueText.Text = ResourceHolderFormat.ShortenedPrice(value);

    /// <summary>Its sign, and the word that goes with so many of it.</summary>
    public static string Counted(string id, int count) => $"<nobr><sprite name={id}> {I18N.Instance.GetCase(count, $"value.{id}")}</nobr>";

    /// <summary>The same after the number itself. Only its last two digits decide the word.</summary>
    public static string Amount(string id, long count) => $"<nobr>{ResourceHolderFormat.PriceFormat(count)}</nobr> {Counted(id, (int)(count % 100))}";

    /// <summary>The player has less of it than it takes.</summary>
    public static string Lacking(string id) => Say("warning.notenoughresources.name").Fill(Counted(id, Many));

    /// <summary>Its name and what it is good for.</summary>
    public static string Describe(string id)
    {
        var texts = I18N.Instance;
        return texts.GetString("tooltip.resource.template").Fill(Equipment.GetTagName(id), texts.GetServerOrClientString($"stuff.{id}.description"));
    }
}
