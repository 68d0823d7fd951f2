using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Loading. A unit that another one refers to must have been read before it, so the tables with what is referred to come first.
/// The first row of an id counts. False means that the table is missing; a faulty row is left out and logged.
/// </summary>
public sealed partial class BattleSkillsManager
{
    public bool initConfig(string luaTable) => Load(luaTable, "uid", BattleSkillInfoDic, ReadUnit);

    public bool initSequenceSkills(string luaTable) => Load(luaTable, "sid", BattleSequenceSkillInfoDic, ReadSkill);

    public bool initPassiveConditions(string luaTable) =>
        m_PassiveConditionsDic.Count > 0 || Load(luaTable, "cid", m_PassiveConditionsDic, ReadValues<PassiveConditions>);

    public bool initPassiveResults(string luaTable) =>
        m_PassiveResultsDic.Count > 0 || Load(luaTable, "rid", m_PassiveResultsDic, ReadResult);

    public bool initSequencePassiveSkills(string luaTable) =>
        BattleSequenceSkillInfo_PasDic.Count > 0 || Load(luaTable, "psid", BattleSequenceSkillInfo_PasDic, ReadPassiveSkill);

    private static bool Load<T>(string luaTable, string idKey, Dictionary<int, T> catalogue, Func<LuaTable, T> read)
    {
        using var table = Facade.GetManager<LuaManager>(ManagerName.Lua)?.GetLuaTable(luaTable);
        if (table is null)
        {
            Log.Error($"The skill table \"{luaTable}\" is missing.");
            return false;
        }
        foreach (var (key, value) in table.Entries())
        {
            try
            {
                using var row = (LuaTable)value!;
                var id = Util.GetLuaTableValue<int>(row, idKey);
                if (!catalogue.ContainsKey(id))
                    catalogue.Add(id, read(row));
            }
            catch (Exception fault) when (fault is FormatException or OverflowException or InvalidCastException or ScriptException)
            {
                Log.Error($"{luaTable}[{key}] is left out: {fault.Message}");
            }
        }
        return true;
    }
}
