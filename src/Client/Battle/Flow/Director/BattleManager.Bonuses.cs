using Engine;
using Lua;
using static GameHost.Army_Type;
using static GameHost.BattlePrivilegeBuffType;

namespace GameHost;

/// <summary>What holds for a whole side: the benefits that the scripts grant the player, and what a gap between the armies does.</summary>
public sealed partial class BattleManager
{
    // What the armies are compared by.
    private const int ByLevel = 1;
    private const int ByPower = 2;

    /// <summary>With the sign that each has whatever the scripts say; 0: theirs.</summary>
    private static readonly (BattlePrivilegeBuffType Type, int Sign)[] Privileges =
    [
        (EArtifactHarmAdd, 0), (EArtifactHarmReduce, 0), (EGodSkillHarmAdd, 0), (EHumanCorpsBuff, 0), (EGodCD, 0),
        (EArtifactStartCD, -1), (EHellCorpsBuff, -1), (ESelfMoraleAdd, 1), (EEnemyMoraleReduce, 1), (ESuddenStrikeExt, -1),
    ];

    /// <summary>Who has the better of whom, with the benefit of the one and that of the other.</summary>
    private static readonly (Army_Type Strong, Army_Type Weak, BattlePrivilegeBuffType Over,
        BattlePrivilegeBuffType Under)[] ArmyTypeCounters =
    [
        (Army_Shoot, Army_Aggressivity, EShoot_Restraint_Aggressivity, EAggressivity_BeRestraint_Shoot),
        (Army_Aggressivity, Army_Defensive, EAggressivity_Restraint_Defensive, EDefensive_BeRestraint_Aggressivity),
        (Army_Defensive, Army_Surprise, EDefensive_Restraint_Surprise, ESurprise_BeRestraint_Defensive),
        (Army_Surprise, Army_Shoot, ESurprise_Restraint_Shoot, EShoot_BeRestraint_Surprise),
    ];

    public void UpdateBattlePrivilegeBuff()
    {
        using var benefits = QueryBenefits();
        if (benefits is null)
            return;
        foreach (var (type, sign) in Privileges)
        {
            var value = Benefit(benefits, type);
            BattlePrivilegeBuffManager.Instance.InitData(type, sign == 0 ? value : sign * MathF.Abs(value), Own);
        }
    }

    public void UpdateProfessionalRestraintDic()
    {
        using var benefits = QueryBenefits();
        if (benefits is null)
            return;
        foreach (var (strong, weak, over, under) in ArmyTypeCounters)
        {
            battleLogic.UpdateProfessionalRestraintDic((int)strong, (int)weak, Benefit(benefits, over));
            battleLogic.UpdateProfessionalBeRestraintDic((int)weak, (int)strong, Benefit(benefits, under));
        }
    }

    public void UpdatePowerDespicable(int selfPower, int enemyPower)
    {
        battleLogic.UpdateDespicable(selfPower, enemyPower, ByPower);
        LogGaps(battleLogic.CorpsDespicableData, "军团，阵营", "无军团鄙视增伤减伤");
        LogGaps(battleLogic.WeaponDespicableData, "神器 阵营", "无神器鄙视增伤减伤");
    }

    private static void LogGaps(Dictionary<int, SuppressionBonus> gaps, string title, string none)
    {
        if (gaps.Count == 0)
            Log.Info(none);
        foreach (var (camp, gap) in gaps)
            Log.Info($"{title}{camp},增伤 = {gap.Addition}, 减伤 = {gap.Reduction}");
    }

    private static LuaTable? QueryBenefits() => ScriptTableReader.CallForTable("HandleBattleData", "GetBattleBenefitInfo");

    private static float Benefit(LuaTable benefits, BattlePrivilegeBuffType type) => Util.GetLuaTableValue<float>(benefits, $"{(int)type}");

    private void UpdateBonuses()
    {
        UpdateBattlePrivilegeBuff();
        UpdateProfessionalRestraintDic();
        var (ownLevel, enemyLevel) = (-1, -1);
        input.GetBothLv(ref ownLevel, ref enemyLevel);
        if (ownLevel >= 1 && enemyLevel >= 1)
            battleLogic.UpdateDespicable(ownLevel, enemyLevel, ByLevel);
    }
}
