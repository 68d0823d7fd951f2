/*
 * Checks that F4 restarts changed scripts from any state of the game and that script errors are
 * shown without blocking the next restart. Scripts are written to two temporary source folders, of
 * which the update folder hides the content folder. RestartChanged is the shared step: it writes a
 * News script with a new version number, presses F4 and waits until that version runs in the city.
 */
using System.Text;
using Engine;
using GameHost;
using ResManager;
using Xunit;

/// <summary>Authors change scripts while the game runs, and restart them with F4.</summary>
public sealed class ScriptReloaderTests : IDisposable
{
    private readonly string sources = Directory.CreateTempSubdirectory().FullName;
    private readonly TestBattle game;

    /// <summary>
    /// Grows with each restart, so that a wait cannot be satisfied by the script that ran before.
    /// </summary>
    private int version;

    public ScriptReloaderTests()
    {
        // Set before the game is created, so that it has the source folders from its first start.
        LuaManager.SourceFolders = [sources + "/update", sources + "/content"];
        game = new TestBattle(null);
    }

    public void Dispose()
    {
        // The list is static, and later tests must not load scripts from the deleted folder.
        LuaManager.SourceFolders = [];
        game.Dispose();
        Directory.Delete(sources, recursive: true);
    }

    [Fact]
    public void Scripts_can_be_restarted_in_every_state()
    {
        game.Load("{ enemy = { 101 } }");
        RestartChanged();
        game.Load("{ enemy = { 102 } }");
        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/pause");
        RestartChanged();
        // Objects of the paused battle must be back in the pool and inactive, or they would show
        // up in the next one.
        Assert.DoesNotContain(SceneObject.Find("GameManager/ObjectPool")!.Children, pooled => pooled.Active);
        game.Run("Campaign.Enter()");
        game.Await(() => Dungeon.IsOnFloor);
        RestartChanged();
        game.Run("World.Open()");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        RestartChanged();
        Assert.Null(SceneObject.Find("lair(Clone)"));
        // Also restarts in the middle of loading, 2 and 10 frames (0.04 and 0.2 seconds) after
        // each of the three starts, which makes six restarts.
        foreach (var loading in (string[])["Battle.Start { enemy = { 101 } }", "Campaign.Enter()", "World.Open()"])
            foreach (var frames in (int[])[2, 10])
            {
                game.Run(loading);
                for (var i = 0; i < frames; i++)
                    Game.Current.Frame(0.02);
                RestartChanged();
            }
    }

    [Fact]
    public void Restarted_scripts_replace_all_tables()
    {
        game.Load("{ own = { 101 }, enemy = { 101 }, relief = { { camp = 2, time = 9, [9] = 101 } }, seconds = 0 }");
        var health = game.Soldiers(Camp.Enemy)[0].MaxHp;
        // Raises an error if it is ever run, which proves that the file in the update folder is
        // taken instead.
        Write("content/Tables/Lookups.lua", "error 'hidden by the update'");
        // Triples the health in the rows before the packaged lookups are built from them, so the
        // last assertion expects 3 times the health measured at first.
        Write("update/Tables/Lookups.lua",
            $"for _, soldier in pairs(SoldierRows) do soldier.hp = 3 * soldier.hp end\n{ReadPackaged("Tables/Lookups")}");
        RestartChanged();
        // Uses other troops and another relief time than before the restart. Single fails if
        // anything of the first battle is left beside them.
        game.Load("{ own = { 102 }, enemy = { 102 }, relief = { { camp = 2, time = 5, [9] = 102 } }, seconds = 0 }");
        Assert.Equal(102, game.Troops(Camp.Enemy).Single().Cid);
        Assert.Equal(5, BattleReliefTroopsManager.Instance.EnemyBattleAwaitIrdersRelierfTroopData.Single()._FightTime);
        game.Leave();
        game.Load("{ own = { 101 }, enemy = { 101 }, seconds = 0 }");
        Assert.Equal(3 * health, game.Soldiers(Camp.Enemy)[0].MaxHp);
    }

    /// <summary>
    /// The second case fails with "first" in its first frame and with "second" from then on,
    /// because the listener after it sets First. The screen must keep the first error, which the
    /// five further frames check.
    /// </summary>
    [Fact]
    public void Script_errors_are_shown_and_the_next_restart_works()
    {
        (string Script, string Error)[] errors =
        [
            ("x = = 1", "News:1: unexpected symbol near '='"),
            ("UpdateBeat:Add(function() error(First and 'second' or 'first') end) UpdateBeat:Add(function() First = true end)", "first"),
            ("error 'while loading'", "News:1: while loading"),
            ("UpdateBeat:Add(function() error 'in a frame' end)", "News:1: in a frame"),
            ("LoadingScreen.Leave = nil", "attempt to call field 'Leave'"),
        ];
        game.ExpectsErrors = true;
        // Strength requires News as its first step, so the broken News runs before the rest of
        // Strength.
        Write("content/Strength.lua", $"require 'News'\n{ReadPackaged("Strength")}");
        foreach (var (script, error) in errors)
        {
            Write("content/News.lua", script);
            TestPlayerInput.Press(Key.F4);
            game.Await(() => TestPlayerInput.Find("Error/error/text")?.Text.Contains(error) is true);
            for (var frame = 0; frame < 5; frame++)
                Game.Current.Frame(0.02);
            Assert.Contains(error, TestPlayerInput.Find("Error/error/text")!.Text);
            // Replaces the broken News with a working one, after which the error screen must be
            // gone.
            RestartChanged();
            Assert.Null(TestPlayerInput.Find("Error"));
        }
    }

    /// <summary>Changes a script, presses F4, and waits until the new script runs and the player is in the city.</summary>
    private void RestartChanged()
    {
        Write("content/News.lua", $"Version = {++version} return function() end");
        TestPlayerInput.Press(Key.F4);
        // Lua numbers arrive as double. Until the new script has run, Version is missing or holds
        // the older number, so the wait goes on.
        game.Await(() => game.Evaluate("Version") is double loaded && loaded == version && TestPlayerInput.CanTouch("Home/battles"));
    }

    private static string ReadPackaged(string script) =>
        Encoding.UTF8.GetString(FileUtils.Instance.GetDataFromFile($"lua/{script}.lua")!);

    private void Write(string script, string text)
    {
        var file = $"{sources}/{script}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
