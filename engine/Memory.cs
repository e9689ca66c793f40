using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Gives the system back what loading and painting have left behind.</summary>
public static partial class Memory
{
    private const int LargeFrom = -3, Large = 262144;

    /// <summary>
    /// Has each picture go back to the system as soon as it is freed. The allocator would come to keep the room of larger and
    /// larger ones, and small things that settle there hold it for good. To be called before anything is painted.
    /// </summary>
    public static void KeepNoRoom() => Tell(() => Option(LargeFrom, Large));

    /// <summary>Takes some tens of milliseconds: call it when a scene has just been opened.</summary>
    public static void Trim()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Tell(() => TrimHeap(0));
    }

    /// <summary>Only the allocator of most Linux systems needs to be told.</summary>
    private static void Tell(Func<int> what)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { what(); }
        catch (EntryPointNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint keep);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Option(int which, int value);
}
