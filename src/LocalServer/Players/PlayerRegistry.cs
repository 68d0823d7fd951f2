using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>All players. An account is one <see cref="Player"/>, however many connections it has.</summary>
internal sealed class PlayerRegistry : IDisposable
{
    /// <summary>Lies among the saved games, and is held by the server that keeps them.</summary>
    private const string LockFile = "in-use";

    /// <summary>How Linux says that a file is held.</summary>
    private const int AlreadyLockedError = 11;

    private readonly Dictionary<string, Player> loadedPlayers = [];
    private readonly string folder;
    private readonly GameIdTables tables;
    private readonly JsonObject newPlayer;
    private readonly FileStream? lockHandle;
    private bool isClosed;

    /// <exception cref="StartupException">Another server keeps these players: each would overwrite what the other has saved.</exception>
    public PlayerRegistry(string folder, GameIdTables tables, JsonObject newPlayer)
    {
        (this.folder, this.tables, this.newPlayer) = (folder, tables, newPlayer);
        try
        {
            Directory.CreateDirectory(folder);
            LockFolder(folder);
            lockHandle = new FileStream(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            AtomicFile.RemoveTemporaryFiles(folder);
        }
        catch (IOException exception) when (exception.HResult == AlreadyLockedError)
        {
            throw new StartupException(
                "The game is already running. Close its window before you start it again.", "游戏已经在运行。请先关闭它的窗口，再重新启动。");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Whoever logs in is told that nothing can be saved.
            Log.Error($"The folder of the saved games cannot be used: {exception.Message}");
        }
    }

    /// <summary>Whoever can open the held file can hold it, and the game would not start.</summary>
    private static void LockFolder(string folder)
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
        lock (loadedPlayers)
            (isClosed, all) = (true, [.. loadedPlayers.Values]);
        // Not within the lock: whoever holds a player may just be asking for another.
        foreach (var player in all)
            player.Close();
        lockHandle?.Dispose();
    }

    /// <exception cref="RequestRejectedException">No account can have this name.</exception>
    public Player FindOrLoad(string account)
    {
        var file = SafePath.Join(folder, $"{account}.json") ?? throw RequestRejectedException.NotPossible;
        lock (loadedPlayers)
        {
            if (isClosed)
                throw new IOException("The server was closed.");
            return loadedPlayers.TryGetValue(file, out var player) ? player
                : loadedPlayers[file] = new Player(new PlayerFile(file), tables, newPlayer);
        }
    }
}
