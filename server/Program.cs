/*
 * Runs the practice server as a console program: reads the options, starts the server, prints its
 * address and then waits until something cancels the shared token. Ctrl+C, SIGTERM and the end of
 * the parent process all do that. The exit code is 2 for bad options, 1 when the start fails and 0
 * otherwise.
 */
using System.Diagnostics;
using Practice;
using Practice.Saves;

PracticeOptions options;
try
{
    options = PracticeOptions.Read(args);
}
catch (Exception e) when (e is FormatException or OverflowException)
{
    Console.Error.WriteLine($"{e.Message}\n{PracticeOptions.Usage}");
    return 2;
}

using var end = new CancellationTokenSource();
// Without Cancel the process would end at once, and the server would not be disposed, which is
// when Pulse saves for the last time.
Console.CancelKeyPress += (_, e) => { e.Cancel = true; end.Cancel(); };
using var terminated = System.Runtime.InteropServices.PosixSignalRegistration.Create(
    System.Runtime.InteropServices.PosixSignal.SIGTERM, e => { e.Cancel = true; end.Cancel(); });

if (options.ListsAddresses)
{
    // Starts with default options, so no data file is named and any free port will do.
    await using var listed = await PracticeServer.Start(new());
    foreach (var address in listed.Addresses) Console.WriteLine(address);
    return 0;
}

PracticeServer started;
try
{
    started = await PracticeServer.Start(options);
}
catch (IOException e) when (e.InnerException is Microsoft.AspNetCore.Connections.AddressInUseException)
{
    Console.Error.WriteLine($"Port {options.Port} is taken by another program. Choose another one with --port, or none for any free one.");
    return 1;
}
catch (WorldTakenException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The practice server cannot start: {e.Message}");
    return 1;
}
await using var server = started;
Console.WriteLine($"ready {server.Address}");
if (options.Parent is { } parent) _ = EndWith(parent);
// When the input ends, only this loop ends; the server runs on.
_ = Task.Run(() =>
{
    while (Console.ReadLine() is { } line) Console.WriteLine(server.Command(line));
});
try
{
    await Task.Delay(Timeout.Infinite, end.Token);
}
catch (OperationCanceledException)
{
}
return 0;

// The system tells only of one's own children; of others one has to ask, and once a second is enough.
async Task EndWith(int pid)
{
    while (IsRunning(pid)) await Task.Delay(1000, end.Token);
    await end.CancelAsync();
}

static bool IsRunning(int pid)
{
    try
    {
        // Throws an ArgumentException when no process has this id, so a parent that is already
        // gone ends the server right away.
        using var process = Process.GetProcessById(pid);
        return !process.HasExited;
    }
    catch (ArgumentException)
    {
        return false;
    }
}
