using Engine;
using Lua;

namespace GameHost;

/// <summary>Holds the soldier models configured by the scripts, and creates the units of a troop from its corps.</summary>
public sealed partial class BattleWarriorManager
{
    private const string SoldierModule = "BaseSoldierDataMgr";

    /// <summary>Keys of a soldier's skills, in slot order.</summary>
    private static readonly string[] SkillKeys =
    [
        "skill", "skill1", "skill2", "skill3", "skill4", "skill5", "skill6", "skill7", "skill8",
        "soulHeart1", "soulHeart2", "soulHeart3",
    ];

    internal static readonly PerGame<BattleWarriorManager> Current = new(() => new BattleWarriorManager());

    public static BattleWarriorManager Instance => Current.Value;

    /// <summary>Shared by all soldiers of a model. Do not modify.</summary>
    public Dictionary<int, UnitInfo> WarriorDataDic { get; } = [];

    public UnitInfo? GetWarriorData(int wid) => WarriorDataDic.GetValueOrDefault(wid);

    /// <summary>
    /// Loads the soldier models once per run, after the skills. Returns false if the scripts have none. Invalid
    /// rows are logged and skipped.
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
        using var info = length?.Invoke<LuaTable?>();
        if (info is null || find is null)
            return false;
        var count = Util.GetLuaTableValue<int>(info, "lenght");
        for (var i = 1; i <= count; i++)
            ScriptTableRowIterator.ReadRow(SoldierModule, "id", find.Invoke<int, object?>(i), Add);
        return true;
    }

    private void Add(int model, LuaTable row)
    {
        if (model < 1)
            return;
        var soldier = RecordReader<UnitInfo>.Read(new UnitInfo(), new LuaTableRecordFieldSource(row));
        soldier._skillList = [.. SkillKeys.Select(key => Util.GetLuaTableValue<int>(row, key))];
        SortSkills(soldier);
        if (!WarriorDataDic.TryAdd(model, soldier))
            Log.Warning("---same m_WarriorDataDic id-------------");
    }

    /// <summary>
    /// Sorts the skill ids of a soldier model into its active and its passive skills, by slot. Ids of unknown skills are ignored.
    /// </summary>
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
