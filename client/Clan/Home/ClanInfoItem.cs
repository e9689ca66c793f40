/*
 * Builds a line of four cells once and refills the same cells with each call of Init.
 * ClanMemberRow calls it whenever its item changes, and makes Level transparent while buttons
 * stand in its place.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>What a line tells of a hero: face, name, role and level.</summary>
internal sealed class ClanInfoItem
{
    /// <summary>
    /// ClanMemberRow sets its buttons at the same distance from the right, so that they end where
    /// the level ends.
    /// </summary>
    public const int Edge = 10;
    private const int Face = 36, RoleWidth = 130, LevelWidth = 118;

    private readonly PictureTable _pictures;
    private readonly Drawn _portrait;
    private readonly RichLabel _nickname, _title;

    public ClanInfoItem(PictureTable pictures)
    {
        _pictures = pictures;
        Root = Row(12,
            new Drawn(null, Face, Face).As(out _portrait),
            Text("", TextStyle.Label with { Size = 18 }).FillWide().As(out _nickname),
            Text("", TextStyle.Dim).Wide(RoleWidth).As(out _title),
            Text("", TextStyle.Count).ToRight().Wide(LevelWidth).As(out Level)).Inside(Edge, 0, Edge, 0).Fill();
    }

    public readonly RichLabel Level;

    public Widget Root { get; }

    /// <param name="side">The colour behind the face.</param>
    public ClanInfoItem Init(ClanAbstractItemData hero, uint side)
    {
        // The face is looked up by race and class joined together. Of the texts set next only the
        // name is escaped: a role that falls back to the server's id was escaped in
        // ClanAbstractItemData.Of.
        _portrait.Picture = Skin.Portrait(_pictures[$"heroes/{hero.Portrait}"], side, Face);
        (_nickname.Text, _title.Text, Level.Text) = (Markup.Escape(hero.UserName), hero.Role, hero.Level);
        return this;
    }
}
