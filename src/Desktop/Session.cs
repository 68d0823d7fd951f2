using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>One run of a game in a window, from its start to the player's last click.</summary>
/// <param name="Seconds">Ends the run by itself after this time.</param>
/// <param name="Shots">Takes a picture of the window into this folder every second.</param>
/// <param name="Server">Address of the account server, if it is not the one that the game knows.</param>
/// <param name="IsDebug">Prints the log, and lets the keys for developers work.</param>
public sealed record Session(double? Seconds = null, string? Shots = null, string Server = "", bool IsDebug = false)
{
    private const string Options = "--debug, --seconds N, --shots DIR, --server ADDRESS";

    /// <summary>Reads the program's arguments.</summary>
    /// <exception cref="StartupException">They are not to be understood.</exception>
    public static Session Parse(string[] args)
    {
        var session = new Session();
        for (var i = 0; i < args.Length; i += args[i] == "--debug" ? 1 : 2)
            session = (args[i], args.ElementAtOrDefault(i + 1)) switch
            {
                ("--debug", _) => session with { IsDebug = true },
                ("--seconds", { } text) when double.TryParse(text, out var seconds) => session with { Seconds = seconds },
                ("--shots", { } folder) => session with { Shots = folder },
                ("--server", { } address) => session with { Server = address },
                _ => throw new StartupException($"\"{args[i]}\" is not understood. The game takes {Options}.",
                $"无法识别“{args[i]}”。可用的参数：{Options}。"),
            };
        return session;
    }

    public void Run(Window window, Game game)
    {
        if (Shots is not null)
            Directory.CreateDirectory(Shots);
        var clock = Stopwatch.StartNew();
        var shots = 0;
        while (window.IsOpen && !game.Application.IsQuitWanted && !(clock.Elapsed.TotalSeconds >= Seconds))
        {
            var isShotDue = Shots is not null && clock.Elapsed.TotalSeconds >= shots + 1;
            window.Frame(game, isShotDue ? Path.Combine(Shots!, $"shot-{++shots:000}.png") : null);
        }
    }
}
