using System.Globalization;
using Lua;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public sealed partial class BattleSkillsManager
{
    // Effects

    /// <summary>A scope over the whole field is reckoned as a circle of this radius.</summary>
    private const float WholeFieldRadius = 15f;

    private const float UnlimitedRadius = 9999f;

    /// <summary>Corps of the player's side and of the other, at least 1; no side needs more copies of a buff.</summary>
    public int m_owerCount = 1;

    public int m_otherCount = 1;

    public void SetArmyCount(int owerCount, int otherCount) =>
        (m_owerCount, m_otherCount) = (Math.Max(1, owerCount), Math.Max(1, otherCount));

    /// <summary>
    /// Counts an effect of a side's skills: <paramref name="initNo"/> copies when it is new, otherwise <paramref name="offset"/>
    /// more or fewer.
    /// </summary>
    public void UpdateResourcesInfo(string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp)
    {
        if (TableOf(camp, ownSkillEffects, enemySkillEffects) is { } table)
            Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, max: 0, spare: 1);
    }

    /// <summary>As <see cref="UpdateResourcesInfo"/>, for a buff on the soldiers of <paramref name="targetCamp"/>.</summary>
    public void UpdateBuffResourcesInfoDic(
        string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp, int targetCamp, int maxOffsetCount)
    {
        if (TableOf(camp, ownBuffEffects, enemyBuffEffects) is not { } table)
            return;
        var max = (Camp)targetCamp switch { Camp.Self => m_owerCount, Camp.Enemy => m_otherCount, _ => 0 };
        Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, max, maxOffsetCount == 0 ? 1 : maxOffsetCount);
    }

    /// <summary>Counts an effect that an animation plays. Always true.</summary>
    public bool initAnimationEventsEffect(string effectName, string? effectNamePath, int value, int camp)
    {
        if (effectNamePath is not (null or "null"))
            UpdateResourcesInfo(effectName, effectNamePath, value, value, operation: true, camp);
        return true;
    }

    /// <summary>Estimates how many a delivery strikes: each place of a box, or one on 1.25 square units of a circle.</summary>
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

    /// <summary>The pools are filled elsewhere; scripts still call it.</summary>
    public void initBattleSkillsObjectToPool(bool nCase) { }

    private static Dictionary<string, BattlePrefabResInfo>? TableOf(
        int camp, Dictionary<string, BattlePrefabResInfo> self, Dictionary<string, BattlePrefabResInfo> enemy) =>
        (Camp)camp switch { Camp.Self => self, Camp.Enemy => enemy, _ => null };

    // Levels
    private const string NoAmount = ":0";

    /// <summary>
    /// Takes the id behind the last <paramref name="symbolString"/> out of an entry; what stands before it is lost. 0 when there
    /// is none. Always false.
    /// </summary>
    public bool AnalysisStringInfo(ref string variate, string symbolString, ref int vid)
    {
        var entry = new LevelUpEntry(variate);
        vid = entry.TakeId(symbolString);
        variate = entry.Remaining;
        return false;
    }

    /// <summary>
    /// Puts the number that an entry names, without its sign, into a slot of <paramref name="vparams"/>. Entries of descriptions
    /// are like those by which skills rise, but end with the field. False when the entry names no effect unit.
    /// </summary>
    public bool AnalysisString(BattleSequenceSkillInfo info, string variate, string[] vparams, int nIndex)
    {
        if (skillChanges[variate + NoAmount] is not [var named])
            return false;
        vparams[nIndex] = named.Describe(info) ?? vparams[nIndex];
        return true;
    }

    /// <summary>As <see cref="AnalysisString"/>, for a passive skill. Always true.</summary>
    public bool AnalysisString_Pas(BattleSequenceSkillInfo_Pas info, string variate, string[] vparams, int nIndex)
    {
        foreach (var named in passiveChanges[variate + NoAmount])
            vparams[nIndex] = named.Describe(info) ?? vparams[nIndex];
        return true;
    }

    // Scripts

    /// <summary>The catalogue needs no configuration; it is still handed in.</summary>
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

    /// <summary>Replaces an entry by a text; false when the table has no such entry.</summary>
    public bool SetSkillInfo_Common_String(LuaTable obj, string key, string value)
    {
        if (obj[key] is null)
            return false;
        obj[key] = value;
        return true;
    }

    /// <summary>As <see cref="ParseInheritfoStr"/>, for a whole number; 0 without the mark. Always false.</summary>
    public bool ParseInheritfo(string variate, string symbolString, ref int vid)
    {
        var text = "";
        vid = ParseInheritfoStr(variate, symbolString, ref text) ? RecordTextParser.Int(text) : 0;
        return false;
    }
}
