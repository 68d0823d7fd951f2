using Lua;

namespace GameHost;

/// <summary>What scripts ask of the catalogue beside the skills: names in the player's language, and entries of their tables.</summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>Soul hearts are 5R00S900: R is the kind of the corps, 1 to 5, and S one of its three hearts.</summary>
    public static bool IsSoulHeartSkill(int skillID) =>
        skillID % 1000 == 900 && skillID / 1000 % 10 is >= 1 and <= 3 && skillID / 10000 % 100 == 0 && skillID / 1000000 is >= 51 and <= 55;

    /// <summary>Asks the scripts for the names of all skills again, after the language has changed. Copies keep the old ones.</summary>
    public void refreshSkillLanInfo()
    {
        using var texts = FindTexts() ?? throw new ScriptException("The scripts have no function that names skills.");
        foreach (var skill in BattleSequenceSkillInfoDic.Values)
            skill._name = NameOf(skill._sid, texts);
    }

    /// <summary>The text between the last such mark and the next "&amp;"; empty, and false, without the mark.</summary>
    public bool ParseInheritfoStr(string variate, string symbolString, ref string outStr)
    {
        var start = variate.LastIndexOf(symbolString, StringComparison.Ordinal);
        outStr = start < 0 ? "" : variate[(start + symbolString.Length)..].Split('&')[0].Trim();
        return start >= 0;
    }

    /// <summary>The script function that gives the texts of a skill; null when there is none.</summary>
    private static LuaFunction? FindTexts() => Util.GetLuaMethod("SkillMovieDataMgr", "FunGetNameBySkillId");

    private static string? NameOf(int sid, LuaFunction findTexts)
    {
        using var texts = findTexts.Invoke<int, LuaTable?>(sid) ?? throw new ScriptException($"skill {sid} has no texts");
        return Util.GetLuaTableValue<string>(texts, "name");
    }
}
