using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Tests.Share))]

namespace Tests;

/// <summary>
/// Several processes, each with a window of its own, share out the tests: "2/4" in QUILLMERE_SHARE leaves this one the second
/// of every four classes.
/// </summary>
public sealed class Share : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : notnull, ITestCollection
    {
        if (Environment.GetEnvironmentVariable("QUILLMERE_SHARE")?.Split('/') is not [var own, var all]) return testCollections;
        var (mine, shares) = (Convert.ToInt32(own, null) - 1, Convert.ToInt32(all, null));
        return [.. testCollections.OrderBy(one => one.TestCollectionDisplayName, StringComparer.Ordinal).Where((_, at) => at % shares == mine)];
    }
}
