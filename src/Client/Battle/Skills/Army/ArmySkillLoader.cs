using System.Globalization;
using Engine;
using Lua;

namespace GameHost;

/// <summary>Loads the skills of both armies from the scripts and the battle's input. Invalid entries are logged and skipped.</summary>
internal static class ArmySkillLoader
{
    private static BattleSkillsManager Catalogue => BattleSkillsManager.Instance;

    /// <summary>Adds the passive skills that the tower's current floor gives to the soldiers of either army.</summary>
    public static void InitMagicBattleMobilizationSkill(CampArmySkills own, CampArmySkills other)
    {
        using var floor = CallScript("MagicTowerDataMgr", "GetMagicBattleInfo");
        if (floor is null || Util.GetLuaTableValue<string>(floor, "skillId") is not { Length: > 0 } skills)
            return;
        var (ids, targets) = (skills.Split('#'), (Util.GetLuaTableValue<string>(floor, "skillTarget") ?? "").Split('#'));
        if (ids.Length != targets.Length)
        {
            Log.Error("BaseCampaignNode.lua Config Error!!!");
            return;
        }
        foreach (var (id, target) in ids.Zip(targets))
            if (ParseNumber(target) is { } camp)
                AddPassive(id, camp == CampIds.Self ? own : other);
    }

    /// <summary>
    /// Adds passive skills to those that the enemy army grants to soldiers. <paramref name="initialSkills"/>, from the battle's input,
    /// holds their ids, separated by "|".
    /// </summary>
    public static void BossAdditionSkill(string? initialSkills, CampArmySkills other)
    {
        foreach (var id in initialSkills?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [])
            AddPassive(id, other);
    }

    /// <summary>
    /// Adds the skills that the scripts list for each army: those that it grants to soldiers, and those that the camp itself casts.
    /// </summary>
    public static void OnMobilizationData(CampArmySkills own, CampArmySkills other)
    {
        using var data = CallScript("GlobalFunc", "GetMobilizationData");
        if (data is null)
        {
            Log.Info("find not GetMobilizationData data ");
            return;
        }
        foreach (var (key, army) in new[] { ("MyMobilization", own), ("OtherMobilization", other) })
            foreach (var row in ScriptTableHelper.Rows(data, key))
                using (row)
                    OnUpdateMobilizationData(row, army);
    }

    private static void OnUpdateMobilizationData(LuaTable row, CampArmySkills army)
    {
        int Field(string key) => ParseNumber(Util.GetLuaTableValue<string>(row, key) ?? "0") ?? 0;
        var sid = Field("sid");
        if (CreateGrant(sid, Field("ntype"), Field("lev"), Field("intensifyLev")) is not { } entry)
            Log.Error($"An army has skill {sid}, which does not exist.");
        else if (entry._useTimes < 1)
            army.Grants.Add(entry);
        else if (Catalogue.CopyAtLevel(sid, new SkillUpgradeLevels(entry._lev, entry._intensifyLev, 0)) is { } skill)
        {
            Log.Info("有使用次数的另外容器赋加----------------------------");
            army.CampSkills.Add(skill);
        }
    }

    private static MobilizationData? CreateGrant(int sid, int type, int level, int breaks)
    {
        if (type == (int)SkillsType.Passive)
            return Catalogue.GetSequencePassiveSkillInfo(sid) is { } p
                ? new(sid, type, level, breaks, p._skills_auto_location, p._useTimes, p._assignmented_by_fighting, p._influenced)
                : null;
        return Catalogue.GetSequenceSkillInfo(sid) is { } s
            ? new(sid, type, level, breaks, s._skills_auto_location, s._useTimes, s._assignmented_by_fighting, _influenced: 0)
            : null;
    }

    /// <summary>
    /// Adds a passive skill at level 1 to those that an army grants to soldiers. Troops that join during the fight do not receive it. The
    /// passive also affects common attacks.
    /// </summary>
    private static void AddPassive(string skillId, CampArmySkills army)
    {
        if (ParseNumber(skillId) is { } psid && CreateGrant(psid, (int)SkillsType.Passive, level: 1, breaks: 0) is { } entry)
            army.Grants.Add(entry with { _assignmented_by_fighting = 0, _influenced = 1 });
    }

    private static int? ParseNumber(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var number))
            return number;
        Log.Warning($"The skills of an army contain \"{text}\" instead of a number.");
        return null;
    }

    private static LuaTable? CallScript(string module, string function)
    {
        try
        {
            return ScriptTableHelper.CallForTable(module, function);
        }
        catch (ScriptException exception)
        {
            Log.Failure($"{module}.{function}", exception);
            return null;
        }
    }
}
