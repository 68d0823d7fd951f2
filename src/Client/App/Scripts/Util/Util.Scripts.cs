using System.Runtime.CompilerServices;
using Lua;

namespace GameHost;

/// <summary>Calls into the scripts, and a guard for their loops.</summary>
public static partial class Util
{
    /// <summary>Calls the script function "module.func" and returns its results; null if it does not exist.</summary>
    public static object?[]? CallMethod(string module, string func, params object?[] args) =>
        ScriptHost?.CallFunction($"{module}.{func}", args);

    /// <summary>The script function "module.func", which the caller must dispose; null if it does not exist.</summary>
    public static LuaFunction? GetLuaMethod(string module, string func) => ScriptHost?.GetLuaFunction($"{module}.{func}");

    /// <summary>
    /// Guards against endless loops. Counts an iteration, and returns true and logs an error once there have been more
    /// than <paramref name="max"/>.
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
