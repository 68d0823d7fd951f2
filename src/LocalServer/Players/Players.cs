using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>All players. An account is one <see cref="Player"/>, however many connections it has.</summary>
internal sealed class Players : IDisposable
{
    /// <summary>Lies among the saved games, and is held by the server that keeps them.</summary>
    private const string HeldFile = "in-use";

    /// <summary>How Linux says that a file is held.</summary>
    private const int IsHeld = 11;

    private readonly Dictionary<string, Player> known = [];
    private readonly string folder;
    private readonly GameTables tables;
    private readonly JsonObject newPlayer;
    private readonly FileStream? hold;
    private bool isClosed;

    /// <exception cref="NoStartException">Another server keeps these players: each would overwrite what the other has saved.</exception>
    public Players(string folder, GameTables tables, JsonObject newPlayer)
    {
        (this.folder, this.tables, this.newPlayer) = (folder, tables, newPlayer);
        try
        {
            Directory.CreateDirectory(folder);
            KeepOthersOut(folder);
            hold = new FileStream(Path.Combine(folder, HeldFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            SafeFile.RemoveLeftovers(folder);
        }
        catch (IOException failure) when (failure.HResult == IsHeld)
        {
            throw new NoStartException(
                "The game is already running. Close its window before you start it again.", "游戏已经在运行。请先关闭它的窗口，再重新启动。");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Whoever logs in is told that nothing can be saved.
            Log.Error($"The folder of the saved games cannot be used: {failure.Message}");
        }
    }

    /// <summary>Whoever can open the held file can hold it, and the game would not start.</summary>
    private static void KeepOthersOut(string folder)
    {
        try
        {
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (UnauthorizedAccessException)
        {
            // It is somebody else's, who shares it.
        }
    }

    /// <summary>Waits for whoever is just being saved. From then on the folder may belong to another server.</summary>
    public void Dispose()
    {
        Player[] all;
        lock (known)
            (isClosed, all) = (true, [.. known.Values]);
        // Not within the lock: whoever holds a player may just be asking for another.
        foreach (var player in all)
            player.Close();
        hold?.Dispose();
    }

    /// <exception cref="Refusal">No account can have this name.</exception>
    public Player Of(string account)
    {
        var file = SafePath.Join(folder, $"{account}.json") ?? throw Refusal.NotPossible;
        lock (known)
        {
            if (isClosed)
                throw new IOException("The server was closed.");
            return known.TryGetValue(file, out var player) ? player : known[file] = new Player(new PlayerFile(file), tables, newPlayer);
        }
    }
}
