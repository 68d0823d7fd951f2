using Lua;

namespace GameHost;

/// <summary>Helpers for script data: names of skills in the player's language, and values embedded in texts.</summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>True for the id of a soul heart: 5R00S900, with the army kind R from 1 to 5 and the number S from 1 to 3.</summary>
    public static bool IsSoulHeartSkill(int skillID) =>
        skillID % 1000 == 900 && skillID / 1000 % 10 is >= 1 and <= 3 && skillID / 10000 % 100 == 0 && skillID / 1000000 is >= 51 and <= 55;

    /// <summary>Reloads the names of all skills after a change of language. Existing copies keep their names.</summary>
    public void refreshSkillLanInfo()
    {
        using var texts = FindTexts()
            ?? throw new ScriptException("The scripts lack SkillMovieDataMgr.FunGetNameBySkillId, which returns the names of skills.");
        foreach (var skill in BattleSequenceSkillInfoDic.Values)
            skill._name = NameOf(skill._sid, texts);
    }

    /// <summary>
    /// Extracts the text between the last <paramref name="symbolString"/> and the next "&amp;". Without the symbol the text is empty and
    /// the method returns false.
    /// </summary>
    public bool ParseInheritfoStr(string variate, string symbolString, ref string outStr)
    {
        var start = variate.LastIndexOf(symbolString, StringComparison.Ordinal);
        outStr = start < 0 ? "" : variate[(start + symbolString.Length)..].Split('&')[0].Trim();
        return start >= 0;
    }

    /// <summary>
    /// Returns the script function that maps the id of a skill to its texts, such as its name. Null if the scripts do not define it.
    /// </summary>
    private static LuaFunction? FindTexts() => Util.GetLuaMethod("SkillMovieDataMgr", "FunGetNameBySkillId");

    private static string? NameOf(int sid, LuaFunction findTexts)
    {
        using var texts = findTexts.Invoke<int, LuaTable?>(sid)
            ?? throw new ScriptException($"the scripts return no texts for skill {sid}");
        return Util.GetLuaTableValue<string>(texts, "name");
    }
}
