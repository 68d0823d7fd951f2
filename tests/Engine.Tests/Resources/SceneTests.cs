/*
 * Checks scene loading from a package file: what a load replaces, when it counts as done and how
 * it ends if the scene can't be read. The constructor writes a package with four bundles, whose
 * file names are the scene numbers, and points the static GameFolders.Package at it. RunUntilDone
 * drives a load by running frames, and the Witness component, created by the scene itself, records
 * what it can see at that moment.
 */
using Engine;
using Xunit;

public sealed class SceneTests : IDisposable
{
    private readonly Game game = new();
    private readonly string package = Path.GetTempFileName();

    public SceneTests()
    {
        File.WriteAllBytes(package, TestBundle.Zip(
            ("assets/scenes/1.bundle", TestBundle.Zip(("Assets/Scenes/Battle.scene", """
                {
                  "look": { "Ambient": "#808080" },
                  "objects": [
                    { "name": "EnvironmentRoot", "components": [{ "class": "Witness" }], "children": [{ "name": "BattleRoot" }] },
                    { "name": "Late" },
                  ],
                }
                """))),
            ("assets/scenes/2.bundle", TestBundle.Zip(("Assets/Scenes/Stage.scene", """{ "objects": [{ "name": "Stage" }] }"""))),
            ("assets/scenes/3.bundle", TestBundle.Zip(("Assets/Scenes/Damaged.scene", "{"))),
            ("assets/scenes/4.bundle", TestBundle.Zip(("Assets/Scenes/Other.txt", "")))));
        // The game already exists here, so it can't have relied on this path when it was
        // constructed.
        GameFolders.Package = package;
    }

    public void Dispose()
    {
        game.Dispose();
        File.Delete(package);
    }

    [Fact]
    public void Scene_loads_replace_all_but_persistent_objects_and_finish_after_creation_hooks()
    {
        var kept = new SceneObject("GameManager") { SurvivesSceneLoads = true };
        var left = new SceneObject("old");
        game.Scenes.Prepare(1);
        var operation = game.Scenes.Load(1);
        RunUntilDone(operation);
        Assert.Equal((1f, 1, "Battle"), (operation.Progress, game.Scenes.ActiveNumber, game.Scenes.ActiveName));
        Assert.Equal((true, false), (kept.Exists(), left.Exists()));
        // Late comes after the witness's object in the scene, so seeing it proves that the objects
        // exist before the creation hooks run.
        Assert.Equal("saw Late, not done", SceneObject.Find("EnvironmentRoot")!.Get<Witness>()!.Seen);
        // The grey 0x80 is 128 / 255, about 0.502.
        Assert.Equal(0.5f, game.Rendering.Environment.Ambient.R, 2);

        // An additive load keeps the objects of the first scene and leaves that scene active.
        RunUntilDone(game.Scenes.Load(2, isAdditive: true));
        Assert.NotNull(SceneObject.Find("EnvironmentRoot/BattleRoot"));
        Assert.Equal("Battle", game.Scenes.ActiveName);
        Assert.Throws<ArgumentException>(() => game.Scenes.Load(9));
    }

    /// <summary>
    /// Scene 3 is cut off after its first brace, and bundle 4 holds no scene at all. Both loads
    /// must still finish and clear away the old objects.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Loads_of_unreadable_scenes_end_with_an_empty_scene(int number)
    {
        _ = new SceneObject("old");
        RunUntilDone(game.Scenes.Load(number));
        Assert.Equal((number, null), (game.Scenes.ActiveNumber, SceneObject.Find("old")));
    }

    private void RunUntilDone(SceneLoadOperation operation)
    {
        // This must be set before the first frame, because Witness.OnCreate reads it while the
        // scene is being built.
        Witness.Load = operation;
        while (!operation.IsDone)
            game.Frame(0.02);
    }
}

public sealed class Witness : Component
{
    /// <summary>
    /// Static, because the scene loader creates the witness by its class name and the test can't
    /// hand it anything.
    /// </summary>
    public static SceneLoadOperation? Load { get; set; }

    public string Seen { get; private set; } = "";

    protected override void OnCreate() => Seen = $"saw {SceneObject.Find("Late")?.Name}, {(Load!.IsDone ? "done" : "not done")}";
}
