using Engine;

namespace GameHost;

/// <summary>A soldier's book of the skills that he casts, and his common attack. Every skill in it is his own copy.</summary>
public sealed partial class InitiativenessManager : Component
{
    private readonly Dictionary<int, BattleSequenceSkillInfo> skillsMap = [];
    private CUnit unit = null!;
    private int skillIDCur;

    private static BattleSkillsManager Catalogue => BattleSkillsManager.Instance;

    private PassivenessManager Passives => unit.GetPassivenessManager();

    /// <summary>Begins a life. The passives are learned first, then the common attack, then the book.</summary>
    public void Init(CUnit unit) => (this.unit, skillIDCur, atkCurTime) = (unit, 0, 0f);

    /// <summary>Learns the skills of the spawn record that have a level, but for the common attack and its addition.</summary>
    public void InitSkillTree(UnitInfo nUnitInfo)
    {
        RemoveAllSkill();
        if (nUnitInfo is not { _skillTreeDic: { } tree, _skillInfoExtDic: { } levels })
            return;
        var commonSid = tree.GetValueOrDefault(CommonSlot);
        foreach (var sid in tree.Values)
            if (sid != commonSid && !IsAddition(sid) && levels.TryGetValue(sid, out var level) && AddOneSkill_Unit(sid, level))
                ForgetUnknownPassives(skillsMap[sid], onlyFirst: false);
    }

    public void InitProfessionalSkill(UnitInfo nUnitInfo)
    {
        if (nUnitInfo._ProfessionalSkill > 0)
            AddOneSkill_Unit(nUnitInfo._ProfessionalSkill, 1);
    }

    public void UnInitSkillTree() => RemoveAllSkill();

    /// <summary>
    /// Learns a skill at a packed level; one that he knows stays as it is. Either way its full cooldown begins to run. False for
    /// an id that is no skill to cast.
    /// </summary>
    public bool AddOneSkill_Unit(int sid, int value)
    {
        if (Catalogue.GetSkillType(sid) == (int)SkillsType.Passive)
            return false;
        if (skillsMap.TryGetValue(sid, out var skill))
            Log.Info("--------------same-id-BattleSkillInfo-------");
        else if ((skill = Catalogue.CopyAtLevel(sid, PackedLevel.Unpack(value))) is null)
            return false;
        skillsMap[sid] = skill;
        if (cooldowns.Of(skill) is not null)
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

    /// <summary>For the next wave: what was used up can be cast again, after a full cooldown.</summary>
    public void ResetSkillData()
    {
        (skillIDCur, atkCurTime) = (0, 0f);
        foreach (var (sid, skill) in skillsMap)
        {
            skill._enable = true;
            Update_Unit_CD_Time_Cur(sid, 0f, 0f);
        }
    }

    /// <summary>The same map in all of the soldier's lives. The common attack and its addition are not in it.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> GetSkillsMap() => skillsMap;

    public BattleSequenceSkillInfo? GetSkillsMapContainsKey(int sid) => skillsMap.GetValueOrDefault(sid);

    public List<BattleSkillInfo>? GetBattleSkillInfos(int sid) => GetSkillsMapContainsKey(sid)?._battleSkillInfoVec;

    /// <summary>The skill that he performs; 0 during a common attack.</summary>
    public int GetSkillIDCur() => skillIDCur;

    public void SetSkillIDCur(int sid) => skillIDCur = sid;

    /// <summary>A skill that his death sets off is cast whatever holds him.</summary>
    public bool ForceConjure(int sid) => HasCondition(sid, ConditionType.DEATH_TRIGGER);

    public bool iCooperateType(int sid) => HasCondition(sid, ConditionType.Cooperate_Skill);

    public bool iZoariumType(int sid) => HasCondition(sid, ConditionType.Zoarium_Skill);

    /// <summary>Of how many timed parts the skill's clip consists.</summary>
    public int GetSkillAction(int sid) =>
        GetSkillsMapContainsKey(sid) is { } skill && skill._actionName.IsResourceName()
            ? (skill._actionTime_1 > 0f ? 1 : 0) + (skill._actionTime_2 > 0f ? 1 : 0) + (skill._actionTime_3 > 0f ? 1 : 0)
            : 0;

    private bool HasCondition(int sid, ConditionType type) => GetSkillsMapContainsKey(sid)?._conditionType == (int)type;

    private static bool IsAddition(int sid) => Catalogue.GetSkillType(sid) == (int)SkillsType.Initiative_Addition;

    /// <summary>Passives that he does not know now will not act on the skill, even if he learns them later.</summary>
    private void ForgetUnknownPassives(BattleSequenceSkillInfo skill, bool onlyFirst)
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
