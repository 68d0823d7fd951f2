using Lua;

namespace GameHost;

/// <summary>Calls from the stage into the scripts. A function that does not exist returns the default value.</summary>
internal static class StageScriptCalls
{
    public static TAnswer? Call<TAnswer>(string module, string function)
    {
        using var answer = Util.GetLuaMethod(module, function);
        return answer is null ? default : answer.Invoke<TAnswer?>();
    }

    public static TAnswer? Call<T, TAnswer>(string module, string function, T argument)
    {
        using var answer = Util.GetLuaMethod(module, function);
        return answer is null ? default : answer.Invoke<T, TAnswer?>(argument);
    }

    /// <summary>Whether the player is in the tutorial dungeon.</summary>
    public static bool IsGuided()
    {
        using var guide = Call<LuaTable>("HandlerRookieGuideMain", "CheckIsGuideCopy");
        return guide is not null && Util.GetLuaTableValue<int>(guide, "nGuide") == 1;
    }
}
