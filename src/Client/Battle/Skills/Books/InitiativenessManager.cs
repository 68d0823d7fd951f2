using Engine;

namespace GameHost;

/// <summary>A soldier's active skills, including the common attack. Each is the soldier's own copy and may be changed.</summary>
public sealed partial class InitiativenessManager : Component
{
    private readonly Dictionary<int, BattleSequenceSkillInfo> skillsMap = [];
    private CUnit unit = null!;
    private int skillIDCur;

    private static BattleSkillsManager Catalogue => BattleSkillsManager.Instance;

    private PassivenessManager Passives => unit.GetPassivenessManager();

    /// <summary>
    /// Prepares the skill book for a new life of the soldier. The caller then loads the passives, the common attack and the other skills,
    /// in this order.
    /// </summary>
    public void Init(CUnit unit)
    {
        this.unit = unit;
        skillIDCur = 0;
        atkCurTime = 0f;
    }

    /// <summary>Learns the skills of the spawn record that have a level, except the common attack and its addition skill.</summary>
    public void InitSkillTree(UnitInfo nUnitInfo)
    {
        RemoveAllSkill();
        if (nUnitInfo is not { _skillTreeDic: { } tree, _skillInfoExtDic: { } levels })
            return;
        var commonSid = tree.GetValueOrDefault(CommonAttackSlot);
        foreach (var sid in tree.Values)
            if (sid != commonSid && !IsAddition(sid) && levels.TryGetValue(sid, out var level) && AddOneSkill_Unit(sid, level))
                DetachUnlearnedPassives(skillsMap[sid], onlyFirst: false);
    }

    public void InitProfessionalSkill(UnitInfo nUnitInfo)
    {
        if (nUnitInfo._ProfessionalSkill > 0)
            AddOneSkill_Unit(nUnitInfo._ProfessionalSkill, 1);
    }

    public void UnInitSkillTree() => RemoveAllSkill();

    /// <summary>
    /// Teaches the soldier an active skill; <paramref name="value"/> contains its packed upgrade levels. A known skill keeps its levels. In
    /// both cases its full cooldown starts. Returns false for an unknown id and for a passive skill.
    /// </summary>
    public bool AddOneSkill_Unit(int sid, int value)
    {
        if (Catalogue.GetSkillType(sid) == (int)SkillsType.Passive)
            return false;
        if (skillsMap.TryGetValue(sid, out var skill))
            Log.Info("--------------same-id-BattleSkillInfo-------");
        else if ((skill = Catalogue.CopyAtLevel(sid, SkillUpgradeLevels.Unpack(value))) is null)
            return false;
        skillsMap[sid] = skill;
        if (cooldowns.Find(skill) is not null)
            Log.Info("--------------same-id-BattleSkillInfo--CD-----");
        cooldowns.Add(skill);
        Update_Unit_CD_Time(sid, 0f, 0f);
        Update_Unit_CD_Time_Cur(sid, 0f, 0f);
        return true;
    }

    public void RemoveOneSkill_Unit(int sid)
    {
        if (skillsMap.Remove(sid, out var skill))
            cooldowns.Remove(skill, skillsMap);
    }

    public void RemoveAllSkill()
    {
        skillsMap.Clear();
        cooldowns.Clear();
    }

    /// <summary>Prepares the next wave: consumed skills can be cast again, and all cooldowns restart.</summary>
    public void ResetSkillData()
    {
        (skillIDCur, atkCurTime) = (0, 0f);
        foreach (var (sid, skill) in skillsMap)
        {
            skill._enable = true;
            Update_Unit_CD_Time_Cur(sid, 0f, 0f);
        }
    }

    /// <summary>
    /// All active skills of the soldier by id, except the common attack and its addition skill. The same dictionary is used again when the
    /// soldier is reused.
    /// </summary>
    public Dictionary<int, BattleSequenceSkillInfo> GetSkillsMap() => skillsMap;

    public BattleSequenceSkillInfo? GetSkillsMapContainsKey(int sid) => skillsMap.GetValueOrDefault(sid);

    public List<BattleSkillInfo>? GetBattleSkillInfos(int sid) => GetSkillsMapContainsKey(sid)?._battleSkillInfoVec;

    /// <summary>Id of the skill that the soldier is performing. 0 during a common attack.</summary>
    public int GetSkillIDCur() => skillIDCur;

    public void SetSkillIDCur(int sid) => skillIDCur = sid;

    /// <summary>Whether the skill is triggered by the soldier's death. No stun or other hold prevents such a skill.</summary>
    public bool ForceConjure(int sid) => HasCondition(sid, ConditionType.DEATH_TRIGGER);

    public bool iCooperateType(int sid) => HasCondition(sid, ConditionType.Cooperate_Skill);

    public bool iZoariumType(int sid) => HasCondition(sid, ConditionType.Zoarium_Skill);

    /// <summary>Number of timed phases in the animation of a skill, from 0 to 3.</summary>
    public int GetSkillAction(int sid) =>
        GetSkillsMapContainsKey(sid) is { } skill && skill._actionName.IsResourceName()
            ? (skill._actionTime_1 > 0f ? 1 : 0) + (skill._actionTime_2 > 0f ? 1 : 0) + (skill._actionTime_3 > 0f ? 1 : 0)
            : 0;

    private bool HasCondition(int sid, ConditionType type) => GetSkillsMapContainsKey(sid)?._conditionType == (int)type;

    private static bool IsAddition(int sid) => Catalogue.GetSkillType(sid) == (int)SkillsType.Initiative_Addition;

    /// <summary>
    /// Removes the passives that the soldier has not learned from a skill's effect units, which they would affect. Learning one later does
    /// not add it again. With <paramref name="onlyFirst"/>, removes only the first, unless the soldier has no passives at all.
    /// </summary>
    private void DetachUnlearnedPassives(BattleSequenceSkillInfo skill, bool onlyFirst)
    {
        if (!Passives.IsPassivityExist())
        {
            skill._battlePassivenessVec = null;
            UnbindPassives(skill);
            return;
        }
        foreach (var psid in skill._battlePassivenessVec.AsSpanOrEmpty())
        {
            if (Passives.IsPassivityContainsKey(psid))
                continue;
            UnbindPassive(skill, psid);
            if (onlyFirst)
                return;
        }
    }

    private static void UnbindPassive(BattleSequenceSkillInfo skill, int psid)
    {
        foreach (var effect in skill._battleSkillInfoVec.AsSpanOrEmpty())
            effect._passivenessList?.Remove(psid);
    }

    private static void UnbindPassives(BattleSequenceSkillInfo skill)
    {
        foreach (var effect in skill._battleSkillInfoVec.AsSpanOrEmpty())
            effect._passivenessList = null;
    }
}
