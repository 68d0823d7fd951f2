using Lua;

namespace GameHost;

/// <summary>The stage's questions to the scripts. A function that does not exist answers with nothing.</summary>
internal static class StageScriptQueries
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

    /// <summary>The player is in the guided first dungeon.</summary>
    public static bool IsGuided()
    {
        using var guide = Call<LuaTable>("HandlerRookieGuideMain", "CheckIsGuideCopy");
        return guide is not null && Util.GetLuaTableValue<int>(guide, "nGuide") == 1;
    }
}
