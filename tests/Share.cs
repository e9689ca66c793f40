using System.Collections;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCaseOrderer(typeof(Tests.Share))]

namespace Tests;

/// <summary>
/// Several processes, each with a window of its own, share out the tests: each goes through all of them, and takes what no
/// other has taken yet. QUILLMERE_SHARE names the folder in which they tell each other.
/// </summary>
public sealed class Share : ITestCaseOrderer
{
    private static readonly string? Folder = Environment.GetEnvironmentVariable("QUILLMERE_SHARE");

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : notnull, ITestCase =>
        Folder == null ? testCases : new Untaken<T>(testCases);

    private static bool Take(string mark)
    {
        if (File.Exists(mark)) return false;
        try
        {
            File.Open(mark, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(mark))
        {
            return false;
        }
    }

    /// <summary>Each is taken when it is about to run, and not sooner: some cases of a method take half a minute.</summary>
    private sealed class Untaken<T>(IReadOnlyCollection<T> all) : IReadOnlyCollection<T> where T : notnull, ITestCase
    {
        public int Count => all.Count;
        public IEnumerator<T> GetEnumerator() => all.Where(one => Take(Path.Combine(Folder!, one.UniqueID))).GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
