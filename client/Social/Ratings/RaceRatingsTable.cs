using Engine.Painting;
using QMNet;

namespace UI.Ratings;

/// <summary>How strong each people is, and which of its heroes have made it so.</summary>
public sealed class RaceRatingsTable : RatingPage
{
    private PictureTable _pictures = null!;

    /// <summary>In the order of the server.</summary>
    public IReadOnlyList<RaceRating> Races { get; private set; } = [];
    /// <summary>Empty until the peoples are known.</summary>
    public string RaceId { get; private set; } = "";
    /// <summary>The heroes of the chosen people; nothing until the server has told.</summary>
    public IReadOnlyList<FactionRating>? Members { get; private set; }

    /// <summary>How many heroes hold each rank, in the order in which the ranks appear.</summary>
    public IEnumerable<(string RankId, int Count)> Ranks => (Members ?? []).CountBy(hero => hero.rankId).Select(rank => (rank.Key, rank.Value));

    public void SelectRace(string raceId)
    {
        if (RaceId != raceId) Members = null;
        RaceId = raceId;
        Request<RaceDominanceInfo>((found, failed) => RatingsAPI.GetFactionRating(raceId, found, failed), ShowRace);
    }

    /// <summary>The server has told of the chosen people.</summary>
    public void ShowRace(RaceDominanceInfo race)
    {
        Races = [.. Races.Select(other => other.raceId == RaceId ? other with { dominance = race.TotalDominance } : other)];
        Members = race.Members;
        Refresh();
    }

    internal override Widget Make() => new RaceRatingsLayout(this, _pictures).Root;

    internal override void Enter() => Request<RaceRating[]>(RatingsAPI.UpdateRacesRating, races =>
    {
        Races = races;
        Refresh();
        if (races.Length > 0) SelectRace(races.Any(race => race.raceId == RaceId) ? RaceId : races[0].raceId);
    });

    private void Initialize(PictureTable pictures) => _pictures = pictures;
}
