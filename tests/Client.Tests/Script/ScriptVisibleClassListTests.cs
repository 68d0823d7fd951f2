/*
 * Binds the listed classes into a fresh Lua state and looks up each listed path there, then uses
 * nested types, a constructor and an enum conversion from a script. A second check requires the
 * list to report no missing class.
 */
using GameHost;
using Lua;
using Xunit;

public sealed class ScriptVisibleClassListTests
{
    [Fact]
    public void Scripts_can_access_every_listed_class()
    {
        using var state = new LuaState(_ => null);
        LuaBinder.Bind(state);
        foreach (var (path, _) in ScriptVisibleClassList.Instance.Entries)
            Assert.True(state.GetAny(path) is LuaTable or LuaFunction, path);
        state.DoString("""
            assert(Engine.SceneObject and GameHost.Util and AlarmClockItem and System.Collections.List_int)
            assert(GameHost.Util.md5 and GameHost.GameManager.VoidDelegate and GameHost.GameManager.FirstLoginInit)
            assert(Engine.Ease.IntToEnum(1) == 1 and GameHost.AppConst.New().AppName == "QEV")
            """);
    }

    [Fact]
    public void Every_listed_class_exists() => Assert.Empty(ScriptVisibleClassList.Instance.Missing);
}
