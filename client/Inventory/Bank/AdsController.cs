using System.Globalization;
using Engine.Settings;
using QMNet;
using Timer = Utils.Timer;

namespace UI.Inventory;

public enum AdResult { Failed, Skipped, Finished }

/// <summary>Somebody who shows films for which the player is rewarded.</summary>
public interface IRewardedVideos
{
    /// <param name="place">Where in the game it would be shown.</param>
    bool IsReady(string place);
    void Show(string place, string player, Action<AdResult> done);
}

/// <summary>There is nobody on this kind of device.</summary>
public sealed class NoVideos : IRewardedVideos
{
    public bool IsReady(string place) => false;
    public void Show(string place, string player, Action<AdResult> done) => done(AdResult.Failed);
}

/// <summary>Once in an hour the player may watch a film in the bank. Only who shows it tells the server.</summary>
public sealed class AdsController(IRewardedVideos videos, StoredSettings settings, IWarningMessage warningMessage) : IDisposable
{
    private const string adId = "bankreward", LastWatch = "ads.lastwatch";
    private const int TIME_DELAY_MINUTES = 60;
    private const float Tick = 15;

    private readonly Timer _timer = new();

    public event Action? Changed;

    /// <summary>Whether the server wants it at all.</summary>
    public bool IsOffered => PremiumAPI.IsAdsEnabled;
    public bool CanWatch => IsOffered && GetTimeLeft() == 0;
    /// <summary>The button's, with the time that is left.</summary>
    public string Caption => Say("ads.button") + (CanWatch ? "" : $" ({TimeUtils.PrettyPrintApproximate(SecondsLeft)})");

    private double SecondsLeft => double.Max(0, (GetAvailableIn() - DateTime.UtcNow).TotalSeconds);

    /// <summary>What cannot be read, or lies in the future, since the clock was put back, counts as never.</summary>
    public DateTime GetAvailableIn() =>
        DateTime.TryParseExact(settings.GetString(LastWatch), "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var watched)
        && watched.ToUniversalTime() <= DateTime.UtcNow ? watched.ToUniversalTime().AddMinutes(TIME_DELAY_MINUTES) : DateTime.MinValue;

    /// <summary>In whole minutes; the last one counts no more.</summary>
    public int GetTimeLeft() => (int)(SecondsLeft / 60);

    /// <summary>The button is seen from now on.</summary>
    public void Show()
    {
        _timer.PauseTimer();
        if (IsOffered && !CanWatch) _timer.StartTimer((float)SecondsLeft, _ => Changed?.Invoke(), Tick);
        Changed?.Invoke();
    }

    public void ShowWarning() => warningMessage.Show(Say("ads.warning"), ShowAds);

    public void Dispose() => _timer.Dispose();

    private void ShowAds()
    {
        if (CanWatch && videos.IsReady(adId)) videos.Show(adId, UserAPI.userId, HandleAdShowResult);
        else warningMessage.Show(Say("ads.notready"));
    }

    private void HandleAdShowResult(AdResult result)
    {
        warningMessage.Show(Say(result switch { AdResult.Finished => "ads.success", AdResult.Skipped => "ads.skip", _ => "ads.fail" }));
        if (result != AdResult.Finished) return;
        settings.Set(LastWatch, DateTime.UtcNow.ToString("O", CultureInfo.InvariantCulture));
        Show();
    }
}
