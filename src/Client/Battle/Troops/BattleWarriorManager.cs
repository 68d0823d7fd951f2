using Engine;
using Lua;

namespace GameHost;

/// <summary>The soldiers as the scripts configure them, by model; and how corps become troops of them.</summary>
public sealed partial class BattleWarriorManager
{
    private const string SoldierModule = "BaseSoldierDataMgr";

    /// <summary>The skills of a soldier, in the order of their places.</summary>
    private static readonly string[] SkillKeys =
    [
        "skill", "skill1", "skill2", "skill3", "skill4", "skill5", "skill6", "skill7", "skill8",
        "soulHeart1", "soulHeart2", "soulHeart3",
    ];

    private static readonly PerGame<BattleWarriorManager> Current = new(() => new BattleWarriorManager());

    public static BattleWarriorManager Instance => Current.Value;

    /// <summary>Shared by all soldiers of a model; to be read only.</summary>
    public Dictionary<int, UnitInfo> WarriorDataDic { get; } = [];

    public UnitInfo? GetWarriorData(int wid) => WarriorDataDic.GetValueOrDefault(wid);

    /// <summary>
    /// Loads the soldiers once in a run, after the skills. False when the scripts have none; a faulty row is left out and logged.
    /// </summary>
    public bool InitConfigs()
    {
        if (WarriorDataDic.Count > 0)
        {
            Log.Info("---WarriorDataDic is init already------------");
            return true;
        }
        using var length = Util.GetLuaMethod(SoldierModule, "FungetLength");
        using var find = Util.GetLuaMethod(SoldierModule, "FunGetByIndex");
        using var answer = length?.Invoke<LuaTable?>();
        if (answer is null || find is null)
            return false;
        var count = Util.GetLuaTableValue<int>(answer, "lenght");
        for (var i = 1; i <= count; i++)
            NumberedTableReader.ReadRows(SoldierModule, "id", find.Invoke<int, object?>(i), Add);
        return true;
    }

    private void Add(int model, LuaTable row)
    {
        if (model < 1)
            return;
        var soldier = RecordFieldReader<UnitInfo>.Read(new UnitInfo(), new LuaTableRecordSource(row));
        soldier._skillList = [.. SkillKeys.Select(key => Util.GetLuaTableValue<int>(row, key))];
        SortSkills(soldier);
        if (!WarriorDataDic.TryAdd(model, soldier))
            Log.Warning("---same m_WarriorDataDic id-------------");
    }

    /// <summary>Parts the skills that are cast from the passive ones. An id that is no skill belongs to neither.</summary>
    private static void SortSkills(UnitInfo soldier)
    {
        for (var slot = 0; slot < soldier._skillList!.Count; slot++)
        {
            var skill = soldier._skillList[slot];
            var kind = (SkillsType)BattleSkillsManager.Instance.GetSkillType(skill);
            if (kind == SkillsType.Passive)
                (soldier._passivitySkillTreeDic ??= [])[slot] = skill;
            else if (kind != 0)
                (soldier._skillTreeDic ??= [])[slot] = skill;
        }
    }
}
