/*
 * Exposes the unit's record, mUnit, to scripts through small methods, together with a few that
 * carry out a whole step. Getters and setters pass a value through or convert it on the way: some
 * fields hold hundredths, some whole numbers cut from a float, and others the plain value. Set
 * methods replace and Update methods add, with exceptions such as UpdateSpeed and UpdateFocus,
 * which replace. The control states, UpdateHp and the privilege calculation go further: they act
 * on conditions and then hand over to other methods of this class, such as StopForRoot,
 * FollowSender and the other overload of UpdateHp.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Members that only scripts call. C# code accesses these plain values directly in the unit's record.</summary>
public sealed partial class AttributeManager
{
    // Attack
    public int GetATK() => mUnit.Atk;
    /// <summary>
    /// Writes the working attack only. BaseATK, AtkExt and the troop count bonus are separate
    /// fields with their own methods, and a later SetAandD overwrites this one.
    /// </summary>
    public void SetATK(int value) => mUnit.Atk = value;
    public int GetAttackExt() => mUnit.AtkExt;
    public void UpdateAttackExt(int offset) => mUnit.AtkExt += offset;
    public int GetBaseATK() => mUnit.BaseATK;
    public void UpdateBaseATK(int offset) => mUnit.BaseATK += offset;
    public int GetTroopCountATKExt() => mUnit.m_TroopCountATKExt;
    public void UpdateTroopCountATKExt(int offset) => mUnit.m_TroopCountATKExt += offset;
    public int GetMultipleTargetCount() => mUnit.m_multipleTargetCount;
    public void SetMultipleTargetCount(int value) => mUnit.m_multipleTargetCount = value;
    public int GetProbability_Buff() => mUnit.m_Probability_Buff;
    public void SetProbability_Buff(int value) => mUnit.m_Probability_Buff = value;
    public void UpdateProbability_Buff(int offset) => mUnit.m_Probability_Buff += offset;
    public double GetCritValueMod() => mUnit.m_critValue_Mod;
    public void SetCritValueMod(double value) => mUnit.m_critValue_Mod = value;
    public void UpdateCritValueMod(double offset) => mUnit.m_critValue_Mod += offset;
    public float GetCritHarm() => mUnit.m_critHarm;
    /// <summary>
    /// The offset is a factor, not the ten-thousandths that SetCritHarm takes: adding 0.5 to a
    /// factor of 1.5 gives 2.0.
    /// </summary>
    public void UpdateCritHarm(float offset) => mUnit.m_critHarm += offset;
    public float GetCritHarmExt() => mUnit.m_critHarmExt;
    public void SetCritHarmExt(float value) => mUnit.m_critHarmExt = value;
    public void UpdateCritHarmExt(float offset) => mUnit.m_critHarmExt += offset;
    public bool GetCritStatus() => mUnit.m_critStatus;
    public void UpdateCritStatus(bool value) => mUnit.m_critStatus = value;
    public float GetArmorBreakValueTroopCount() => mUnit.m_ArmorBreakValueTroopCount;
    /// <summary>
    /// Stored unconverted, as is the value of SetArmorBreakValueAddition, whereas
    /// SetArmorBreakValue converts to hundredths. Reading the fields directly gives numbers of
    /// different scale: 0.25 is kept here as 0.25 and there as 25.
    /// </summary>
    public void SetArmorBreakValueTroopCount(float value) => mUnit.m_ArmorBreakValueTroopCount = value;
    public float GetArmorBreakPercentTroopCount() => mUnit.m_ArmorBreakPercentTroopCount;
    public void SetArmorBreakPercentTroopCount(float value) => mUnit.m_ArmorBreakPercentTroopCount = value;
    public int GetPSBPercent() => mUnit.mPhySuckBloodPercent;
    /// <summary>
    /// This general total is separate from the sums by buff type that
    /// UpdatePSBPercentForBufFTypeDic keeps, and unlike them it may stay at zero or below.
    /// </summary>
    public void UpdatePSBPercent(int offset) => mUnit.mPhySuckBloodPercent += offset;
    public int GetPSBValue() => mUnit.mPhySuckBloodValue;
    public void UpdatePSBValue(int offset) => mUnit.mPhySuckBloodValue += offset;
    /// <summary>
    /// Adds to the same field that SetMultipleTargetCount replaces, and returns the new total: with
    /// 2 stored, passing 3 stores and returns 5. Passing −3 takes it back to 2.
    /// </summary>
    public int SetArtifactResistanceMultipleTargetCount(int value) => mUnit.m_multipleTargetCount += value;
    public float GetBaseCritValue(float value = 0f) => FromHundredths(mUnit.BaseCritValue);
    public void UpdateTenacityBite(float offset) => mUnit.TenacityBite += Hundredths(offset);
    /// <summary>
    /// Replaces the sum that UpdateArmorBreakPercent builds up. If an effect added 0.1 before this
    /// call, taking it away afterwards lowers the new value by 0.1.
    /// </summary>
    public void SetArmorBreakPercent(float value) => mUnit.ArmorBreakPercent = Hundredths(value);
    public float GetArmorBreakValueAddition() => mUnit.m_ArmorBreakValueAddition;
    public void SetArmorBreakValueAddition(float value) => mUnit.m_ArmorBreakValueAddition = value;
    public float GetArmorBreakPercentAddition() => mUnit.m_ArmorBreakPercentAddition;
    public void SetArmorBreakPercentAddition(float value) => mUnit.m_ArmorBreakPercentAddition = value;
    public void SetCureToValueCorrect(float value) => mUnit.CureToValueCorrect = Hundredths(value);
    public void UpdateCureToValueCorrect(float offset) => mUnit.CureToValueCorrect += Hundredths(offset);
    public void SetCureToProCorrect(float value) => mUnit.CureToProCorrect = Hundredths(value);
    public void UpdateCureToProCorrect(float offset) => mUnit.CureToProCorrect += Hundredths(offset);
    public LordStruct GetLordStruct_Info() => mUnit.m_LordStruct_Info;

    public void UpdateLordStruct_Info(float power, float def, float intelligence, float mdef)
    {
        var lord = mUnit.m_LordStruct_Info;
        // Goes through the setter with complete sums, because the setter rebuilds the whole record
        // and a field left out would be lost. With m_power at 100, a call with a power of 20 and
        // zeros elsewhere stores 120 and keeps the other three.
        SetLordStruct_Info(lord.m_power + power, lord.m_def + def, lord.m_Intelligence + intelligence, lord.m_mdef + mdef);
    }

    /// <summary>
    /// Adds <paramref name="nValue"/> percent to the chance of one of the unit's skills,
    /// given by its index in the skill list of the unit's model.
    /// </summary>
    public void UpdateOneSkillProbability(int nValue, int nIndex)
    {
        // The cast to uint lets one comparison reject both ends: −1 turns into 4294967295, which
        // is beyond any list. Missing model data, a missing skill list or an index equal to the
        // count also leaves the chances unchanged.
        if (BattleWarriorManager.Instance.GetWarriorData(mUnit.m_modeId)?._skillList is not { } skills || (uint)nIndex >= skills.Count)
            return;
        var book = mUnit.GetInitiativenessManager();
        // The same skill and the same amount go into all three calls, so a script takes a bonus
        // back with one call that passes the negated amount. Leaving out one of the three would
        // let the values drift apart.
        book.UpdateCommonProbability(skills[nIndex], nValue);
        book.UpdateCommonAdditionProbability(skills[nIndex], nValue);
        book.UpdateSkillProbability(skills[nIndex], nValue);
    }

    // Body and movement
    public float GetRadius() => mUnit.m_radius;
    /// <summary>
    /// Changes the radius in the record only. The navigation agent has its own, which
    /// UpdateUnitNavRadius sets, so a unit that changes size needs both calls.
    /// </summary>
    public void SetRadius(float value) => mUnit.m_radius = value;
    public float GetUnitHeight() => mUnit.m_height;
    public void SetUnitHeight(float value) => mUnit.m_height = value;
    public float GetHpHeight() => mUnit.m_hpHeight;
    public void SetHpHeight(float value) => mUnit.m_hpHeight = value;
    public float GetCollisionRadius() => mUnit.m_collisionRadius;
    public void SetCollisionRadius(float value) => mUnit.m_collisionRadius = value;
    public int GetMoveCollision() => mUnit.m_moveCollision;
    public void SetMoveCollision(int value) => mUnit.m_moveCollision = value;
    public int GetStopCollision() => mUnit.m_stopCollision;
    public void SetStopCollision(int value) => mUnit.m_stopCollision = value;
    public float GetAttackDistance() => mUnit.m_attackDistance;
    public void SetAttackDistance(float value) => mUnit.m_attackDistance = value;
    /// <summary>
    /// The speed that SetSpeed stored, without the slows and boosts; those are in m_Speed_Update,
    /// which GetSpeed_Update reads.
    /// </summary>
    public float GetSpeed() => mUnit.m_Speed;
    public uint GetGridIndexX() => mUnit.m_gridIndexX;
    public void SetGridIndexX(uint value) => mUnit.m_gridIndexX = value;
    public uint GetGridIndexY() => mUnit.m_gridIndexY;
    public void SetGridIndexY(uint value) => mUnit.m_gridIndexY = value;
    public Vector3 GetGoalPosition() => mUnit.m_goalPosition;
    public void SetGoalPosition(Vector3 value) => mUnit.m_goalPosition = value;
    public int GetProportion() => mUnit.m_Proportion;
    public void SetProportion(int value) => mUnit.m_Proportion = value;
    public float GetArriveDistance() => mUnit.m_arriveDistance;
    public void SetArriveDistance(float value) => mUnit.m_arriveDistance = value;
    public float GetGuardDistance() => mUnit.m_guardDistance;
    public void SetGuardDistance(float value) => mUnit.m_guardDistance = value;
    public float GetActionSpeed() => mUnit.m_Speed_Action;
    public void SetActionSpeed(float value) => mUnit.m_Speed_Action = value;
    public float GetMaxSpeed() => mUnit.m_maxSpeed;
    /// <summary>
    /// Stores the value as given, without the minimum that SetSpeed applies. A stored 0.4 stays 0.4
    /// in the record, while GetSpeed_Update returns 1 for it.
    /// </summary>
    public void SetSpeed_Update(float value) => mUnit.m_Speed_Update = value;
    /// <summary>
    /// Replaces the current speed just as SetSpeed_Update does; SetLevitate_Speed is the one that
    /// adds an offset.
    /// </summary>
    public void UpdateSpeed(float speed) => mUnit.m_Speed_Update = speed;
    /// <summary>
    /// Adds to the stored speed without clamping it, which lets a change be undone exactly. From 3,
    /// an offset of −5 stores −2 and GetSpeed_Update returns 1; an offset of 5 then brings back 3.
    /// Clamping the stored value to 1 would give 6 instead.
    /// </summary>
    public void SetLevitate_Speed(float offsetSp, float maxSpeed) => mUnit.m_Speed_Update += offsetSp;

    // States
    public bool GetBinding() => mUnit.m_binding;
    /// <summary>
    /// Writes the flag and nothing else. To stop the unit and grant the effect's immunities as
    /// well, call the overload that takes the effect.
    /// </summary>
    public void SetBinding(bool value) => mUnit.m_binding = value;
    public bool GetCharmStatus() => mUnit.m_CharmStatus;
    public void SetCharmStatus(bool value) => mUnit.m_CharmStatus = value;
    public TauntStruct GetTauntInfo() => mUnit.m_TauntInfo;
    public void SetJump(bool value) => mUnit.m_jump = value;
    public void SetAssault(bool value) => mUnit.m_assault = value;
    public void SetSudenStrike(bool value) => mUnit.m_SudenStrike = value;
    public void SetGhost(bool value) => mUnit.m_ghost = value;
    public void SetRaid(bool value) => mUnit.m_raid = value;
    public bool Aerially() => mUnit.Aerially();
    public bool Suppress() => mUnit.Suppress();
    public bool GetDizziness() => mUnit.m_dizziness;
    public void SetDizziness(bool value) => mUnit.m_dizziness = value;
    public bool GetFear() => mUnit.m_fear;
    public void SetFear(bool value) => mUnit.m_fear = value;
    public bool GetForbidden_magic() => mUnit.m_forbidden_magic;
    /// <summary>
    /// Reads the same flag as GetForbidden_magic. Both names, and both setters below, have to stay
    /// on one field so that scripts agree whichever they use.
    /// </summary>
    public bool Forbidden_magic() => mUnit.m_forbidden_magic;
    public void SetForbidden_magic(bool value) => mUnit.m_forbidden_magic = value;
    public void SetForbiddenMagic(bool value) => mUnit.m_forbidden_magic = value;
    public void SetCooperate(bool value) => mUnit.m_Cooperate = value;
    public void SetUnitHide(bool value) => mUnit.m_UnitHide = value;
    public bool Immobilize() => mUnit.m_binding;
    public bool UnAffect() => mUnit.UnAffect();
    public bool UnUseSkill() => mUnit.UnUseSkill();
    public bool Unmovable() => mUnit.Unmovable();

    public void SetBinding(bool iBinding, BattleFightInfo_Attribute? effect)
    {
        // The flag is written first, so whatever runs while the unit is being stopped already sees
        // it as rooted. A null effect still stops the unit, only without immunities. Ending the
        // root clears the flag and does not take back the immunities, which StopForRoot grants for
        // a time of their own.
        mUnit.m_binding = iBinding;
        if (iBinding)
            StopForRoot(effect);
    }

    public void SetFaint(bool iFaint)
    {
        // Only the start of the state stops the action. At its end, clearing the flag is all that
        // happens here, and the interrupted action is not resumed.
        mUnit.m_dizziness = iFaint;
        if (iFaint)
            mUnit.StopAction("SetFaint", false);
    }

    /// <summary>Makes the unit afraid, which stops its current action, or ends its fear.</summary>
    public void SetKongJu(bool status)
    {
        mUnit.m_fear = status;
        if (status)
            mUnit.StopAction("SetFear", false);
    }

    /// <summary>
    /// Starts or ends a charm. At the start FollowSender interrupts the unit, turns it to the
    /// effect's sender and switches the behaviour tree. FollowSender leaves CharmTargetUnit as it
    /// was if the sender is gone, which is why the end of a charm sets it to null: a charmer from
    /// an earlier charm would otherwise still be there.
    /// </summary>
    public void SetCharm(bool iFaint, BattleFightInfo_Attribute? effect)
    {
        mUnit.m_CharmStatus = iFaint;
        if (iFaint)
            FollowSender(effect);
        else
            mUnit.CharmTargetUnit = null;
    }

    // Counters
    public int GetHarm_Phy() => mUnit.m_harm_phy;
    public void SetHarm_Phy(int value) => mUnit.m_harm_phy = value;
    /// <summary>
    /// Counts calls, not damage: three hits of 500 raise the counter by 3.
    /// </summary>
    public void UpdateHarm_Phy(CUnit? victim) => mUnit.m_harm_phy++;
    public int GetHpReduce() => mUnit.m_hp_reduce;
    public void SetHpReduce(int value) => mUnit.m_hp_reduce = value;
    public int GetSkillCount() => mUnit.m_skillCount;
    public void SetSkillCount(int value) => mUnit.m_skillCount = value;
    public int GetAttackCount() => mUnit.m_attackCount;
    public void SetAttackCount(int value) => mUnit.m_attackCount = value;
    public int GetSkillFrequency() => mUnit.m_skillFrequency;
    public void SetSkillFrequency(int value) => mUnit.m_skillFrequency = value;
    public void UpdateSkillFrequency(int offset) => mUnit.m_skillFrequency += offset;
    /// <summary>
    /// Hands out the unit's own dictionary. A script that changes it changes the unit, and
    /// SetHarmValueDic_Clear empties it for every holder of the reference.
    /// </summary>
    public Dictionary<uint, int> GetHarmValueDic() => mUnit.m_harmValueDic;
    public int GetStruckDownCount() => mUnit.m_struckDownCount;
    public Foe_Unit GetFoeUnit() => mUnit.m_Foe_Unit;
    public uint GetFoeUnit_Tid() => mUnit.m_Foe_Unit._tid;
    public int GetFoeUnit_Leader() => mUnit.m_Foe_Unit._leader;
    public int GetHpReduceTotal() => mUnit.mHpReduceTotal;
    public void SetHpReduceTotal(int value) => mUnit.mHpReduceTotal = value;
    public void UpdateHpReduceTotal(int offset) => mUnit.mHpReduceTotal += offset;
    public int GetSkillStruckDownCount(int sid) => mUnit.m_skillStruckDownCount.GetValueOrDefault(sid);
    /// <summary>
    /// Replaces the count of this skill, so a script that counts up reads the old number first and
    /// passes the sum. Unlike SetStruckDownCount, it sends no event from here.
    /// </summary>
    public void SetSkillStruckDownCount(int sid, int killCount) => mUnit.m_skillStruckDownCount[sid] = killCount;
    public void ClearAllSkillStruckDownCount() => mUnit.m_skillStruckDownCount.Clear();
    public Dictionary<int, int> GetUidExtTypeBeforesAttribute() => mUnit.m_UidExtTypeBeforesAttributeDic;
    public Dictionary<int, SkillDamageOffsetStruct> GetSkillDamagetOffsetDic() => mUnit.mSkillDamageOffsetDic;
    /// <summary>
    /// In this dictionary and the next two, a key exists only while its sum is at least 1, as long
    /// as changes go through the Update methods.
    /// </summary>
    public Dictionary<int, int> GetPSBPercentForBufFTypeDic() => mUnit.mPSBPercentForBufFTypeDic;
    public Dictionary<int, int> GetPSBValueForBuffTypeDic() => mUnit.mPSBValueForBuffTypeDic;
    public Dictionary<int, int> GetBlindnessForBuffTypeDic() => mUnit.mBlindnessForBuffTypeDic;

    public void UpdateDicValue(Dictionary<uint, int>? dic, int value, uint key)
    {
        // A null dictionary is ignored. Otherwise the amount is added under the key, starting from
        // 0: with 30 under key 7, passing 20 and 7 stores 50. The amount comes before the key in
        // the parameters, and sums of zero stay in the dictionary.
        if (dic is not null)
            AddTo(dic, key, value);
    }

    // Log
    public void Init(bool nLog) => log = nLog;
    public void SetLog(bool nLog) => log = nLog;

    public void Debug_Info(string info)
    {
        // While logging is off the message is dropped, but the caller has already built the
        // string, so costly text in a frequent call is paid for either way.
        if (log)
            Log.Info(info);
    }

    // Defence
    public int GetDef() => mUnit.Def;
    public int GetDef_Update() => mUnit.DefUpdate;
    /// <summary>
    /// Overwrites the offsets added so far. An effect that later subtracts its share then lowers
    /// the new value, so UpdateDef_Update suits temporary changes better.
    /// </summary>
    public void SetDef_Update(int value) => mUnit.DefUpdate = value;
    public void UpdateDef_Update(int offset) => mUnit.DefUpdate += offset;
    public int GetMDef() => mUnit.MDef;
    public int GetBaseDEF() => mUnit.BaseDEF;
    public void UpdateBaseDEF(int offset) => mUnit.BaseDEF += offset;
    public int GetBaseHP() => mUnit.BaseHP;
    public void UpdateBaseHP(int offset) => mUnit.BaseHP += offset;
    public int GetTroopCountUpdateDef() => mUnit.m_TroopCountUpdateDef;
    public void UpdateTroopCountUpdateDef(int offset) => mUnit.m_TroopCountUpdateDef += offset;
    public int GetDef_Update_Near_Ext() => mUnit.DefUpdateNearExt;
    public void SetDef_Update_Near_Ext(int value) => mUnit.DefUpdateNearExt = value;
    public int GetDef_Update_Long_Ext() => mUnit.DefUpdateLongExt;
    public void SetDef_Update_Long_Ext(int value) => mUnit.DefUpdateLongExt = value;
    public float GetDodge_With_Long_Distance_Warrion() => mUnit.m_dodge_With_Long_Distance_Warrion;
    /// <summary>
    /// The dodge values are plain floats with no conversion to hundredths, so the number a script
    /// stores is the number the record holds.
    /// </summary>
    public void SetDodge_With_Long_Distance_Warrion(float value) => mUnit.m_dodge_With_Long_Distance_Warrion = value;
    public void UpdateDodge_With_Long_Distance_Warrion(float offset) => mUnit.m_dodge_With_Long_Distance_Warrion += offset;
    public float GetDodge_With_Long_Distance_Warrion_Mod() => mUnit.m_dodge_With_Long_Distance_Warrion_Mod;
    public void SetDodge_With_Long_Distance_Warrion_Mod(float value) => mUnit.m_dodge_With_Long_Distance_Warrion_Mod = value;
    public void UpdateDodge_With_Long_Distance_Warrion_Mod(float offset) => mUnit.m_dodge_With_Long_Distance_Warrion_Mod += offset;
    public float GetDodge_With_Near_Distance_Warrion() => mUnit.m_dodge_With_Near_Distance_Warrion;
    public void SetDodge_With_Near_Distance_Warrion(float value) => mUnit.m_dodge_With_Near_Distance_Warrion = value;
    public void UpdateDodge_With_Near_Distance_Warrion(float offset) => mUnit.m_dodge_With_Near_Distance_Warrion += offset;
    public float GetDodge_With_Near_Distance_Warrion_Mod() => mUnit.m_dodge_With_Near_Distance_Warrion_Mod;
    public void SetDodge_With_Near_Distance_Warrion_Mod(float value) => mUnit.m_dodge_With_Near_Distance_Warrion_Mod = value;
    public void UpdateDodge_With_Near_Distance_Warrion_Mod(float offset) => mUnit.m_dodge_With_Near_Distance_Warrion_Mod += offset;
    public int GetDiscountHarmAggressivity() => mUnit.DiscountHarmAggressivity;
    public void SetDiscountHarmAggressivity(int value) => mUnit.DiscountHarmAggressivity = value;
    public void UpdateDiscountHarmAggressivity(int offset) => mUnit.DiscountHarmAggressivity += offset;
    public int GetDiscountHarmDefensive() => mUnit.DiscountHarmDefensive;
    public void SetDiscountHarmDefensive(int value) => mUnit.DiscountHarmDefensive = value;
    public void UpdateDiscountHarmDefensive(int offset) => mUnit.DiscountHarmDefensive += offset;
    public int GetDiscountHarmSurprise() => mUnit.DiscountHarmSurprise;
    public void SetDiscountHarmSurprise(int value) => mUnit.DiscountHarmSurprise = value;
    public void UpdateDiscountHarmSurprise(int offset) => mUnit.DiscountHarmSurprise += offset;
    public int GetDiscountHarmShoot() => mUnit.DiscountHarmShoot;
    public void SetDiscountHarmShoot(int value) => mUnit.DiscountHarmShoot = value;
    public void UpdateDiscountHarmShoot(int offset) => mUnit.DiscountHarmShoot += offset;
    public float GetDiscountHarmMagic() => mUnit.DiscountHarmMagic;
    public void SetDiscountHarmMagic(int value) => mUnit.DiscountHarmMagic = value;
    public void UpdateDiscountHarmMagic(int offset) => mUnit.DiscountHarmMagic += offset;
    public int GetMDef_Update() => mUnit.MDefUpdate;
    public void UpdateTenacity(float offset) => mUnit.Tenacity += Hundredths(offset);
    public void UpdateAntiriotValue(float offset) => mUnit.AntiriotValue += Hundredths(offset);
    public void UpdateAntiriotMod(float offset) => mUnit.AntiriotMod += Hundredths(offset);
    public float GetMagicDamageReductionPercent() => FromHundredths(mUnit.MagicPercentDR);
    /// <summary>
    /// Takes hundredths, and the cast cuts off fractions: −20 is stored as −20 and read as −0.2,
    /// while 0.2 is stored as 0. It replaces the value whatever it is, without the check in
    /// UpdateArtifactResistanceHarmPercent.
    /// </summary>
    public void SetArtifactResistanceHarmPercent(float value) => mUnit.ArtifactResistanceHarmPercent = (int)value;
    public void SetArtifactResistanceHarmValue(float value) => mUnit.ArtifactResistanceHarmValue = (int)value;
    public void SetArtifactResistanceCurePercent(float value) => mUnit.ArtifactResistanceCurePercent = (int)value;
    public void SetArtifactResistanceCureValue(float value) => mUnit.ArtifactResistanceCureValue = (int)value;

    /// <summary>
    /// Adds to the change of the damage by weapon skills, in hundredths. Only one such change applies at a time: another is ignored until
    /// the first has been removed by its negative value.
    /// </summary>
    public void UpdateArtifactResistanceHarmPercent(float value)
    {
        // From 0, a call with −20 stores −20. A second call with −30 finds −20, which is neither 0
        // nor 30, and changes nothing. The later removal of that second change, with 30, does not
        // match either and is ignored too, while a call with 20 matches and returns the value to
        // 0.
        if (mUnit.ArtifactResistanceHarmPercent == 0 || mUnit.ArtifactResistanceHarmPercent == -(int)value)
            mUnit.ArtifactResistanceHarmPercent += (int)value;
    }

    // Guards
    public void SetParryStructParryPercent(int value) => mUnit.m_Parry_Info.m_parry = value;
    public void SetDeadlyStruct_Value(int value) => mUnit.m_deadly_Info.m_deadly_Value = value;
    public void SetDeadlyStruct_Deadly(int value) => mUnit.m_deadly_Info.m_deadly = value;
    public ParryStruct GetParryStruct() => mUnit.m_Parry_Info;
    public DeadlyStruct GetDeadlyStruct() => mUnit.m_deadly_Info;
    public Discount_harm_Struct GetDiscount_harm_StructStruct() => mUnit.m_Discount_harm_Struct_Info;
    /// <summary>
    /// The number at the end separates fixed from relative: _0 stores the flat physical amount, and
    /// _1 the percentage.
    /// </summary>
    public void SetDiscount_harm_StructStruct_Harm_0(int value) => mUnit.m_Discount_harm_Struct_Info.m_physicalHarmValue = value;
    public void SetDiscount_harm_StructStruct_Harm_1(float value) => mUnit.m_Discount_harm_Struct_Info.m_PhysicalHarmPercent = value;
    public void SetDiscount_magicHarmValue(int value) => mUnit.m_Discount_harm_Struct_Info.m_magicHarmValue = value;
    public void SetDiscount_magicHarmPercent(float value) => mUnit.m_Discount_harm_Struct_Info.m_magicHarmPercent = value;
    public void SetDiscount_frontHarmValue(int value) => mUnit.m_Discount_harm_Struct_Info.m_frontHarmValue = value;
    public void SetDiscount_frontHarmPercent(float value) => mUnit.m_Discount_harm_Struct_Info.m_frontHarmPercent = value;
    /// <summary>
    /// Hands out the unit's own collection, not a copy. It has a defined order, with added keys
    /// going to the end, so code that walks it meets the shields in that order.
    /// </summary>
    public OrderedDictionary<StatusEffectKey, Shield_Struct> GetShieldRealDic() => mUnit.mShieldDataDic;

    // Identity
    public uint GetUID() => mUnit.uID;
    public void SetUID(uint value) => mUnit.uID = value;
    public uint GetTID() => mUnit.tID;
    public void SetTID(uint value) => mUnit.tID = value;
    public int GetServerSoliderID() => mUnit.m_serverSoliderID;
    public void SetServerSoliderID(int value) => mUnit.m_serverSoliderID = value;
    public string GetScript() => mUnit.m_script;
    public void SetScript(string value) => mUnit.m_script = value;
    public int GetModeId() => mUnit.m_modeId;
    public void SetModeId(int value) => mUnit.m_modeId = value;
    public string GetModeName() => mUnit.m_modeName;
    public void SetModeName(string value) => mUnit.m_modeName = value;
    public CTroop? GetTroop() => mUnit.m_Troop;
    /// <summary>
    /// Changes the unit's reference and does not add the unit to the troop or remove it from one.
    /// </summary>
    public void SetTroop(CTroop? value) => mUnit.m_Troop = value;
    public int GetCamp() => mUnit.m_camp;
    public void SetCamp(int value) => mUnit.m_camp = value;
    public int GetLeader() => mUnit.m_leader;
    public void SetLeader(int value) => mUnit.m_leader = value;
    public int GetUType() => mUnit.m_uType;
    public void SetUType(int value) => mUnit.m_uType = value;
    public int GetRace() => mUnit.m_Race;
    public void SetRace(int value) => mUnit.m_Race = value;
    public int GetNumbering() => mUnit.m_numbering;
    public void SetNumbering(int value) => mUnit.m_numbering = value;
    public int GetPlaceID() => mUnit.m_placeID;
    public void SetPlaceID(int value) => mUnit.m_placeID = value;
    public int GetStanceMarker() => mUnit.m_stanceMarker;
    public void SetStanceMarker(int value) => mUnit.m_stanceMarker = value;
    public int GetFetter() => mUnit.m_fetter;
    public void SetFetter(int value) => mUnit.m_fetter = value;
    public bool GetSupportUnit() => mUnit.m_SupportUnit;
    public void SetSupportUnit(bool value) => mUnit.m_SupportUnit = value;
    public int GetSummon() => mUnit.m_summon;
    public void SetSummon(int value) => mUnit.m_summon = value;
    public bool GetSkip() => mUnit.m_skipStatus;
    public void SetSkip(bool value) => mUnit.m_skipStatus = value;
    public bool GetActivate() => mUnit.m_activate;
    public void SetActivate(bool value) => mUnit.m_activate = value;
    public bool GetSacrifice() => mUnit.m_Sacrifice;
    public void SetSacrifice(bool value) => mUnit.m_Sacrifice = value;
    public bool GetInvincible() => mUnit.m_Invincible;
    public bool Invincible() => mUnit.m_Invincible;
    public void SetInvincible(bool value) => mUnit.m_Invincible = value;
    public void SetBossTroop(bool value) => mUnit.m_BossTroop = value;
    public string GetAIScript() => mUnit.m_AIScriptName;
    public void SetAIScript(string value) => mUnit.m_AIScriptName = value;
    public string GetNameUnit() => mUnit.m_NameUnit;
    public bool GetPause() => mUnit.m_Pause;
    public void SetPause(bool value) => mUnit.m_Pause = value;
    public bool GetCooperate() => mUnit.m_Cooperate;
    public bool GetUnitHide() => mUnit.m_UnitHide;

    // Forced motions
    public bool GetAttract() => mUnit.m_attract;
    public void SetAttract(bool value) => mUnit.m_attract = value;
    public bool GetImpact() => mUnit.m_impact;
    public void SetImpact(bool value) => mUnit.m_impact = value;
    public float GetAcceleratedTimeDelay() => mUnit.m_acceleratedTimeDelay;
    public void SetAcceleratedTimeDelay(float value) => mUnit.m_acceleratedTimeDelay = value;
    public float GetAcceleratedSpeed() => mUnit.m_acceleratedSpeed;
    public void SetAcceleratedSpeed(float value) => mUnit.m_acceleratedSpeed = value;
    public float GetAcceleratedSpeedMax() => mUnit.m_acceleratedSpeedMax;
    public void SetAcceleratedSpeedMax(float value) => mUnit.m_acceleratedSpeedMax = value;
    public Vector3 GetAcceleratedDir() => mUnit.m_acceleratedDir;
    public void SetAcceleratedDir(Vector3 value) => mUnit.m_acceleratedDir = value;
    public Vector3 GetAcceleratedCenter() => mUnit.m_accelerateCenter;
    public void SetAcceleratedCenter(Vector3 value) => mUnit.m_accelerateCenter = value;
    public StrikeToFlyStruct GetStrikeToFly() => mUnit.m_strikeTofly_Info;
    public bool GetStrikeToFly_state() => mUnit.m_strikeTofly_Info.m_strikeTofly;
    public void SetStrikeToFly_state(bool value) => mUnit.m_strikeTofly_Info.m_strikeTofly = value;
    public bool GetStrikeToFly_isUp() => mUnit.m_strikeTofly_Info.m_strikeTofly_isUp;
    public void SetStrikeToFly_isUp(bool value) => mUnit.m_strikeTofly_Info.m_strikeTofly_isUp = value;
    public float GetStrikeToFly_move_height() => mUnit.m_strikeTofly_Info.m_move_height_strikeTofly;
    public void SetStrikeToFly_move_height(float value) => mUnit.m_strikeTofly_Info.m_move_height_strikeTofly = value;
    public LevitateStruct GetLevitate() => mUnit.m_levitateStruct_Info;
    public bool GetLevitate_status() => mUnit.m_levitateStruct_Info.m_levitate_status;
    /// <summary>
    /// Turns the state on or off without resetting the speed, harm, height or effect fields beside
    /// it, so values from an earlier use remain.
    /// </summary>
    public void SetLevitate_status(bool value) => mUnit.m_levitateStruct_Info.m_levitate_status = value;
    public int GetLevitate_move_speed_levitate() => mUnit.m_levitateStruct_Info.m_move_speed_levitate;
    public void SetLevitate_move_speed_levitate(int value) => mUnit.m_levitateStruct_Info.m_move_speed_levitate = value;
    public int GetLevitate_levitate() => mUnit.m_levitateStruct_Info.m_levitate;
    public void SetLevitate_levitate(int value) => mUnit.m_levitateStruct_Info.m_levitate = value;
    public int GetLevitate_move_harm_levitate() => mUnit.m_levitateStruct_Info.m_move_harm_levitate;
    public void SetLevitate_move_harm_levitate(int value) => mUnit.m_levitateStruct_Info.m_move_harm_levitate = value;
    public float GetLevitate_move_height_levitate() => mUnit.m_levitateStruct_Info.m_move_height_levitate;
    public void SetLevitate_move_height_levitate(float value) => mUnit.m_levitateStruct_Info.m_move_height_levitate = value;
    public string? GetLevitate_effectMode_Opp() => mUnit.m_levitateStruct_Info.m_effectMode_Opp;
    public void SetLevitate_effectMode_Opp(string? value) => mUnit.m_levitateStruct_Info.m_effectMode_Opp = value;

    /// <summary>Does nothing: the navigation agent needs no help. Kept because scripts call it.</summary>
    public void SetCommonNav(float speed, bool enbled, bool stop, float radius, int nForceMovePriority) { }

    // Stacks
    public StatusEffectKey GetAtk_Speed_Ext_Key() => mUnit.m_atk_speed_ext.m_key;
    public void SetAtk_Speed_Ext_Key(StatusEffectKey value) => mUnit.m_atk_speed_ext.m_key = value;
    /// <summary>
    /// A key cannot be added to, so this replaces it, unlike the updates of the counts below.
    /// </summary>
    public void UpdateAtk_Speed_Ext_Key(StatusEffectKey value) => SetAtk_Speed_Ext_Key(value);
    public int GetAtk_Speed_Ext_Count() => mUnit.m_atk_speed_ext.m_count;
    public void SetAtk_Speed_Ext_Count(int value) => mUnit.m_atk_speed_ext.m_count = value;
    /// <summary>
    /// Adds without comparing the result with m_MaxCount; a caller that needs the limit reads
    /// GetAtk_Speed_Ext_MaxCount first.
    /// </summary>
    public void UpdateAtk_Speed_Ext_Count(int offset) => mUnit.m_atk_speed_ext.m_count += offset;
    public int GetAtk_Speed_Ext_MaxCount() => mUnit.m_atk_speed_ext.m_MaxCount;
    public void SetAtk_Speed_Ext_MaxCount(int value) => mUnit.m_atk_speed_ext.m_MaxCount = value;
    public void UpdateAtk_Speed_Ext_MaxCount(int offset) => mUnit.m_atk_speed_ext.m_MaxCount += offset;
    public int GetTipsyLayer() => mUnit.m_TipsyBuff.m_bufflayers;
    public int GetFeedLayers() => mUnit.m_Feed_Info.m_buffLayers;
    public bool GetCrit_Common_Satisfy() => mUnit.m_Crit_Common_Satisfy.m_Crit_Common_Satisfy;
    /// <summary>
    /// The flag is replaced but the count grows: with a count of 2, passing 3 hands 5 to
    /// SetCrit_Common_Satisfy. To set an exact count, call that method directly.
    /// </summary>
    public void UpdateCrit_Common_Satisfy(bool value, int nCount) => SetCrit_Common_Satisfy(value, GetCrit_Common_Satisfy_Count() + nCount);
    public float GetMedusaAdditionATK() => mUnit.m_medusaAdditionATK;
    public void SetMedusaAdditionATK(float value) => mUnit.m_medusaAdditionATK = value;
    public float GetMedusaAdditionHitRate() => mUnit.m_medusaAdditionHitRate;
    public void SetMedusaAdditionHitRate(float value) => mUnit.m_medusaAdditionHitRate = value;
    public float GetMedusaAdditionHitRateAmend() => mUnit.m_medusaAdditionHitRateAmend;
    public void SetMedusaAdditionHitRateAmend(float value) => mUnit.m_medusaAdditionHitRateAmend = value;
    public int GetSoulJudge() => mUnit.SoulJudge;
    public int GetBurnLayer() => mUnit.m_Burn_Info.m_Layer;
    public void SetBurnLayer(int value) => mUnit.m_Burn_Info.m_Layer = value;
    public void UpdateBurnLayer(int offset) => mUnit.m_Burn_Info.m_Layer += offset;
    public int GetBurnMaxLayer() => mUnit.m_Burn_Info.m_MaxLayer;
    public void SetBurnMaxLayer(int value) => mUnit.m_Burn_Info.m_MaxLayer = value;
    public void UpdateBurnMaxLayer(int offset) => mUnit.m_Burn_Info.m_MaxLayer += offset;
    public float GetBurnMultiple() => mUnit.m_Burn_Info.m_Multiple;
    public void SetBurnMultiple(float value) => mUnit.m_Burn_Info.m_Multiple = value;
    public void UpdateBurnMultiple(float offset) => mUnit.m_Burn_Info.m_Multiple += offset;
    public bool GetStrengthen_Flame_Status() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Status;
    public void SetStrengthen_Flame_Status(bool value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Status = value;
    public int GetStrengthen_Flame_BattleUid() => mUnit.m_Strengthen_Flame.m_BattleUid;
    public void SetStrengthen_Flame_BattleUid(int value) => mUnit.m_Strengthen_Flame.m_BattleUid = value;
    public int GetStrengthen_Flame_Multiple_Long() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Long;
    public void SetStrengthen_Flame_Multiple_Long(int value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Long = value;
    public int GetStrengthen_Flame_Multiple_Near() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Near;
    public void SetStrengthen_Flame_Multiple_Near(int value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Near = value;
    public int GetTipsyMaxLayer() => mUnit.m_TipsyBuff.m_buffMaxLayers;
    public bool GetTipsyStatus() => mUnit.m_TipsyBuff.m_tipsyStatus;
    public FeedStruct GetFeedInfo() => mUnit.m_Feed_Info;
    public int GetCrit_Common_Satisfy_Count() => mUnit.m_Crit_Common_Satisfy.m_Crit_Common_Satisfy_Count;
    public float GetSoulCount() => mUnit.SoulCount;
    public void SetSoulCount(float value) => mUnit.SoulCount = (int)value;
    /// <summary>
    /// The offset is cut to a whole number before it is added, not the sum: two calls with 0.5 add
    /// nothing, and −1.9 takes away 1.
    /// </summary>
    public void UpdateSoulCount(float value) => mUnit.SoulCount += (int)value;
    public float GetSoulAdditionATK() => mUnit.SoulAdditionATK;
    public void SetSoulAdditionATK(float value) => mUnit.SoulAdditionATK = (int)value;
    public void UpdateSoulAdditionATK(float value) => mUnit.SoulAdditionATK += (int)value;
    /// <summary>
    /// Adds up the three slots that UpdateFocus fills; after a call with 1, 2 and 3 it returns 6.
    /// </summary>
    public int GetFocusValue() => Focus(1) + Focus(2) + Focus(3);
    public void UpdateFocus(int value1, int value2, int value3)
    {
        // Focus returns a reference, so assigning to the call writes the slot itself. Each slot is
        // replaced, and a script that wants to keep one has to pass its present value.
        Focus(1) = value1;
        Focus(2) = value2;
        Focus(3) = value3;
    }

    // Life
    public bool UnitIsDead() => mUnit.CurHp < 1;
    public int GetMaxHp() => mUnit.MaxHp;
    public void SetMaxHp(int value) => mUnit.MaxHp = value;
    public int GetCurHp() => mUnit.CurHp;
    public int GetMaxMp() => mUnit.MaxMp;
    public float GetLifeTime() => mUnit.m_lifeTime;
    public void SetLifeTime(float value) => mUnit.m_lifeTime = value;
    public void UpdateLifeTime(float offset) => mUnit.m_lifeTime += offset;
    public int GetMorale() => mUnit.m_Morale;
    public void SetMorale(int value) => mUnit.m_Morale = value;
    public void UpdateMorale(int offset) => mUnit.m_Morale += offset;
    public int GetCurMp() => mUnit.CurMp;

    /// <summary>Sets the unit's maximum health, and applies a hit or heal to it. Does nothing for a dead unit or after the fight.</summary>
    /// <param name="hpOffset">The requested change of health, negative for damage. On return, the applied change.</param>
    public void UpdateHp(
        float nArmorBreakValue, float _additionalDamagePercent_Mag, float additionalDamagePercent_Phy, ref int hpOffset, int maxHp,
        Harm_Type type, CUnit? sender, CHero? hero, CAmbush? nAmbush, int sid, int nTypeS, SBuffType nDamageBuffType,
        float nArmorBreakPercent, bool isSoulHeart)
    {
        // Checked before anything is written, so a unit whose health is final keeps its maximum
        // too. hpOffset then keeps the requested value.
        if (IsHealthFinal)
            return;
        // The maximum is stored before the other overload runs, so that whatever it reads from the
        // record is the new one.
        mUnit.MaxHp = maxHp;
        // The other overload does the work and receives hpOffset by reference, so its result
        // reaches the caller. The source is packed by name because the parameters come in a
        // different order, with the magic bonus ahead of the physical one. Without a trap,
        // TrapCamp becomes CampIds.Both.
        UpdateHp(ref hpOffset, type, new HitSource
        {
            Sender = sender,
            Hero = hero,
            TrapCamp = nAmbush?.ACamp ?? CampIds.Both,
            Sid = sid,
            SenderType = nTypeS,
            TickType = nDamageBuffType,
            ArmorBreakValue = nArmorBreakValue,
            ArmorBreakPercent = nArmorBreakPercent,
            PhysicalBonus = additionalDamagePercent_Phy,
            MagicBonus = _additionalDamagePercent_Mag,
        });
    }

    /// <summary>
    /// Applies account privileges to magic damage. Only for scripts: hits already include them in <see cref="MagicEquation"/>.
    /// </summary>
    public void UpdatePrivilegeBuffMagicHarm(int sid, ref int offset, CHero? sender, Harm_Type type)
    {
        // Only magic damage from a hero on a battlefield is changed. Damage is negative, so an
        // offset of 0 or more is a heal or nothing, and stays as it is.
        if (offset >= 0 || type != Harm_Type.Magic || sender is null || Battlefield is null)
            return;
        var (harmAdd, harmReduce) = (0f, 0f);
        GetPrivilegeBuffMagicHarmCoefficient(sid, sender, ref harmAdd, ref harmReduce);
        // Both shares act on the original damage instead of one after the other. For −1000 with
        // 0.5 added and 0.25 taken off, the factor is 1.25 and the result −1250. The cast rounds
        // toward zero.
        offset = (int)(offset * (1.0 + harmAdd - harmReduce));
        // A strong reduction can truncate to 0: −1 times 0.5 gives −0.5 and then 0. For artifact
        // skills the minimum with −1 brings back one point of damage; other sources keep the 0.
        if (SkillSourceKindLookup.Of(sid) == SkillSourceKind.Artifact)
            offset = Math.Min(offset, -1);
    }
}
