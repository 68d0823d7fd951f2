using Engine;
using Lua;
using static GameHost.Army_Type;
using static GameHost.BattlePrivilegeBuffType;

namespace GameHost;

/// <summary>
/// Modifiers for a whole side: the player's benefits from scripts, and the effect of a gap in level or power between the armies.
/// </summary>
public sealed partial class BattleManager
{
    // Modes of <see cref="BattlefieldLogic.UpdateDespicable"/>, which gives the stronger side a damage bonus: ByLevel compares the levels
    // of the two players, ByPower the power of their armies.
    private const int ByLevel = 1;
    private const int ByPower = 2;

    /// <summary>
    /// Benefits of the player's account that change the battle. Scripts provide their values. A sign of 1 or -1 replaces that of the value;
    /// 0 keeps it.
    /// </summary>
    private static readonly (BattlePrivilegeBuffType Type, int Sign)[] Privileges =
    [
        (EArtifactHarmAdd, 0), (EArtifactHarmReduce, 0), (EGodSkillHarmAdd, 0), (EHumanCorpsBuff, 0), (EGodCD, 0),
        (EArtifactStartCD, -1), (EHellCorpsBuff, -1), (ESelfMoraleAdd, 1), (EEnemyMoraleReduce, 1), (ESuddenStrikeExt, -1),
    ];

    /// <summary>
    /// Each army type with the type that it counters, and the account benefits that set the effect: extra damage of the strong type
    /// (Bonus), and damage that the weak type loses (Penalty).
    /// </summary>
    private static readonly (Army_Type Strong, Army_Type Weak, BattlePrivilegeBuffType Bonus, BattlePrivilegeBuffType Penalty)[] Counters =
    [
        (Army_Shoot, Army_Aggressivity, EShoot_Restraint_Aggressivity, EAggressivity_BeRestraint_Shoot),
        (Army_Aggressivity, Army_Defensive, EAggressivity_Restraint_Defensive, EDefensive_BeRestraint_Aggressivity),
        (Army_Defensive, Army_Surprise, EDefensive_Restraint_Surprise, ESurprise_BeRestraint_Defensive),
        (Army_Surprise, Army_Shoot, ESurprise_Restraint_Shoot, EShoot_BeRestraint_Surprise),
    ];

    /// <summary>Reads the player's benefits from scripts and applies them.</summary>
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

    /// <summary>Reads from scripts how strongly the army types counter each other.</summary>
    public void UpdateProfessionalRestraintDic()
    {
        using var benefits = QueryBenefits();
        if (benefits is null)
            return;
        foreach (var (strong, weak, bonus, penalty) in Counters)
        {
            battleLogic.UpdateProfessionalRestraintDic((int)strong, (int)weak, Benefit(benefits, bonus));
            battleLogic.UpdateProfessionalBeRestraintDic((int)weak, (int)strong, Benefit(benefits, penalty));
        }
    }

    /// <summary>Sets the modifiers for a gap in power between the armies, in addition to those for a gap in level.</summary>
    public void UpdatePowerDespicable(int selfPower, int enemyPower)
    {
        battleLogic.UpdateDespicable(selfPower, enemyPower, ByPower);
        LogDamageModifiers(battleLogic.CorpsDespicableData, "军团，阵营", "无军团鄙视增伤减伤");
        LogDamageModifiers(battleLogic.WeaponDespicableData, "神器 阵营", "无神器鄙视增伤减伤");
    }

    private static void LogDamageModifiers(Dictionary<int, CampDamageModifiers> modifiersByCamp, string title, string none)
    {
        if (modifiersByCamp.Count == 0)
            Log.Info(none);
        foreach (var (camp, modifiers) in modifiersByCamp)
            Log.Info($"{title}{camp},增伤 = {modifiers.Addition}, 减伤 = {modifiers.Reduction}");
    }

    private static LuaTable? QueryBenefits() => ScriptTableHelper.CallForTable("HandleBattleData", "GetBattleBenefitInfo");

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
