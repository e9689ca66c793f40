/*
 * Offers heroes, storage and siege as kinds of log line, passes the choice to the view's Filter
 * and follows its Changed, so a reset made by leaving the page shows here too.
 */
namespace UI.Clans;

/// <summary>Only what is about one subject.</summary>
internal sealed class ClanLogTypeFilter : KindFilter<LogType>
{
    public ClanLogTypeFilter(ClanLogView view) : base("log", "filters", "filters.reset", view.Filter,
        ("clan.log.filter.heroes", LogType.Heroes), ("clan.log.filter.storage", LogType.Storage), ("clan.log.filter.siege", LogType.Siege)) =>
        view.Changed += () => Show(view.CurrentFilter);
}
