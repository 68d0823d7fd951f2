using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>One run of the game, with its command-line options.</summary>
/// <param name="Seconds">Ends the run after this time; null runs until the player quits.</param>
/// <param name="ScreenshotFolder">Folder that gets a screenshot every second.</param>
/// <param name="Server">Address of the account server; empty starts the local one.</param>
/// <param name="IsDebug">Prints the log and enables the developer keys.</param>
public sealed record LaunchOptions(double? Seconds = null, string? ScreenshotFolder = null, string Server = "", bool IsDebug = false)
{
    private const string Options = "--debug, --seconds N, --shots DIR, --server ADDRESS";

    /// <summary>Parses the program's command-line arguments.</summary>
    /// <exception cref="StartupException">An argument is unknown or has an invalid value.</exception>
    public static LaunchOptions Parse(string[] args)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < args.Length; i += args[i] == "--debug" ? 1 : 2)
            options = (args[i], args.ElementAtOrDefault(i + 1)) switch
            {
                ("--debug", _) => options with { IsDebug = true },
                ("--seconds", { } text) when double.TryParse(text, out var seconds) => options with { Seconds = seconds },
                ("--shots", { } folder) => options with { ScreenshotFolder = Path.GetFullPath(folder) },
                ("--server", { } address) => options with { Server = address },
                _ => throw new StartupException(
                    $"\"{args[i]}\" is not understood. The game takes {Options}.", $"无法识别“{args[i]}”。可用的参数：{Options}。"),
            };
        return options;
    }

    public void Run(GameWindow window, Game game)
    {
        if (ScreenshotFolder is not null)
            Directory.CreateDirectory(ScreenshotFolder);
        var clock = Stopwatch.StartNew();
        var shots = 0;
        while (window.IsOpen && !game.Application.IsQuitRequested && !(clock.Elapsed.TotalSeconds >= Seconds))
        {
            var isShotDue = ScreenshotFolder is not null && clock.Elapsed.TotalSeconds >= shots + 1;
            window.Frame(game, isShotDue ? Path.Combine(ScreenshotFolder!, $"shot-{++shots:000}.png") : null);
        }
    }
}
