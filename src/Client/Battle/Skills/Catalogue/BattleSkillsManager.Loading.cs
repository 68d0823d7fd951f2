using Lua;

namespace GameHost;

/// <summary>
/// Loads the catalogue from the scripts' tables. Records that others refer to must be loaded first. If an id occurs twice, its first row
/// counts. Invalid rows are logged and skipped. The methods return false when the scripts lack the table.
/// </summary>
public sealed partial class BattleSkillsManager
{
    public bool initConfig(string luaTable) => Load(luaTable, "uid", BattleSkillInfoDic, ReadUnit);

    public bool initSequenceSkills(string luaTable)
    {
        using var texts = FindTexts();
        return texts is not null && Load(luaTable, "sid", BattleSequenceSkillInfoDic, row => ReadSkill(row, texts));
    }

    public bool initPassiveConditions(string luaTable) =>
        passiveConditionsDic.Count > 0 || Load(luaTable, "cid", passiveConditionsDic, ReadValues<PassiveConditions>);

    public bool initPassiveResults(string luaTable) =>
        passiveResultsDic.Count > 0 || Load(luaTable, "rid", passiveResultsDic, ReadResult);

    public bool initSequencePassiveSkills(string luaTable) =>
        BattleSequenceSkillInfo_PasDic.Count > 0 || Load(luaTable, "psid", BattleSequenceSkillInfo_PasDic, ReadPassiveSkill);

    private static bool Load<T>(string luaTable, string idKey, Dictionary<int, T> catalogue, Func<LuaTable, T> read) =>
        ScriptTableRowIterator.ReadRows(luaTable, idKey, (id, row) =>
        {
            if (!catalogue.ContainsKey(id))
                catalogue.Add(id, read(row));
        });
}
