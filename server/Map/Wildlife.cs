using Practice.Doors;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Bots wander about their homes, sleep now and then and come back.</summary>
internal sealed class Wildlife(Locations locations, Crowd crowd, Pulse pulse) : IFeature
{
    private const int Roam = 4;
    private const double SleepChance = .03;

    public void Open(Entrance entrance)
    {
        foreach (var location in locations.All)
            foreach (var bot in location.Bots) pulse.AfterReal(Random.Shared.NextDouble() * 4, () => Live(location, bot));
    }

    /// <summary>At no other pace in a world that hurries: clients take one message a step, and would hear of all else ever later.</summary>
    private void Live(Location location, Bot bot)
    {
        pulse.AfterReal(2 + 4 * Random.Shared.NextDouble(), () => Live(location, bot));
        if (bot.Status != IFigure.AtEase || bot.IsAsleep) return;
        if (Random.Shared.NextDouble() < SleepChance) Sleep(bot);
        else
            Wander(location, bot);
    }

    private void Sleep(Bot bot)
    {
        bot.IsAsleep = true;
        crowd.Tell(bot.LocationId, "Reflection.HeroIsGone", new { bot.Id });
        pulse.After(20 + 20 * Random.Shared.NextDouble(), () =>
        {
            if (!bot.IsAsleep) return;
            (bot.X, bot.Y) = (bot.HomeX, bot.HomeY);
            crowd.Wake(bot);
        });
    }

    private void Wander(Location location, Bot bot)
    {
        var (dx, dy) = Random.Shared.GetItems([(0, 1), (1, 0), (0, -1), (-1, 0)], 1)[0];
        var (x, y) = (bot.X + dx, bot.Y + dy);
        if (!location.IsFree(x, y) || Math.Abs(x - bot.HomeX) + Math.Abs(y - bot.HomeY) > Roam) return;
        (bot.X, bot.Y) = (x, y);
        crowd.Tell(bot.LocationId, "Reflection.BotMoved", new { bot.Id, x, y });
    }
}
