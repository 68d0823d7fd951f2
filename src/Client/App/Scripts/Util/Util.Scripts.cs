using System.Runtime.CompilerServices;
using Lua;

namespace GameHost;

/// <summary>What concerns the scripts themselves.</summary>
public static partial class Util
{
    /// <summary>Calls the script function "module.func" and gives its results; null when it does not exist.</summary>
    public static object?[]? CallMethod(string module, string func, params object?[] args) =>
        ScriptHost?.CallFunction($"{module}.{func}", args);

    /// <summary>The script function "module.func", which the caller releases; null when it does not exist.</summary>
    public static LuaFunction? GetLuaMethod(string module, string func) => ScriptHost?.GetLuaFunction($"{module}.{func}");

    /// <summary>
    /// Counts the rounds of a loop that might never end; true, with a line in the log, once there were more than <paramref name="max"/>.
    /// </summary>
    public static bool DeadLoopBreak(
        ref int count, int max, [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (++count <= max)
            return false;
        LogError($"DeadLoopBreak!!! File:{file},Method:{method},Line:{line}");
        return true;
    }

    private static LuaManager? ScriptHost => Facade.GetManager<LuaManager>(ManagerName.Lua);
}
