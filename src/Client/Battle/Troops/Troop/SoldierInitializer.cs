/*
 * Fills a unit from its UnitInfo record in two passes, one on each side of CUnit.init. The first
 * hands over identity, troop and collision values; the second adds strength, chances, size, health
 * bar and AI. Within the second pass the record's own chances go in first, so that the battle's
 * monster group can then replace some of them for enemies. The class keeps no state: all results
 * land in the unit, its Attributes and its managers.
 */
namespace GameHost;

/// <summary>Copies a soldier's data to its unit.</summary>
internal static class SoldierInitializer
{
    private const float MaxSpeed = 20f;
    /// <summary>
    /// A record can name no script either with this text or with null; SetAi treats both alike.
    /// </summary>
    private const string NoScript = "0";
    private const string GateDefenceTree = "BehaviorTreeAssets/HeroAITDMode";

    /// <summary>
    /// Copies the data that a unit type needs during its own setup to a new soldier. Call it before <see cref="CUnit.init"/>.
    /// </summary>
    public static void InitializeBeforeSetup(CUnit unit, UnitInfo info, CTroop troop)
    {
        unit.m_leader = info._leader;
        unit.m_Race = info._race;
        unit.m_fetter = info._fetter;
        unit.m_uType = info._utype;
        // CTroop hands a dismissed unit back to its pool under this name, so it has to stay the
        // name of the pool that the unit belongs to.
        unit.m_modeName = info._modeName ?? "";
        unit.m_Troop = troop;
        unit.m_BossTroop = info._bossTroop;
        unit.m_moveCollision = info._moveCollision;
        unit.m_stopCollision = info._stopCollision;
        unit.m_collisionRadius = info._collisionRadius;
    }

    /// <summary>
    /// Copies all other data to a new soldier. Call it after <see cref="CUnit.init"/>, which would reset some of the values.
    /// </summary>
    public static void InitializeAfterSetup(CUnit unit, UnitInfo info, LordStruct lord)
    {
        SetStrength(unit, info, lord);
        SetChances(unit, info);
        unit.Attributes.SetUnitRHAGP(info._radius, info._height, 0f, info._guardDis, info._proportion);
        unit.m_hpHeight = info._hpHeight;
        unit.m_lifeTime = info._lifeTime;
        unit.m_serverSoliderID = info._soldierId;
        unit.SetHpSliderComponnet("HpSlider");
        unit.SetUnitModeScale(info._scale);
        SetAi(unit, info);
        // The camp is only read here, so it must be set before this pass. The call has to follow
        // SetChances, which would otherwise overwrite the group's values with the record's.
        if (unit.m_camp == CampIds.Enemy)
            SetChancesOfMonsters(unit);
    }

    private static void SetStrength(CUnit unit, UnitInfo info, LordStruct lord)
    {
        var attributes = unit.Attributes;
        unit.m_numbering = info._numbering;
        unit.m_stanceMarker = info._stanceMarker;
        attributes.SetSpeed(info._speed, MaxSpeed);
        // Current and maximum health are separate, so a soldier can enter wounded: _hp 300 with
        // _maxHp 1000 starts at 300 of 1000.
        attributes.SetHp(info._hp, info._maxHp);
        attributes.SetMp(info._mp, info._maxMp);
        // The first value is a fixed 0; the record's _atk goes to the common attack further down
        // instead.
        attributes.SetAandD(0, info._def, info._mDef);
        attributes.SetBaseInfo(info._baseAtk, info._baseDef, info._baseHp);
        unit.m_summon = info._summon;
        // Derived from _summon alone: 0 gives an active unit, 1 an inactive one that waits for its
        // corps to call it. The record's _activate is not read.
        unit.m_activate = info._summon == 0;
        unit.m_InitiativenessManager.SetCommonAtkValue(info._atk);
        attributes.SetLordStruct_Info(lord.m_power, lord.m_def, lord.m_Intelligence, lord.m_mdef);
    }

    private static void SetChances(CUnit unit, UnitInfo info)
    {
        var attributes = unit.Attributes;
        // Critical and hit chance are each stored twice, as base and as current value. Both start
        // equal; a monster group later changes only the current one.
        attributes.SetBaseCritValue(info._crit);
        attributes.SetCritValue(info._crit);
        unit.m_critValue_Mod = info._critRatio;
        attributes.SetAntiriotValue(info._defCrit);
        attributes.SetAntiriotMod(info._defCritRatio);
        attributes.SetHitRate(info._hit);
        attributes.SetBaseHitRate(info._hit);
        attributes.SetHitRateMod(info._hitRatio);
        SetDodge(unit, info._dodge);
        unit.m_dodge_With_Long_Distance_Warrion_Mod = info._dodgeRatio;
        unit.m_dodge_With_Near_Distance_Warrion_Mod = info._dodgeRatio;
        attributes.SetArmorBreakValue(info._pPenetrability);
        attributes.SetTenacity(info._tenacity);
        attributes.SetTenacityBite(info._tenacityBite);
        attributes.SetCritHarm(info._critDamage);
        unit.m_critHarmExt = info._critDamageExt;
        attributes.SetCureProCorrect(info._recoveryRate);
        attributes.SetCureValueCorrect(0);
        // Reductions are stored as negative corrections: a reduction of 0.2 becomes -0.2.
        attributes.SetPhyDamageCorrect(-info._pDamageReduce);
        attributes.SetMagDamageCorrect(-info._sDamageReduce);
        attributes.SetParryStructParryValue(info._blockReduceValue);
        unit.m_Parry_Info.m_parry = info._blockReducePercent;
    }

    /// <summary>
    /// Sets a monster's chances to hit, to dodge, to strike critically and to resist critical hits to
    /// those of the battle's first monster group, where the group defines them. They apply in all waves.
    /// </summary>
    private static void SetChancesOfMonsters(CUnit unit)
    {
        if (InstanceManager.Config.GetCopyNPCGroupInfo(BattleResourcesManager.Instance.MonsterGroupID) is not { } group)
            return;
        // Zero or less means that the group leaves this chance alone, so a group cannot lower a
        // chance to 0. With a record value of 0.1, a group value of 0 keeps 0.1, while 0.3
        // replaces it.
        if (group.crit > 0)
            unit.Attributes.SetCritValue(group.crit);
        if (group.critDefense > 0)
            unit.Attributes.SetAntiriotValue(group.critDefense);
        if (group.doge > 0)
            SetDodge(unit, group.doge);
        if (group.hit > 0)
            unit.Attributes.SetHitRate(group.hit);
    }

    /// <summary>
    /// One number serves attacks from afar and from nearby. The two dodge ratios are set apart from
    /// it and survive a group's override.
    /// </summary>
    private static void SetDodge(CUnit unit, float dodge)
    {
        unit.m_dodge_With_Long_Distance_Warrion = dodge;
        unit.m_dodge_With_Near_Distance_Warrion = dodge;
    }

    private static void SetAi(CUnit unit, UnitInfo info)
    {
        ReadOnlySpan<string?> trees =
            [info._baseBehaviorTree1, info._baseBehaviorTree2, info._ExtBehaviorTree1, info._ExtBehaviorTree2, info._ExtBehaviorTree3];
        // Base trees are added before extension trees, and null entries are skipped.
        foreach (var tree in trees)
            if (tree is not null)
                unit.AddBehaviorTreeStrToList(tree);
        // The gate defence tree is only a fallback: a soldier with his own script does not get it,
        // even in tower defence. The record's trees are added in either case.
        if (info._AIScriptName is not (null or NoScript))
            unit.m_AIScriptName = info._AIScriptName;
        else if (BattleResourcesManager.Instance.BattleType == BattleTypeIds.TowerDefence)
            unit.AddBehaviorTreeStrToList(GateDefenceTree);
    }
}
