using Engine.Boards;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using QMNet;

namespace StartedScreen;

/// <summary>One place on the stage: a hero, a race, or room for a new hero.</summary>
public sealed class HeroStarted(Board board, PictureTable pictures)
{
    public const string None = "none";
    private const float Size = 1.62f;

    private Piece? _heroObject;

    /// <summary><see cref="None"/> where there is no hero.</summary>
    public string HeroId { get; private set; } = None;
    public string Race { get; private set; } = None;
    /// <summary>Two lines of rich text; empty where the interface says it all.</summary>
    public string HeroTitle { get; private set; } = "";

    public void InitRace(string heroClass, string raceId)
    {
        Race = raceId;
        Show(heroClass);
    }

    public void InitHero(HeroInfo hero)
    {
        (HeroId, Race) = (hero.heroId, hero.heroRace);
        HeroTitle = $"{Markup.Escape(hero.heroName)}<br><#ff9800>{I18N.Instance.GetServerOrClientString($"races.{hero.heroRace}")}, {hero.heroLvl}";
        Show(hero.heroClass);
    }

    /// <summary>Nobody yet.</summary>
    public void InitHero()
    {
        HeroTitle = Say("start.screen.create.hero");
        Show("");
    }

    /// <param name="light">1 for who stands in front, less for those in the dusk behind.</param>
    public void Place(Vector3 place, float light = 1, float size = 1)
    {
        if (_heroObject is not { } hero) return;
        hero.Jump(place);
        (hero.Size, hero.Tint) = (Size * size, new Color(light, light * .97f, light * (1.06f - .06f * light)));
    }

    public void DestroyObject()
    {
        _heroObject?.Remove();
        _heroObject = null;
    }

    public bool Owns(Piece? piece) => piece != null && piece == _heroObject;

    private void Show(string heroClass)
    {
        DestroyObject();
        // The table has a face for whoever comes, also for a hero whose class is not chosen yet.
        var card = board.Atlas.Card(pictures[$"heroes/{Race}{heroClass}"], pictures[$"races/{Race}"].Colour);
        _heroObject = board.Stand(card, Vector3.Zero, Size);
    }
}
