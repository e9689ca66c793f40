using Player;

namespace ContentManagers;

public enum RestrictorContentType { NewLand = 0, NewCapabilities = 1, Other = 2 }

/// <summary>Says whether the hero may have something yet: a location by its id, or a capability by its key.</summary>
public abstract record AbstractContentRestrictor(string Id, RestrictorContentType Type)
{
    public abstract bool IsAvailable(IHeroStateHolder heroState);
}

public sealed record LevelDependentRestrictor(string Id, RestrictorContentType Type, int Level) : AbstractContentRestrictor(Id, Type)
{
    public override bool IsAvailable(IHeroStateHolder heroState) => heroState.Stats.Level >= Level;
}

public sealed record RaceDependentRestrictor(string Id, RestrictorContentType Type, params string[] DisableForRaces) : AbstractContentRestrictor(Id, Type)
{
    public override bool IsAvailable(IHeroStateHolder heroState) => !DisableForRaces.Contains(heroState.Identity.Race);
}
