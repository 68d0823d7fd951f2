using System.Globalization;
using Lua;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class BattleSkillsManager
{
    // Effects

    /// <summary>Radius with which the number of targets is estimated for a skill that covers the whole battlefield.</summary>
    private const float WholeFieldRadius = 15f;

    private const float UnlimitedRadius = 9999f;

    /// <summary>Number of corps on the player's side, at least 1. It limits the copies of each buff effect on that side.</summary>
    public int m_owerCount = 1;

    /// <summary>Number of corps on the enemy side, at least 1. It limits the copies of each buff effect on that side.</summary>
    public int m_otherCount = 1;

    public void SetArmyCount(int owerCount, int otherCount) =>
        (m_owerCount, m_otherCount) = (Math.Max(1, owerCount), Math.Max(1, otherCount));

    /// <summary>
    /// Counts an effect of a side's skills: a new one with <paramref name="initNo"/> copies, a known one with <paramref name="offset"/>
    /// more, or fewer when <paramref name="operation"/> is false.
    /// </summary>
    public void UpdateResourcesInfo(string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp)
    {
        if (TableOf(camp, ownSkillEffects, enemySkillEffects) is { } table)
            Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, max: 0, spare: 1);
    }

    /// <summary>Like <see cref="UpdateResourcesInfo"/>, for a buff on the soldiers of <paramref name="targetCamp"/>.</summary>
    public void UpdateBuffResourcesInfoDic(
        string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp, int targetCamp, int maxOffsetCount)
    {
        if (TableOf(camp, ownBuffEffects, enemyBuffEffects) is not { } table)
            return;
        var max = (Camp)targetCamp switch { Camp.Self => m_owerCount, Camp.Enemy => m_otherCount, _ => 0 };
        Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, max, maxOffsetCount == 0 ? 1 : maxOffsetCount);
    }

    /// <summary>Counts an effect that an animation plays. Always returns true.</summary>
    public bool initAnimationEventsEffect(string effectName, string? effectNamePath, int value, int camp)
    {
        if (effectNamePath is not (null or "null"))
            UpdateResourcesInfo(effectName, effectNamePath, value, value, operation: true, camp);
        return true;
    }

    /// <summary>
    /// Estimates the number of targets of a delivery: the cells of a rectangle, or a circle's area divided by 1.25 cells.
    /// </summary>
    public void CalculateNum(ref int num, float radius, int rect, int minRect)
    {
        if (rect > minRect)
        {
            num = minRect == 0 ? 0 : rect % minRect * (rect / minRect);
            return;
        }
        var reach = radius >= UnlimitedRadius ? WholeFieldRadius : radius;
        num = radius < 0f ? 0 : Math.Max(1, (int)(reach * reach * 3.14f / (GridSize * GridSize * 1.25f)));
    }

    /// <summary>Does nothing: the pools are filled elsewhere, but scripts still call this method.</summary>
    public void initBattleSkillsObjectToPool(bool nCase) { }

    private static Dictionary<string, BattlePrefabResInfo>? TableOf(
        int camp, Dictionary<string, BattlePrefabResInfo> self, Dictionary<string, BattlePrefabResInfo> enemy) =>
        (Camp)camp switch { Camp.Self => self, Camp.Enemy => enemy, _ => null };

    // Levels

    private const string NoAmount = ":0";

    /// <summary>
    /// Reads the id after the last <paramref name="symbolString"/> and removes everything up to it from the entry. The id is 0 when the
    /// symbol is missing. Always returns false.
    /// </summary>
    public bool AnalysisStringInfo(ref string variate, string symbolString, ref int vid)
    {
        var reader = new SkillLevelUpChangeReader(variate);
        vid = reader.ReadId(symbolString);
        variate = reader.Remaining;
        return false;
    }

    /// <summary>
    /// Writes the number that an entry of a description refers to, without its sign, to an element of <paramref name="vparams"/>. Such
    /// entries are written like level-up entries, but end with the field. Returns false when the entry names no effect unit.
    /// </summary>
    public bool AnalysisString(BattleSequenceSkillInfo info, string variate, string[] vparams, int nIndex)
    {
        if (skillChanges[variate + NoAmount] is not [var named])
            return false;
        vparams[nIndex] = named.GetNumberForDescription(info) ?? vparams[nIndex];
        return true;
    }

    /// <summary>Like <see cref="AnalysisString"/>, for a passive skill. Always returns true.</summary>
    public bool AnalysisString_Pas(BattleSequenceSkillInfo_Pas info, string variate, string[] vparams, int nIndex)
    {
        foreach (var named in passiveChanges[variate + NoAmount])
            vparams[nIndex] = named.GetNumberForDescription(info) ?? vparams[nIndex];
        return true;
    }

    // Scripts

    /// <summary>Does nothing: the catalogue needs no configuration, but scripts still call this method.</summary>
    public void SetConfigManagerInstance(ConfigManager config) { }

    public int GetSkillInfo_Common_Int(LuaTable obj, string key) => Util.GetLuaTableValue<int>(obj, key);
    public float GetSkillInfo_Common_Float(LuaTable obj, string key) => Util.GetLuaTableValue<float>(obj, key);
    public string? GetSkillInfo_Common_String(LuaTable obj, string key) => Util.GetLuaTableValue<string>(obj, key);
    public object[]? GetSkillinfo_Common_Table(LuaTable obj, string key) => Util.GetLuaTableValue<object[]>(obj, key);
    public object[]? GetSkillinfo_Common_Table(LuaTable obj, int key) => Util.ConvertScriptValue<object[]>(obj[key]);

    public bool SetSkillInfo_Common_Int(LuaTable obj, string key, int value) =>
        SetSkillInfo_Common_String(obj, key, value.ToString(CultureInfo.InvariantCulture));

    public bool SetSkillInfo_Common_Float(LuaTable obj, string key, float value) =>
        SetSkillInfo_Common_String(obj, key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Replaces an existing value by a text. Returns false when the table has no such key.</summary>
    public bool SetSkillInfo_Common_String(LuaTable obj, string key, string value)
    {
        if (obj[key] is null)
            return false;
        obj[key] = value;
        return true;
    }

    /// <summary>Like <see cref="ParseInheritfoStr"/>, for an integer, which is 0 if the symbol is missing. Always returns false.</summary>
    public bool ParseInheritfo(string variate, string symbolString, ref int vid)
    {
        var text = "";
        vid = ParseInheritfoStr(variate, symbolString, ref text) ? FieldValueParser.Int(text) : 0;
        return false;
    }
}
