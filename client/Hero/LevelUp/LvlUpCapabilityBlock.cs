/*
 * Turns the restrictors of the gained levels into a two-column table of pictures, each with a
 * title and a text. The constructor sets up the captioned block once; each UpdateContent replaces
 * only the table within it, then hides the whole pile when no restrictor yields an item.
 */
using ContentManagers;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>Lands and possibilities that open with the new level.</summary>
public sealed class LvlUpCapabilityBlock : Pile
{
    private const int Columns = 2, ItemWidth = 244, Icon = 62, Gap = 12;

    private readonly PictureTable _itemImages = Engine.Project.Get<PictureTable>();
    private readonly Pile _content = Layers();

    public LvlUpCapabilityBlock() => Widgets.Add(LvlUpDialogLayout.Block(Text(Say("levelup.other.caption"), TextStyle.Name), _content));

    public void UpdateContent(IEnumerable<LevelDependentRestrictor> restrictors)
    {
        // MakeItem gives null for other restrictor types and OfType drops those, so Visible
        // depends on what is really shown, not on how many restrictors came in.
        var items = restrictors.Select(MakeItem).OfType<Widget>().ToArray();
        _content.Widgets.Clear();
        _content.Widgets.Add(Table(Columns, Gap, Gap, items));
        Visible = items.Length > 0;
    }

    /// <summary>Null for what is not worth telling.</summary>
    private Widget? MakeItem(LevelDependentRestrictor restrictor) => restrictor.Type switch
    {
        RestrictorContentType.NewLand => Item("newland", Say("levelup.other.newland"), I18N.Instance.GetServerOrClientString($"location.{restrictor.Id}")),
        RestrictorContentType.NewCapabilities => Item(restrictor.Id, Say("levelup.other.newcapabilities"), Say($"levelup.capabilities.{restrictor.Id}")),
        _ => null,
    };

    /// <summary>
    /// The text gets what picture and gap leave of the width: 244 - 62 - 12 = 170.
    /// </summary>
    private Widget Item(string picture, string title, string text) => Row(Gap,
        Picture(_itemImages[$"capabilities/{picture}"], Icon),
        Column(0, Text(title, TextStyle.Small), Paragraph(text, ItemWidth - Icon - Gap, TextStyle.Name with { Size = 19 }))).Wide(ItemWidth);
}
