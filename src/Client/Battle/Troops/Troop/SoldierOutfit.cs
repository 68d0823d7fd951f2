/*
 * Transfers a UnitInfo record to a unit, mostly through the setters of its AttributeManager.
 * Introduce supplies what the unit's own setup depends on, and Equip completes the unit once that
 * setup is over. Equip works from general to special: strength and chances from the record, then
 * body, health bar and AI, and for enemies finally the chances that the battle's monster group
 * defines. Nothing is remembered between calls, so each soldier needs both calls, in that order.
 */
namespace GameHost;

/// <summary>Writes a soldier's record into him.</summary>
internal static class SoldierOutfit
{
    /// <summary>
    /// Goes to SetSpeed beside the soldier's own speed and is the same for all soldiers.
    /// </summary>
    private const float TopSpeed = 20f;
    private const string NoScript = "0";
    private const string GateDefenceTree = "BehaviorTreeAssets/HeroAITDMode";

    /// <summary>What his kind needs to know before it sets itself up.</summary>
    public static void Introduce(CUnit unit, UnitInfo info, CTroop troop)
    {
        // The attribute manager is used before the unit's setup, so it must already exist at this
        // point.
        var attributes = unit.Attributes;
        attributes.SetLeader(info._leader);
        attributes.SetRace(info._race);
        attributes.SetFetter(info._fetter);
        attributes.SetUType(info._utype);
        // A record without a model name yields an empty text, so the setter does not receive null.
        attributes.SetModeName(info._modeName ?? "");
        attributes.SetTroop(troop);
        attributes.SetBossTroop(info._bossTroop);
        attributes.SetMoveCollision(info._moveCollision);
        attributes.SetStopCollision(info._stopCollision);
        attributes.SetCollisionRadius(info._collisionRadius);
    }

    /// <summary>All the rest, afterwards.</summary>
    public static void Equip(CUnit unit, UnitInfo info, LordStruct lord)
    {
        var attributes = unit.Attributes;
        SetStrength(unit, info, lord);
        SetChances(attributes, info);
        attributes.SetUnitRHAGP(info._radius, info._height, 0f, info._guardDis, info._proportion);
        attributes.SetHpHeight(info._hpHeight);
        attributes.SetLifeTime(info._lifeTime);
        attributes.SetServerSoliderID(info._soldierId);
        unit.SetHpSliderComponnet("HpSlider");
        unit.SetUnitModeScale(info._scale);
        SetMind(unit, info);
        // Relies on a camp assigned earlier, as neither Introduce nor Equip sets it. Placed after
        // SetChances because the later write wins.
        if (unit.m_camp == Camps.Enemy)
            SetChancesOfMonsters(attributes);
    }

    private static void SetStrength(CUnit unit, UnitInfo info, LordStruct lord)
    {
        var attributes = unit.Attributes;
        attributes.SetNumbering(info._numbering);
        attributes.SetStanceMarker(info._stanceMarker);
        attributes.SetSpeed(info._speed, TopSpeed);
        // The record supplies both numbers, so health is not filled up here: _hp 50 with _maxHp
        // 200 gives a soldier with a quarter of his health.
        attributes.SetHp(info._hp, info._maxHp);
        attributes.SetMp(info._mp, info._maxMp);
        attributes.SetAandD(0, info._def, info._mDef);
        // Base values come from their own fields, not from the current ones above, so a record
        // whose _def differs from its _baseDef keeps both numbers.
        attributes.SetBaseInfo(info._baseAtk, info._baseDef, info._baseHp);
        attributes.SetSummon(info._summon);
        // A soldier to be summoned starts inactive: _summon 1 gives false, 0 gives true. CTroop
        // kills inactive units once no active one is left to call them.
        attributes.SetActivate(info._summon == 0);
        unit.m_InitiativenessManager.SetCommonAtkValue(info._atk);
        attributes.SetLordStruct_Info(lord.m_power, lord.m_def, lord.m_Intelligence, lord.m_mdef);
    }

    private static void SetChances(AttributeManager attributes, UnitInfo info)
    {
        // The base value is written beside the current one and keeps the record's number even if a
        // monster group replaces the current chance.
        attributes.SetBaseCritValue(info._crit);
        attributes.SetCritValue(info._crit);
        attributes.SetCritValueMod(info._critRatio);
        attributes.SetAntiriotValue(info._defCrit);
        attributes.SetAntiriotMod(info._defCritRatio);
        attributes.SetHitRate(info._hit);
        attributes.SetBaseHitRate(info._hit);
        attributes.SetHitRateMod(info._hitRatio);
        SetDodge(attributes, info._dodge);
        attributes.SetDodge_With_Long_Distance_Warrion_Mod(info._dodgeRatio);
        attributes.SetDodge_With_Near_Distance_Warrion_Mod(info._dodgeRatio);
        attributes.SetArmorBreakValue(info._pPenetrability);
        attributes.SetTenacity(info._tenacity);
        attributes.SetTenacityBite(info._tenacityBite);
        attributes.SetCritHarm(info._critDamage);
        attributes.SetCritHarmExt(info._critDamageExt);
        attributes.SetCureProCorrect(info._recoveryRate);
        attributes.SetCureValueCorrect(0);
        // The sign is turned because the setter takes a correction, not a reduction: 0.15 less
        // damage is passed as -0.15.
        attributes.SetPhyDamageCorrect(-info._pDamageReduce);
        attributes.SetMagDamageCorrect(-info._sDamageReduce);
        attributes.SetParryStructParryValue(info._blockReduceValue);
        attributes.SetParryStructParryPercent(info._blockReducePercent);
    }

    /// <summary>The battle's first group can give the monsters of all waves other chances than their own.</summary>
    private static void SetChancesOfMonsters(AttributeManager attributes)
    {
        // The lookup uses the battle's group id, not the unit's wave. Without such a group the
        // monsters keep the chances from their records.
        if (InstanceManager.Config.GetCopyNPCGroupInfo(BattleResourcesManager.Instance.MonsterGroupID) is not { } group)
            return;
        // Each chance is tested on its own, so a group can replace some and leave others. If it
        // has crit 0.25 and hit 0, only the critical chance changes.
        if (group.crit > 0)
            attributes.SetCritValue(group.crit);
        if (group.critDefense > 0)
            attributes.SetAntiriotValue(group.critDefense);
        if (group.doge > 0)
            SetDodge(attributes, group.doge);
        if (group.hit > 0)
            attributes.SetHitRate(group.hit);
    }

    /// <summary>
    /// Keeps the long and near distance chances equal, both for the record's value and for a
    /// group's replacement.
    /// </summary>
    private static void SetDodge(AttributeManager attributes, float dodge)
    {
        attributes.SetDodge_With_Long_Distance_Warrion(dodge);
        attributes.SetDodge_With_Near_Distance_Warrion(dodge);
    }

    private static void SetMind(CUnit unit, UnitInfo info)
    {
        // The order of this list is the order in which the trees reach the unit: base first, then
        // extensions.
        ReadOnlySpan<string?> trees =
            [info._baseBehaviorTree1, info._baseBehaviorTree2, info._ExtBehaviorTree1, info._ExtBehaviorTree2, info._ExtBehaviorTree3];
        foreach (var tree in trees)
            if (tree is not null)
                unit.AddBehaviorTreeStrToList(tree);
        // A real script name rules out the gate defence tree. Without one, that tree is added
        // after the record's own, but only in tower defence; in other battles the soldier has just
        // the record's trees.
        if (info._AIScriptName is not (null or NoScript))
            unit.m_AIScriptName = info._AIScriptName;
        else if (BattleResourcesManager.Instance.BattleType == BattleTypes.TowerDefence)
            unit.AddBehaviorTreeStrToList(GateDefenceTree);
    }
}
