namespace UI.Ratings;

/// <summary>Who is first among heroes, clans and peoples. Whoever wants the player to choose a clan pushes the <see cref="ClanRatingTable"/>.</summary>
public sealed class RatingsDialog : TabbedDialog
{
    protected override string Title => Say("menu.ratings");

    /// <summary>Who has joined a clan or given it up there wants to see it here.</summary>
    protected internal override void Show() => Page?.Enter?.Invoke();

    private void Initialize(Doors doors)
    {
        Add<RatingTable>("heroes", Say("ratings.caption"));
        Add<ClanRatingTable>("clans", Say("ratings.clan.caption"));
        Add<RaceRatingsTable>("races", Say("ratings.dominance.caption"));
        doors.Add("ratings", PushWindow);
    }

    private void Add<T>(string name, string caption) where T : RatingPage
    {
        var table = Object.Get<T>()!;
        AddPage(new(name, caption, table.Make) { Enter = table.Enter, Leave = table.Leave }, table);
    }
}
