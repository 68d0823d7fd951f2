using System.Text;
using System.Text.Json.Nodes;
using ContentBuilder;
using Engine;
using GameHost;
using LocalServer;
using ResManager;

/// <summary>The sample game, installed in a temporary folder, with servers that offer the same resources.</summary>
internal sealed class InstalledGame : IDisposable
{
    private static readonly Lazy<string> Built = new(BuildContent);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly LocalServerHost host;
    private Game? running;

    /// <param name="isUpdating">False uses the package without an update, which is faster.</param>
    /// <param name="serverSeed">Seed for the cards that the server draws and for the battles that it starts.</param>
    public InstalledGame(bool isUpdating = true, int serverSeed = 1)
    {
        if (isUpdating)
            CopyFolder(Built.Value + "/update/pkg", UpdateFolder);
        else
            File.Copy(Built.Value + "/pkg/tables.json", Directory.CreateDirectory(UpdateFolder).FullName + "/tables.json");
        host = new LocalServerHost(UpdateFolder, folder + "/players", random: new Random(serverSeed));
        // Last, since Dispose does not reset these if the constructor fails.
        (GameFolders.Package, GameFolders.Data) = (Built.Value + "/game.zip", folder + "/data");
        (AppConst.AccountServer, AppConst.UpdateMode) = (host.AccountUrl, isUpdating);
    }

    /// <summary>Whether the first start shows the opening clip and the scripted battle, as for a player; otherwise it leads home.</summary>
    public bool ShowsOpening { get; init; }

    /// <summary>The language setting of the player's system.</summary>
    public string Locale { get; init; } = "en_US.UTF-8";

    /// <summary>What the account server sends in addition to the addresses.</summary>
    public JsonObject Account => host.Account;

    /// <summary>The folder with the files that the update server offers.</summary>
    public string UpdateFolder => folder + "/offered";

    public string Updated => folder + "/data/qev/update";

    public static string FindProjectFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(folder + "/Game.slnx"))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("This program is outside the project folder.");
        return folder;
    }

    /// <summary>Marks the opening as seen and the first battle as fought.</summary>
    public static void SkipFirstStart()
    {
        Preferences.Set("openingSeen", 1);
        Preferences.Set("firstStart", 2);
    }

    /// <summary>Gives new players enough coins and gold to buy what a test needs.</summary>
    public InstalledGame WithResources()
    {
        (host.NewPlayer["role"]!["coin"], host.NewPlayer["role"]!["gold"]) = (20_000, 100);
        return this;
    }

    /// <summary>Starts or restarts the program.</summary>
    /// <param name="show">Attaches a window to the game.</param>
    public void Start(Action<Game>? show = null)
    {
        Game.Running?.Dispose();
        Environment.SetEnvironmentVariable("LC_ALL", Locale);
        var game = running = new Game();
        (show ?? DrawWithoutWindow)(game);
        Preferences.Open(folder + "/preferences.json");
        if (!ShowsOpening)
            SkipFirstStart();
        game.Scenes.Load(0);
    }

    /// <summary>Starts the program and waits for the home screen.</summary>
    public void StartToHome()
    {
        Start();
        RealTime.RunUntil(() => TestPlayerInput.Find("Home") is not null);
    }

    /// <summary>Adds a file to those that the update server offers.</summary>
    public void AddUpdateFile(string name, string text) => AddUpdateFile(name, Encoding.UTF8.GetBytes(text));

    /// <inheritdoc cref="AddUpdateFile(string, string)"/>
    public void AddUpdateFile(string name, byte[] content)
    {
        File.WriteAllBytes($"{UpdateFolder}/{name}", content);
        var list = Change<AssetTotalInfo>(PathConst.ASSET_INFO_FILE_NAME, list =>
        {
            list.ListFor(name).RemoveAll(file => file.bundleName == name);
            list.ListFor(name).Add(new AssetInfo { bundleName = name, fileSize = content.Length, hash = AssetInfo.HashOf(content) });
        });
        Change<AppInfo>(PathConst.APP_INFO_FILE_NAME,
            version => new UpdateSigner(Built.Value).Sign(version, PathConst.APP_INFO_FILE_NAME, list));
    }

    /// <summary>Changes the player's data on the server. The game receives it when it connects next.</summary>
    public void ChangeSavedPlayer(Action<JsonNode> change)
    {
        var file = folder + "/players/guest.json";
        var player = JsonNode.Parse(File.ReadAllBytes(file))!;
        change(player);
        AtomicFileWriter.Write(file, Encoding.UTF8.GetBytes(player.ToJsonString()));
    }

    public void Dispose()
    {
        running?.Dispose();
        (AppConst.AccountServer, AppConst.UpdateMode) = ("", true);
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private byte[] Change<T>(string name, Action<T> change) where T : notnull
    {
        var record = RecordJsonSerializer.Read<T>(File.ReadAllBytes($"{UpdateFolder}/{name}"));
        change(record);
        var bytes = RecordJsonSerializer.WriteUtf8(record);
        File.WriteAllBytes($"{UpdateFolder}/{name}", bytes);
        return bytes;
    }

    /// <summary>Draws the interface without a window, since lists create their items only when they are drawn.</summary>
    private static void DrawWithoutWindow(Game game)
    {
        var drawn = new UiDrawList();
        game.Drawing += () =>
        {
            drawn.Clear();
            game.Ui.Draw(drawn);
        };
    }

    private static string BuildContent()
    {
        var project = FindProjectFolder();
        // Each program builds into a folder of its own, since another one may be running at the same time.
        var built = $"{project}/build/{typeof(InstalledGame).Assembly.GetName().Name}";
        ContentBuild.RunWithUpdate(project + "/content", built);
        return built;
    }

    private static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
