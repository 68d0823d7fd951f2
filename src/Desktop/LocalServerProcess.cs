using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// The sample game's server, as a process of its own. It runs until its standard input closes, so it ends even if the game is killed.
/// </summary>
public static class LocalServerProcess
{
    private static readonly TimeSpan MaxWaitForSaves = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Starts the server that was built together with this program, and returns the account server's URL. Null if it cannot run; it has
    /// then printed the reason.
    /// </summary>
    /// <param name="updatesFolder">Folder with the resources that the update server offers to clients.</param>
    /// <param name="playersFolder">Folder in which the saved games are stored.</param>
    public static string? Start(string updatesFolder, string playersFolder)
    {
        // The "dotnet" that runs this program need not be on the path.
        var dotnet = Path.GetFullPath("../../../dotnet", RuntimeEnvironment.GetRuntimeDirectory());
        var program = Path.Combine(AppContext.BaseDirectory, "LocalServer.dll");
        var server = Process.Start(new ProcessStartInfo(dotnet, [program, updatesFolder, playersFolder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        // Otherwise the next start could find the saved games still in use.
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            server.StandardInput.Close();
            server.WaitForExit(MaxWaitForSaves);
        };
        return server.StandardOutput.ReadLine();
    }
}
