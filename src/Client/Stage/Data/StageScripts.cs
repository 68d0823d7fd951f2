using Lua;

namespace GameHost;

/// <summary>The stage's questions to the scripts. A function that does not exist answers with nothing.</summary>
internal static class StageScripts
{
    public static TAnswer? Ask<TAnswer>(string module, string function)
    {
        using var answer = Util.GetLuaMethod(module, function);
        return answer is null ? default : answer.Ask<TAnswer?>();
    }

    public static TAnswer? Ask<T, TAnswer>(string module, string function, T about)
    {
        using var answer = Util.GetLuaMethod(module, function);
        return answer is null ? default : answer.Ask<T, TAnswer?>(about);
    }

    /// <summary>The player is in the guided first dungeon.</summary>
    public static bool IsGuided()
    {
        using var guide = Ask<LuaTable>("HandlerRookieGuideMain", "CheckIsGuideCopy");
        return guide is not null && Util.GetLuaTableValue<int>(guide, "nGuide") == 1;
    }
}
