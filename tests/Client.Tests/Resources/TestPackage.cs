using ContentBuilder;
using Engine;
using ResManager;

/// <summary>A running game with an installed package, built from sources that the test gives.</summary>
internal sealed class TestPackage : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> log = [];

    public TestPackage(params (string Path, object Content)[] sources)
    {
        foreach (var (path, content) in sources)
            Write($"{Sources}/{path}", content);
        Build();
        GameFolders.Package = folder + "/build/game.zip";
        GameFolders.Data = folder + "/data";
        Log.Written += Note;
        Start();
    }

    public Game Game { get; private set; } = null!;

    public IReadOnlyList<string> Lines
    {
        get
        {
            lock (log)
                return [.. log];
        }
    }

    public string UpdateFolder => folder + "/data/qev/update";

    public string Sources => folder + "/content";

    /// <summary>The resources as an update server offers them.</summary>
    public string Published => folder + "/build/pkg";

    public static void Write(string path, object content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content as byte[] ?? System.Text.Encoding.UTF8.GetBytes((string)content));
    }

    public void Build() => new ContentBuild(Sources, folder + "/build").Run();

    /// <summary>Restarts the game.</summary>
    public void Restart()
    {
        Game.Dispose();
        Start();
    }

    /// <summary>Restarts the game from its first scene, as the program does.</summary>
    public void RestartFromScene()
    {
        Game.Dispose();
        Game = new Game();
        var operation = Game.Scenes.Load(0);
        RealTime.RunUntil(() => operation.IsDone);
    }

    public void RunSeconds(float seconds)
    {
        for (var left = seconds; left > 0f; left -= 0.05f)
            Game.Frame(0.05);
    }

    /// <summary>Whether the log has a line with this text. Removes all lines up to that one.</summary>
    public bool Logged(string text)
    {
        lock (log)
        {
            var index = log.FindIndex(l => l.Contains(text));
            log.RemoveRange(0, index + 1);
            return index >= 0;
        }
    }

    public void Dispose()
    {
        Log.Written -= Note;
        Game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Start()
    {
        Game.Running?.Dispose(); // left over from a test whose set-up failed
        Game = new Game();
        _ = new SceneObject("GameManager") { SurvivesSceneLoads = true };
        ResourceLoad.InitResourceLoad();
    }

    private void Note(LogEntry entry)
    {
        lock (log)
            log.Add(entry.Text);
    }
}
