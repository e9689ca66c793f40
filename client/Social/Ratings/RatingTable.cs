using Engine.Painting;
using QMNet;

namespace UI.Ratings;

/// <summary>The order of <see cref="RatingTable"/>.</summary>
public enum RatingKind { Level, Fights, Wins }

/// <summary>The first ten heroes by level, by fights against others or by victories in them, and the player's own far below.</summary>
public sealed class RatingTable : RatingPage
{
    private const int Places = 10, Additions = 2;

    private PictureTable _pictures = null!;

    public RatingKind ActiveRating { get; private set; }
    /// <summary>The first places. Nothing where nobody is known to stand.</summary>
    public RatingPosition?[] TableLines { get; } = new RatingPosition?[Places];
    public IReadOnlyList<RatingPosition> AdditionalLines { get; private set; } = [];
    /// <summary>Between the first places and the others somebody is left out.</summary>
    public bool HasGap { get; private set; }

    public void SwitchRating(RatingKind kind)
    {
        if (ActiveRating != kind) ShowRating([]);
        ActiveRating = kind;
        Request<RatingPosition[]>(kind switch { RatingKind.Level => RatingsAPI.UpdateLVL, RatingKind.Fights => RatingsAPI.UpdatePVP, _ => RatingsAPI.UpdateWins }, ShowRating);
    }

    public void ShowRating(RatingPosition[] rows)
    {
        Array.Clear(TableLines);
        foreach (var row in rows)
            if (row.position is > 0 and <= Places) TableLines[row.position - 1] = row;
        var others = rows.Where(row => row.position > Places).ToArray();
        (AdditionalLines, HasGap) = ([.. others.Take(Additions)], others.Length > 0 && others.All(row => row.position > Places + 1));
        Refresh();
    }

    internal override Widget Make() => new RatingTableLayout(this, _pictures).Root;
    internal override void Enter() => SwitchRating(ActiveRating);

    private void Initialize(PictureTable pictures) => _pictures = pictures;
}
