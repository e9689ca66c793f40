using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Shows a hero or a unit as the card that stands for it on the board.</summary>
public sealed class Create3DToUI : Pile
{
    private readonly PictureTable _models = Engine.Project.Get<PictureTable>();
    private readonly string[] _groups;
    private readonly Drawn _card;

    /// <param name="side">The colour behind the figure.</param>
    /// <param name="isUnit">Peoples share names with kinds of units, as orcs do: this tells who is meant.</param>
    public Create3DToUI(int height, uint side = Tone.Own, bool isUnit = false)
    {
        (Side, _groups) = (side, isUnit ? ["units/", "heroes/"] : ["heroes/", "units/"]);
        Widgets.Add(new Drawn(null, (int)(height * Standee.Width / Standee.Height), height).As(out _card));
    }

    /// <summary>The colour behind the next figure.</summary>
    public uint Side { get; set; }

    /// <summary>Empty when nobody is shown.</summary>
    public string UnitId { get; private set; } = "";

    /// <summary>False, and nothing changes, when there is no such model.</summary>
    /// <param name="id">A kind of unit, or a race followed by a class.</param>
    public bool InitUnitId(string id)
    {
        if ((_models.Match(_groups[0] + id) ?? _models.Match(_groups[1] + id)) is not { } figure) return false;
        (UnitId, _card.Picture) = (id, Skin.StandingCard(figure, Side));
        return true;
    }

    public void DestroyUnit() => (UnitId, _card.Picture) = ("", null);
}
