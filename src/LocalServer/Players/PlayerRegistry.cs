using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>All players. The connections of an account share one <see cref="Player"/>.</summary>
internal sealed class PlayerRegistry : IDisposable
{
    /// <summary>Name of the lock file in the players' folder. A server keeps it open, so that no other uses the folder.</summary>
    private const string LockFile = "in-use";

    /// <summary>Error code of Linux (EAGAIN) for opening a file that another process has locked.</summary>
    private const int AlreadyLockedError = 11;

    private readonly Dictionary<string, Player> loadedPlayers = [];
    private readonly string folder;
    private readonly OwnableCorpsHeroAndWeaponIds ids;
    private readonly JsonObject newPlayer;
    private readonly FileStream? lockHandle;
    private bool isClosed;

    /// <summary>
    /// Locks the folder of the saved games until the registry is disposed of, and creates it if it is missing. If it is not accessible,
    /// only logs an error; each login is then rejected.
    /// </summary>
    /// <exception cref="StartupException">Another server uses this folder. Each would overwrite what the other has saved.</exception>
    public PlayerRegistry(string folder, OwnableCorpsHeroAndWeaponIds ids, JsonObject newPlayer)
    {
        this.folder = folder;
        this.ids = ids;
        this.newPlayer = newPlayer;
        try
        {
            Directory.CreateDirectory(folder);
            RestrictAccess(folder);
            lockHandle = new FileStream(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            AtomicFileWriter.RemoveTemporaryFiles(folder);
        }
        catch (IOException exception) when (exception.HResult == AlreadyLockedError)
        {
            throw new StartupException(
                "The game is already running. Close its window before you start it again.",
                "游戏已经在运行。请先关闭它的窗口，再重新启动。");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The server starts anyway and rejects each login with NotSaved, which the client shows to the player.
            Log.Error($"The saved games in \"{folder}\" cannot be used. Check the folder's permissions. {exception.Message}");
        }
    }

    /// <summary>
    /// Gives only the owner access to the folder. Any other user could lock the file, and the game would not start.
    /// </summary>
    private static void RestrictAccess(string folder)
    {
        try
        {
            File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (UnauthorizedAccessException)
        {
            // The folder belongs to another user, who shares it.
        }
    }

    /// <summary>Waits for saves in progress. Afterwards another server may use the folder.</summary>
    public void Dispose()
    {
        Player[] all;
        lock (loadedPlayers)
            (isClosed, all) = (true, [.. loadedPlayers.Values]);
        // Outside the lock: a thread that holds a player's lock may be waiting for this one in FindOrLoad.
        foreach (var player in all)
            player.Close();
        lockHandle?.Dispose();
    }

    /// <summary>Returns the account's player. The saved game is loaded at the first login, or created for a new player.</summary>
    /// <exception cref="RequestRejectedException">The account's name is not a valid file name.</exception>
    public Player FindOrLoad(string account)
    {
        var file = SafePathResolver.Join(folder, $"{account}.json") ?? throw RequestRejectedException.NotPossible;
        lock (loadedPlayers)
        {
            if (isClosed)
                throw new IOException("The server was closed.");
            return loadedPlayers.TryGetValue(file, out var player)
                ? player
                : loadedPlayers[file] = new Player(new PlayerSaveFile(file), ids, newPlayer);
        }
    }
}
