using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Gives the system back what loading and painting have left behind.</summary>
public static partial class Memory
{
    /// <summary>Takes some tens of milliseconds: call it when a scene has just been opened.</summary>
    public static void Trim()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // The allocator of this system keeps the room of freed pictures unless it is told.
        if (!OperatingSystem.IsLinux()) return;
        try { TrimHeap(0); }
        catch (EntryPointNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint keep);
}
