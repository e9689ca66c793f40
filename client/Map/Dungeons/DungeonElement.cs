using System.Globalization;
using QMNet;
using QMResources;

namespace Dungeon;

/// <summary>What a hero can choose before the mouth of a dungeon.</summary>
public abstract record DungeonAbstractElement(string Id, string LocationId, string SceneId, int Tier, bool IsAvailable, bool HasLevel, int Level, int MaxLevel)
{
    /// <summary>It can be entered at once; what is not open must be opened first.</summary>
    public abstract bool IsOpened { get; }
    public abstract bool CanJoin(Func<ResourceValueTuple, bool> hasEnoughResources);

    public string LevelText => I18N.GetLevelFormat(Level) + (MaxLevel > 0 ? $"–{MaxLevel.ToString(CultureInfo.InvariantCulture)}" : "");
}

/// <summary>A dungeon that somebody has opened. Others can follow until it closes.</summary>
/// <param name="ClosesAt">In the loop's real time.</param>
public sealed record DungeonDestination(DungeonInfo Info, double ClosesAt)
    : DungeonAbstractElement(Info.id, Info.locationId, Info.sceneId, Info.tier, Info.isAvailable, Info.level > 0, Info.level, Info.maxLevel)
{
    public override bool IsOpened => true;
    public override bool CanJoin(Func<ResourceValueTuple, bool> hasEnoughResources) => Info.heroesInfo.count < Info.heroesInfo.capacity;

    public string CapacityText => $"{Info.heroesInfo.count}/{Info.heroesInfo.capacity}";

    public string TimeoutAt(double now)
    {
        var seconds = (int)Math.Max(0, ClosesAt - now);
        return string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:D2}");
    }
}

/// <summary>A dungeon that can be opened, or a personal one, which is entered at once; either has its price.</summary>
public sealed record DungeonRoute(DungeonRouteInfo RouteInfo, int Level, int MaxLevel, bool IsPersonal)
    : DungeonAbstractElement(RouteInfo.id, RouteInfo.locationId, RouteInfo.sceneId, RouteInfo.tier, RouteInfo.isAvailable, RouteInfo.lvl > 0, Level, MaxLevel)
{
    public override bool IsOpened => IsPersonal;
    public override bool CanJoin(Func<ResourceValueTuple, bool> hasEnoughResources) => hasEnoughResources(RouteInfo.priceInfo);
}
