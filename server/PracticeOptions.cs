using System.Globalization;

namespace Practice;

/// <param name="Port">0 takes any free port.</param>
/// <param name="DataFile">Without a file everything is forgotten when the server ends.</param>
/// <param name="Parent">The process this server ends with.</param>
/// <param name="Pace">How many times faster than usual bots wander and battles run.</param>
/// <param name="IsAuto">Whether the server fights for players, too.</param>
/// <param name="TurnTime">The seconds a player has for one troop's turn.</param>
/// <param name="ListsAddresses">Only tells what can be asked, and ends.</param>
public sealed record PracticeOptions(
    int Port = 0, string? DataFile = null, int? Parent = null, double Pace = 1, bool IsAuto = false, double TurnTime = 30, bool ListsAddresses = false)
{
    public const string Usage = "--port N (0 = any free one)  --data FILE  --parent PID  --pace TIMES  --auto on|off  --addresses";

    public static PracticeOptions Read(string[] args)
    {
        var options = new PracticeOptions();
        for (var i = 0; i < args.Length; i++)
        {
            if (args[i] == "--addresses")
            {
                options = options with { ListsAddresses = true };
                continue;
            }
            var name = args[i];
            var value = ++i < args.Length ? args[i] : throw new FormatException($"{name} needs a value");
            options = name switch
            {
                "--port" => options with
                {
                    Port = ushort.TryParse(value, CultureInfo.InvariantCulture, out var port)
                        ? port
                        : throw new FormatException("--port takes a number up to 65535"),
                },
                "--data" => options with { DataFile = value },
                "--parent" => options with { Parent = int.Parse(value, CultureInfo.InvariantCulture) },
                "--pace" => options with { Pace = double.Parse(value, CultureInfo.InvariantCulture) },
                "--auto" => options with { IsAuto = value == "on" },
                _ => throw new FormatException($"unknown option {name}"),
            };
        }
        return options;
    }
}
