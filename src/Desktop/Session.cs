using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>One run of the game, with its command-line options.</summary>
/// <param name="Seconds">Ends the run after this time; null runs until the player quits.</param>
/// <param name="Shots">Folder that gets a screenshot every second.</param>
/// <param name="Server">Address of the account server; empty for the game's default.</param>
/// <param name="IsDebug">Prints the log and enables the developer keys.</param>
public sealed record Session(double? Seconds = null, string? Shots = null, string Server = "", bool IsDebug = false)
{
    private const string Options = "--debug, --seconds N, --shots DIR, --server ADDRESS";

    /// <summary>Parses the program's arguments.</summary>
    /// <exception cref="StartupException">An argument is unknown or has an invalid value.</exception>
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
