using QMNet;
using QMNet.Analytics;

namespace StartedScreen;

/// <summary>Tells those who improve the game which hero is played.</summary>
public static class HeroEntered
{
    /// <param name="oldHeroId">Who was played before in this run, or empty.</param>
    public static void Tell(string oldHeroId, string nameHero, string race)
    {
        var values = new Dictionary<string, object> { ["nameHero"] = nameHero, ["userId"] = UserAPI.userId, ["race"] = race };
        if (oldHeroId == "") values["heroId"] = HeroAPI.HeroId;
        else (values["oldHeroId"], values["newHeroId"]) = (oldHeroId, HeroAPI.HeroId);
        AnalyticsEventManager.Instance?.SendEvent(oldHeroId == "" ? AnalyticEvent.HeroData : AnalyticEvent.ChangeHero, new(ParamsObj: values));
        if (oldHeroId == "") AnalyticsEventManager.Instance?.Init();
    }
}
