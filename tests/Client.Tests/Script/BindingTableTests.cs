/*
 * Compares the table of script classes with what a bound Lua state offers and with the types that
 * exist in the client assembly, so that a wrong path in the table is noticed.
 */
using GameHost;
using Lua;
using Xunit;
using Xunit.Abstractions;

public sealed class BindingTableTests(ITestOutputHelper output)
{
    [Fact]
    public void Scripts_find_every_class_of_the_table_that_exists()
    {
        // The loader finds no script, so whatever the state offers comes from the binder.
        using var state = new LuaState(_ => null);
        LuaBinder.Bind(state);
        foreach (var (path, _) in ScriptClasses.Table.Entries)
            Assert.True(state.GetAny(path) is LuaTable or LuaFunction, path);
        state.DoString("""
            assert(Engine.SceneObject and GameHost.Util and AlarmClockItem and System.Collections.List_int)
            assert(GameHost.Util.md5 and GameHost.GameManager.VoidDelegate and GameHost.GameManager.FirstLoginInit)
            assert(Engine.Ease.IntToEnum(1) == 1 and GameHost.AppConst.New().AppName == "QEV")
            """);
    }

    /// <summary>A class may be missing because its area is not built yet, but not because it stands in the wrong place.</summary>
    [Fact]
    public void What_is_missing_does_not_exist_elsewhere()
    {
        var missing = ScriptClasses.Table.Missing;
        output.WriteLine($"{missing.Count} classes are still missing: {string.Join(", ", missing)}");
        var existing = typeof(LuaBinder).Assembly.GetTypes().Select(t => t.Name).ToHashSet();
        // Compares only the part after the last dot, such as VoidDelegate for
        // GameHost.GameManager.VoidDelegate. Without a dot, LastIndexOf gives -1 and the whole
        // name is used.
        Assert.DoesNotContain(missing, m => existing.Contains(m[(m.LastIndexOf('.') + 1)..]));
    }
}
