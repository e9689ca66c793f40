/*
 * Gives the statistics page its texts and tells it through Changed when to read them again.
 * Calling, level and skills are worked out from the hero's state at each reading, while the
 * ratings are a stored text that UpdateRating replaces when an answer comes.
 */
using Player;
using QMNet;
using QMSkills;

namespace UI.Profile;

/// <summary>Who the hero is, what it can do, and where it stands among all heroes.</summary>
public sealed class ProfileTab(IHeroStateHolder heroState, IHeroSkills heroSkills)
{
    private const string NoRank = "none";

    public event Action? Changed;

    public string RaceClassLevel => $"{Calling.Of(heroState.Identity, "-")} {heroState.Stats.Level} {Say("hero.profile.lvl.genitive")}";

    public string CharacteristicsText => SkillsManager.FormatSkills(heroSkills.Skills).Replace("\r", "").TrimEnd();

    /// <summary>Empty until the server has answered.</summary>
    public string RatingsText { get; private set; } = "";

    public void Update() => Changed?.Invoke();

    public void UpdateRating(PlayerPosition position)
    {
        // The text is set before Changed is raised, because the page reads it inside the handler.
        // The rank is baked in here, so a new rank appears with the next ratings.
        RatingsText = Describe(position, heroState.Stats.RankId);
        Changed?.Invoke();
    }

    /// <summary>The places of any hero.</summary>
    internal static string Describe(PlayerPosition position, string rankId)
    {
        var rank = rankId is "" or NoRank ? "" : Say("hero.profile.rank").Fill(I18N.Instance.GetServerOrClientString($"rank.{rankId}")) + "\n\n";
        // The cast keeps the division from being a whole-number one: 3 wins in 8 fights give 37.5,
        // and 1 in 3 is shown as 33.3 in the current culture's format. Without fights the rate is
        // 0, which avoids dividing by zero.
        var winRate = position.pvpCount >= 1 ? position.pvpWinCount / (float)position.pvpCount * 100 : 0;
        return $"{rank}{Say("hero.profile.ratings.lvl").Fill(position.lvlPos)}\n\n"
            + $"{Say("hero.profile.ratings.pvp").Fill(position.pvpPos, $"{winRate:0.#}")}\n\n"
            + $"{Say("hero.profile.ratings.dominance")}: {ResourceHolderFormat.PriceFormat(position.dominance)}";
    }
}
