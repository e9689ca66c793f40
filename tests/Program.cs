using Tests.Bench;
using Tests.Pilot;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

var isTestRun = args.Contains("--server") || args.Contains("--internal-msbuild-node");
// Many tests play and provoke faults, at the same time; what game and server write about it tells nobody anything. Measures
// let the game run without a server, which it complains of.
if (isTestRun) Console.SetOut(TextWriter.Null);
if (isTestRun || args is ["bench", ..]) Console.SetError(TextWriter.Null);

return args switch
{
    ["bench", .. var named] => Measures.Print(named),
    ["pilot"] => Flight.Run(Journey.Fly),
    ["pilot", "barracks"] => Flight.Run(Muster.Recruit),
    ["pilot", "battles"] => Flight.Run(new Campaign().Fight),
    ["pilot", "battle"] => Flight.Run(new Campaign().Stay),
    ["pilot", "spells"] => Flight.Run(new Campaign().Enchant),
    ["pilot", "duel", var name] => Flight.Run(new Duel(name).Fight),
    _ when isTestRun => await TestPlatformTestFramework.RunAsync(args, Tests.SelfRegisteredExtensions.AddSelfRegisteredExtensions),
    _ => await ConsoleRunner.Run(args),
};
