/*
 * Checks when the bank offers a rewarded film and what the player is told after each outcome. Play
 * starts a server that allows adverts, waits for the price list and hands each test a controller
 * with a fake film source and a fake warning window. Both fakes answer within the call, so a whole
 * round of question, film and answer is over when ShowWarning returns.
 */
using System.Globalization;
using Engine.Settings;
using QMNet;
using Tests.Net;
using UI.Inventory;

namespace Tests.Inventory;

/// <summary>The films for which the bank rewards, shown by the test.</summary>
public class AdsTests
{
    /// <summary>
    /// The caption drops the begun minute: 60 - 30.5 leaves 29.5 and shows 29. With null the stored
    /// text is no date at all, and the film is offered as if none had been watched.
    /// </summary>
    [Theory]
    [InlineData(null, true, "Watch a film")]
    [InlineData(-30.5, false, "Watch a film (29 minutes)")]
    [InlineData(-59.5, true, "Watch a film")] // the last minute counts no more
    [InlineData(-120.0, true, "Watch a film")]
    [InlineData(500.0, true, "Watch a film")] // the clock was put back
    public async Task Once_in_an_hour_there_is_a_film(double? watchedMinutesAgo, bool canWatch, string caption) => await Play((ads, _, _, settings) =>
    {
        settings.Set("ads.lastwatch", watchedMinutesAgo is { } ago ? DateTime.UtcNow.AddMinutes(ago).ToString("O", CultureInfo.InvariantCulture) : "yesterday");
        Assert.Equal((canWatch, caption), (ads.CanWatch, ads.Caption));
    });

    [Fact]
    public async Task Only_who_watches_to_the_end_has_to_wait_for_the_next() => await Play((ads, videos, told, _) =>
    {
        // Returns the last message of one round. The list is cleared first, so a message from an
        // earlier round can't be mistaken for the answer.
        string Watch(AdResult? result)
        {
            videos.Result = result;
            told.Clear();
            ads.ShowWarning();
            return told[^1];
        }
        Assert.Contains("no film", Watch(null));
        Assert.Contains("could not be shown", Watch(AdResult.Failed));
        Assert.Contains("to the end", Watch(AdResult.Skipped));
        // Neither a missing, a failed nor a skipped film starts the hour.
        Assert.True(ads.CanWatch);
        Assert.Contains("Thank you", Watch(AdResult.Finished));
        Assert.False(ads.CanWatch);
        // A film is ready this time, so it is the wait that withholds it.
        Assert.Contains("no film", Watch(AdResult.Finished));
    });

    private static async Task Play(Action<AdsController, Videos, List<string>, StoredSettings> test)
    {
        await using var server = await Peer.Start();
        server.Answers["GET /crystals"] = (200, """{"isAdsEnabled":true}""");
        using var project = new TestProject(server: server.Host);
        PremiumAPI.RequestAll(null);
        // The controller is made only after the list has come, since that answer carries the
        // switch for adverts.
        project.Until(() => PremiumAPI.IsLoaded, "the price list is there");
        var (videos, told) = (new Videos(), new List<string>());
        using var ads = new AdsController(videos, Project.Get<StoredSettings>(), new Warnings(told));
        test(ads, videos, told, Project.Get<StoredSettings>());
    }

    private sealed class Videos : IRewardedVideos
    {
        /// <summary>Null while there is nothing to show.</summary>
        public AdResult? Result { get; set; }
        public bool IsReady(string place) => place == "bankreward" && Result != null;
        /// <summary>
        /// Result must not be null here, or Value throws; IsReady is false in that case, so it has
        /// to be asked first.
        /// </summary>
        public void Show(string place, string player, Action<AdResult> done) => done(Result!.Value);
    }

    /// <summary>The player agrees to everything.</summary>
    private sealed class Warnings(List<string> told) : IWarningMessage
    {
        public void Show(string warning, Action? handler = null) => Show(warning, "", "", handler);
        public void Show(string warning, string acceptText, Action? handler = null) => Show(warning, acceptText, "", handler);

        /// <summary>
        /// The shorter overloads end here. The warning is noted before the handler runs, so
        /// messages the handler causes come after it in the list.
        /// </summary>
        public void Show(string warning, string acceptText, string cancelText, Action? handler = null)
        {
            told.Add(warning);
            handler?.Invoke();
        }
    }
}
