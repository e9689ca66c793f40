/*
 * Turns each siege update of the clan into a warning that names the city and the minutes left. The
 * handler first requests the siege options for the length of the delay, then leaves the message
 * with Occasions, which may open it later; so the minutes are worked out on opening, not on
 * arrival.
 */
using QMNet;

namespace UI.Clans;

/// <summary>Calls the members together when there is a siege to fight in.</summary>
public sealed class SiegeNews : UIComponent
{
    private IWarningMessage _warningMessage = null!;
    private INotifier _notifier = null!;

    private double Now => Object.Scene.Host.Loop.RealNow;

    private void SiegeUpdateHandler(SiegeAPI.SiegeUpdateInfo siege)
    {
        var city = I18N.Instance.GetServerOrClientString($"teleport.name.{siege.LocationId}/{siege.CityId}");
        var location = I18N.Instance.GetServerOrClientString($"location.{siege.LocationId}");
        SiegeAPI.RequestOptions(options =>
        {
            // Whoever fights, or is just attacked, reads it later.
            var told = Now;
            UIManager.GetComponent<Occasions>()?.Await(this, open: () =>
            {
                var passed = (long)((Now - told) * 1000);
                // News older than the whole delay is dropped, but it stays good for at least a
                // minute when the delay is shorter.
                if (passed > Math.Max(options.startDelay, SiegeTimes.Minute)) return;
                // Only full minutes that passed are taken off: 1,800,000 less 150,000 passed
                // counts as 1,680,000, which gives 28.
                var minutes = (int)SiegeTimes.Whole(options.startDelay - passed / SiegeTimes.Minute * SiegeTimes.Minute, SiegeTimes.Minute);
                _warningMessage.Show(Say("siege.updated").Fill(city, location, $"{minutes} {I18N.Instance.GetCase(minutes, "value.minutes")}"));
            });
        }, error => _notifier.Notify(SayFailure(error)));
    }

    private void Initialize(IUserClanDataEmitter clan, IWarningMessage warningMessage, INotifier notifier)
    {
        (_warningMessage, _notifier) = (warningMessage, notifier);
        clan.OnSiegeUpdate += SiegeUpdateHandler;
    }
}
