/*
 * Runs small Lua scripts in a headless game and checks how the host loads, updates, restarts and
 * notifies them. The constructor sets up a temporary data folder with the shipped prelude. A
 * typical test then writes Main.lua, calls InitStart, which loads it and runs its Main function,
 * lets some frames pass, and reads the script's globals back. Files must be written before
 * InitStart, and frames must pass before results of beats or coroutines can be seen.
 */
using System.Numerics;
using Engine;
using GameHost;
using Lua;
using ResManager;
using SQLitePCL;
using Xunit;

/// <summary>The scripts as the game hosts them, with the start script that ships with it.</summary>
public sealed class ScriptHostTests : HeadlessGame
{
    public ScriptHostTests()
    {
        GameFolders.Data = Directory.CreateTempSubdirectory().FullName;
        // Puts the data folder first in the search order, so that scripts written by a test win
        // over others of the same name.
        FileUtils.Instance.AddSearchPath(Util.DataPath, front: true);
        // Creates both folders that the tests write scripts to, because File.WriteAllText does not
        // create missing ones.
        Directory.CreateDirectory($"{Util.DataPath}lua/Fight");
        File.Copy(Path.Combine(AppContext.BaseDirectory, "lua/Prelude.lua"), $"{Util.DataPath}lua/Prelude.lua");
    }

    private static LuaManager Scripts => InstanceManager.Lua;

    public override void Dispose()
    {
        // Ends the game first, so that it no longer uses the folder when that is deleted.
        base.Dispose();
        Directory.Delete(GameFolders.Data, recursive: true);
    }

    [Fact]
    public void Modules_are_available_before_any_script_runs()
    {
        Scripts.DoString(
            "assert(require('cjson') and require('cjson.safe') and require('lpeg') and require('bit') and require('socket.core'))");
        Scripts.DoString("for _, codec in ipairs { 'pb', 'sproto_core', 'protobuf_c' } do assert(require(codec)) end");
        // No script has been loaded yet, so Main is missing and the modules above can only come
        // from the host.
        Assert.Null(Scripts.GetLuaFunction("Main"));
    }

    [Fact]
    public void Main_runs_once_before_the_update_callbacks()
    {
        // The failing listener stands between the others to show that its error is logged and does
        // not stop the later ones. The late listener gets _G as its self argument, so self.late is
        // the global that is read below.
        Write("Main", """
            local orders = require "Fight.Orders"
            function Main() calls = orders.first end
            frames, late, steps = 0, 0, 0
            UpdateBeat:Add(function(delta, real) frames = frames + 1 assert(delta > 0 and real > 0) end)
            UpdateBeat:Add(function() error("a broken listener") end)
            LateUpdateBeat:Add(function(self) self.late = self.late + 1 end, _G)
            FixedUpdateBeat:Add(function() steps = steps + 1 end)
            """);
        // The dots of a module name become folders: "Fight.Orders" is read from
        // lua/Fight/Orders.lua.
        Write("Fight/Orders", "return { first = 'attack' }");
        Scripts.InitStart();
        Frames(3);
        Assert.Equal("attack", Value<string>("calls"));
        Assert.Equal((3, 3, 3), (Value<int>("frames"), Value<int>("late"), Value<int>("steps")));
        Assert.Contains(Logged, l => l.Text.Contains("a broken listener"));
    }

    [Fact]
    public void Late_updates_see_final_positions()
    {
        // LateMover adds 1 to x in each late frame, so x is 3 after three frames. If the script's
        // late beat ran before the components, it would still see 2.
        Write("Main", "function Main() end LateUpdateBeat:Add(function() seen = Engine.SceneObject.Find('Late').Position.x end)");
        Scripts.InitStart();
        new SceneObject("Late").Add<LateMover>();
        Frames(3);
        Assert.Equal(3, Value<int>("seen"));
    }

    [Fact]
    public void Updates_need_a_main_function()
    {
        Write("Main", "beats = 0 UpdateBeat:Add(function() beats = beats + 1 end)");
        // The script itself loads and adds its listener, but without a Main function InitStart
        // throws and the beats never start, so the count stays 0.
        Assert.Throws<ScriptException>(Scripts.InitStart);
        Frames(2);
        Assert.Equal(0, Value<int>("beats"));
        Assert.Contains("Nowhere", Assert.Throws<ScriptException>(() => Scripts.DoFile("Nowhere")).Message);
    }

    [Fact]
    public void Script_coroutines_support_all_routine_waits()
    {
        // Goes through the waits one after another, so a wait that never resumes would cut the
        // list short. The last step fails on purpose, to show that an error after a wait is
        // logged. The second coroutine is stopped before its 0.04 seconds are over and must not
        // add its note.
        Write("Main", """
            function Main() end
            seen = {}
            local function note(text) seen[#seen + 1] = text end
            waiting = StartCoroutine(function()
              WaitSeconds(0.1)
              note("seconds")
              WaitFixedStep()
              note("step")
              WaitEndOfFrame()
              note("end")
              WaitSeconds(0.1)
              error("fell over")
            end)
            stopped = StartCoroutine(function() WaitSeconds(0.04) note("never") end)
            StopWaiting(stopped)
            """);
        Scripts.InitStart();
        // The frames have to cover both waits of 0.1 seconds, or the error at the end would not be
        // reached.
        Frames(20);
        using var seen = Scripts.GetLuaTable("seen")!;
        Assert.Equal(["seconds", "step", "end"], seen.ToArray());
        Assert.Contains(Logged, l => l.Text.Contains("fell over"));
    }

    [Fact]
    public void Restarting_scripts_removes_all_old_state()
    {
        // After a restart, the host calls the restart function instead of Main. The coroutine is
        // still waiting at that moment, and would clear LuaUtils if it lived on.
        Write("Main", """
            function Main() started = "Main" StartCoroutine(function() WaitSeconds(0.1) LuaUtils = nil end) end
            function restart() started = "restart" end
            function Old() end
            """);
        Scripts.InitStart();
        Assert.Equal("Main", Value<string>("started"));
        // Keeps a function of the old state across the restart. Afterwards it must report that it
        // is dead, and calling it must do nothing but return false.
        using var old = Scripts.GetLuaFunction("Old")!;
        Scripts.ReStart();
        Frames(10);
        Assert.Equal("restart", Value<string>("started"));
        Assert.False(old.IsAlive || old.Notify());
        // A second loop left over from before the restart would run the beats twice in each frame.
        Assert.Single(Host.Components.OfType<ScriptUpdateLoop>());
    }

    [Fact]
    public void Scripts_cannot_enable_restarts_from_other_folders()
    {
        // The script tries to switch on debug mode and to name its own source folder. Neither may
        // let F4 restart the scripts, so "started" stays "Main" and the folder list stays empty.
        Write("Main", """
            function Main() started = "Main" end
            function restart() started = "restart" end
            GameHost.AppConst.DebugMode = true
            GameHost.LuaManager.SourceFolders = { "/tmp" }
            """);
        Scripts.InitStart();
        Facade.AddManager<GameManager>(ManagerName.Game);
        TestPlayerInput.Press(Key.F4);
        // The flag is static, so it is reset for later tests, and before the assertions so that a
        // failing one cannot skip it.
        AppConst.DebugMode = false;
        Assert.Equal("Main", Value<string>("started"));
        Assert.Empty(LuaManager.SourceFolders);
    }

    [Fact]
    public void System_events_reach_scripts()
    {
        Batteries_V2.Init();
        raw.sqlite3_open(Path.Combine(Util.DataPath, "items.db"), out var database);
        raw.sqlite3_exec(database, "create table items (name text); insert into items values ('axe')");
        // Closes the database before the scripts open the same file.
        database.Dispose();
        // Each note adds the current row count, which shows whether the one-row table can be read
        // at that moment: 1 if it can, 0 if not.
        Write("Main", """
            seen = {}
            local items
            local function note(text) seen[#seen + 1] = text .. " " .. items:GetTableRowCount() end
            function Main() end
            function Listen(manager)
              items = GameHost.SQLiteStaticReader.Create("items.db")
              items:OpenTable("items")
              manager.onApplicationPauseCallback = GameHost.GameManager.VoidParamDelegate(function(window, paused)
                note(window.title .. tostring(paused))
              end, { title = "callback " })
            end
            function OnApplicationPause(paused) note("script " .. tostring(paused)) end
            """);
        Scripts.InitStart();
        var manager = Facade.AddManager<GameManager>(ManagerName.Game);
        Assert.True(Host.SurvivesSceneLoads);
        Scripts.CallFunction("Listen", manager);
        Game.Application.ReportMemoryLow();
        Game.Application.ReportPause(true);
        Game.Application.ReportPause(false);
        using var seen = Scripts.GetLuaTable("seen")!;
        // On a pause, the callback still reads the table but the script function no longer does.
        // On the return, the callback comes before the table is readable again and the script
        // function after. Reporting low memory adds no note.
        Assert.Equal(["callback true 1", "script true 0", "callback false 0", "script false 1"], seen.ToArray());
    }

    [Fact]
    public void Socket_messages_reach_the_scripts()
    {
        Scripts.DoString("Network = { OnSocket = function(id, message) received = id + message.Bytes[1] end }");
        Controller.Instance.ExecuteCommand(new Message(NotiConst.START_UP));
        // A dispatch without a body must be harmless. The next one carries the id 70 and the bytes
        // 1 and 5; Bytes counts from 0 in scripts too, so the sum is 70 + 5 = 75.
        Controller.Instance.ExecuteCommand(new Message(NotiConst.DISPATCH_MESSAGE));
        Controller.Instance.ExecuteCommand(new Message(NotiConst.DISPATCH_MESSAGE, (70, new ByteBuffer([1, 5]))));
        Assert.Equal(75, Value<int>("received"));
    }

    [Fact]
    public void Scripts_can_build_screens()
    {
        // Covers what a screen needs from Lua: a method as a callback with its table as self, a
        // table as a color, chained tween calls, and a timer that removes itself while it is being
        // called.
        Write("Main", """
            function Main()
              local ui = Engine.Game.Current.Ui
              window = { clicks = 0 }
              function window:OnClicked(touch) self.clicks = self.clicks + 1 end
              button = Engine.UiButton.New()
              button:SetSize(200, 100)
              button.Clicked = Engine.TouchCallback(window.OnClicked, window)
              button.Color = { r = 1, g = 0.5, b = 0, a = 1 }
              ui:Add(button)

              Engine.Game.Current.Tweens:Start(0, 50, 0.1, function(x) button.X = x end)
                :SetEase(Engine.Ease.Linear)
                :OnComplete(function() arrived = true end)

              local timers = Engine.Game.Current.Timers
              ticks = 0
              local function tick()
                ticks = ticks + 1
                if ticks == 2 then timers:Remove(tick) end
              end
              timers:Add(0.02, 0, tick)
            end
            """);
        Scripts.InitStart();
        Frames(10);
        // The tween must end on exactly 50, and the timer must stop at 2 although more frames
        // follow. Exists tells a disposed object from a living one, although Lua still holds a
        // reference to both.
        Scripts.DoString("""
            assert(button.X == 50 and arrived and ticks == 2)
            button.Clicked(nil)
            assert(window.clicks == 1)
            assert(Exists(button))
            button:Dispose()
            assert(not Exists(button) and not Exists(nil))
            """);
    }

    private static void Write(string name, string text) => File.WriteAllText($"{Util.DataPath}lua/{name}.lua", text);

    /// <summary>
    /// Reads a global through the table _G and converts it to T.
    /// </summary>
    private static T? Value<T>(string name) => Scripts.GetLuaTable("_G")!.Get<T>(name);

    private sealed class LateMover : Component
    {
        protected override void OnLateFrame() => Owner.Position += Vector3.UnitX;
    }
}
