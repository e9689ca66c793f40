using System.Text.Json.Nodes;
using QMNet;

namespace Crafting;

/// <summary>A craft that runs in a slot of a city storage.</summary>
/// <param name="StorageId">The scope of that storage.</param>
/// <param name="FinishTime">On the clock of the program's run, so that a wrong device clock moves nothing.</param>
/// <param name="Duration">From start to end, in seconds.</param>
/// <param name="FastCraftPrice">What finishing at once costs at the start; less and less later on.</param>
public sealed record CraftingState(string CraftId, string TagId, string StorageId, int Level, double FinishTime, double Duration, int FastCraftPrice,
    Equipment.Slot Slot)
{
    public CraftingState(JsonNode? craft) : this(
        craft.Text("craftId"), craft.Text("tagId"), craft.Text("storageId"), craft.Int("level"),
        GetFinishTime(SecondsLeft(craft)),
        SecondsLeft(craft) + (ServerClock.UtcNow - TimeUtils.FromUnix(craft.Long("startTime"))).TotalSeconds,
        craft.Int("fastCraftPrice"), Equipment.GetSlotByName(craft.Text("regionId"))) { }

    /// <summary>A craft that begins now; both times are milliseconds of the server's clock, of which only the distance counts.</summary>
    public CraftingState(
        string craftId, string tagId, string storageId, Equipment.Slot slot, int level, long startTime, long finishTime, int fastCraftCrystalPrice)
        : this(
            craftId, tagId, storageId, level,
            GetFinishTime((finishTime - startTime) / 1000), (finishTime - startTime) / 1000, fastCraftCrystalPrice, slot) { }

    /// <summary>Stands for a craft of which only the id is known.</summary>
    public CraftingState(string craftId, string storageId) : this(craftId, "", storageId, 1, 0, 0, 1, Equipment.Slot.None) { }

    public static double GetFinishTime(long timeLeftS) => Project.Current.Loop.RealNow + timeLeftS;

    public double TimeLeft => Math.Max(0, FinishTime - Project.Current.Loop.RealNow);
    public bool IsReady => TimeLeft <= .1;
    /// <summary>What finishing it now costs, in crystals.</summary>
    public int GetFastFinishPrice() => GetFastFinishPrice(FastCraftPrice, TimeLeft, Duration);
    /// <summary>How much of it is done. Where nobody knows how long it takes, nothing is.</summary>
    public static float GetProgress(double timeLeft, double duration) => duration > 0 ? (float)Math.Clamp(1 - timeLeft / duration, 0, 1) : 0;

    /// <summary>Paid by the minutes that have begun; halves are rounded to the even number.</summary>
    public static int GetFastFinishPrice(int crystalPrice, double timeLeft, double duration) =>
        duration > 0 ? (int)Math.Round(crystalPrice * (Math.Max(1, Math.Ceiling(timeLeft / 60)) / (duration / 60))) : crystalPrice;

    private static long SecondsLeft(JsonNode? craft) => craft.Long("timeLeft") / 1000;
}
