namespace UI.Clans;

/// <summary>Only members, or only those who ask to join.</summary>
internal sealed class ClanMemberFilter : KindFilter<ClanItemType>
{
    public ClanMemberFilter(ClanItemsList list) : base("clan", "clan.filter.members", "clan.filter.reset", list.Filter,
        ("clan.filter.heroes", ClanItemType.Member), ("clan.filter.requests", ClanItemType.Request)) => list.Changed += () => Show(list.FilteredType);
}
