using Lua;

namespace GameHost;

/// <summary>Calls from the stage into the scripts. A function that does not exist returns the default value.</summary>
internal static class DungeonToScriptCalls
{
    public static TResult? Call<TResult>(string module, string function)
    {
        using var luaFunction = Util.GetLuaMethod(module, function);
        return luaFunction is null ? default : luaFunction.Invoke<TResult?>();
    }

    public static TResult? Call<T, TResult>(string module, string function, T argument)
    {
        using var luaFunction = Util.GetLuaMethod(module, function);
        return luaFunction is null ? default : luaFunction.Invoke<T, TResult?>(argument);
    }

    /// <summary>Whether the player is in the tutorial dungeon.</summary>
    public static bool IsInTutorialDungeon()
    {
        using var guide = Call<LuaTable>("HandlerRookieGuideMain", "CheckIsGuideCopy");
        return guide is not null && Util.GetLuaTableValue<int>(guide, "nGuide") == 1;
    }
}
