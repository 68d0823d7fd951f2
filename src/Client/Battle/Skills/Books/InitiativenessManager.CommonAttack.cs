namespace GameHost;

/// <summary>The common attack, its pace, and the addition skill that it may set off.</summary>
public sealed partial class InitiativenessManager
{
    /// <summary>The place of the common attack in a spawn record's skill tree.</summary>
    private const int CommonSlot = 0;

    /// <summary>Filled anew for each life. It is asked in every step, and so stays beside the soldier in memory.</summary>
    private readonly BattleSequenceSkillInfo commonSkill = new();

    private BattleSequenceSkillInfo? commonSkillAddition;
    private int commonAtkCD;
    private int basecommonAtkCD;
    private int commonAtkOffset;
    private int commonAtkOffsetExt;
    private float atkCurTime;

    /// <summary>The common attack has no level. Its radius is the soldier's reach, and its cooldown value his attack speed.</summary>
    public void InitCommonSkillTree(UnitInfo nUnitInfo)
    {
        var tree = nUnitInfo._skillTreeDic ?? [];
        commonSkill.ResetExceptLevels();
        commonSkillAddition = null;
        Catalogue.GetSequenceSkillInfo(tree.GetValueOrDefault(CommonSlot), commonSkill);
        (commonAtkOffset, commonAtkOffsetExt) = (commonSkill.CD, 0);
        RefreshCommonAtkCD();
        basecommonAtkCD = commonAtkCD;
        unit.m_attackDistance = commonSkill.GetRadius();
        ForgetUnknownPassives(commonSkill, onlyFirst: true);
        if (commonSkill._battleSkillInfoExtVec is null)
            return;
        commonSkill._battleSkillInfoExtVec = [.. tree.Values.Where(IsAddition)];
        commonSkillAddition = commonSkill._battleSkillInfoExtVec is [.., var sid]
            ? LearnAddition(sid, nUnitInfo._skillInfoExtDic?.GetValueOrDefault(sid) ?? 0)
            : new BattleSequenceSkillInfo();
    }

    /// <summary>A blank skill when he has none.</summary>
    public BattleSequenceSkillInfo GetCommonSkill() => commonSkill;

    /// <summary>Null when his common attack allows no addition; a blank skill when he has learned none.</summary>
    public BattleSequenceSkillInfo? GetCommonSkill_Addition() => commonSkillAddition;

    public bool iCommonSkill_Additioning(int sid) => commonSkillAddition?._sid == sid;

    public void SetCommonAtkValue(int value) => unit.Atk = value;

    /// <summary>Milliseconds from one attack to the next.</summary>
    public int GetCommonAtkCD() => commonAtkCD;

    /// <summary>The interval with which he began.</summary>
    public int GetBaseCommonAtkCD() => basecommonAtkCD;

    public void UpdateCommonAtkOffset(int offset) => commonAtkOffset += offset;

    public void UpdateCommonAtkExtOffset(int offset) => commonAtkOffsetExt += offset;

    /// <summary>Makes the interval follow a change of the two offsets or of his base speed.</summary>
    public void RefreshCommonAtkCD()
    {
        var seconds = BattleAlgorithm.GetAttactFrequency(unit.Attributes.GetBaseAtkSpeed(), commonAtkOffset, commonAtkOffsetExt);
        commonAtkCD = (int)(seconds * 1000);
    }

    /// <summary>Seconds since the last attack began.</summary>
    public float GetAtkCurTime() => atkCurTime;

    public void SetAtkCurTime(float seconds) => atkCurTime = seconds;

    public void UpdateAtkCurTime(float seconds) => atkCurTime += seconds;

    /// <summary>Lets a passive act on the common attack, once however often it is given. False when it is not meant to.</summary>
    public bool AddOnePassivitySkill_To_Common(int psid, int influenced)
    {
        if (influenced < 1)
            return false;
        AddOnce(commonSkill._battlePassivenessVec ??= [], psid);
        foreach (var effect in commonSkill._battleSkillInfoVec.AsSpanOrEmpty())
            AddOnce(effect._passivenessList ??= [], psid);
        return true;
    }

    public void RemoveOnePassivitySkill_To_Common(int psid)
    {
        commonSkill._battlePassivenessVec?.Remove(psid);
        UnbindPassive(commonSkill, psid);
    }

    /// <summary>Passives act on an addition skill only when he knows all that it names.</summary>
    private BattleSequenceSkillInfo LearnAddition(int sid, int level)
    {
        var addition = Catalogue.CopyAtLevel(sid, PackedLevel.Unpack(level)) ?? new BattleSequenceSkillInfo();
        ForgetUnknownPassives(addition, onlyFirst: true);
        if (addition._battlePassivenessVec?.TrueForAll(Passives.IsPassivityContainsKey) == false)
            UnbindPassives(addition);
        return addition;
    }

    private static void AddOnce(List<int> list, int psid)
    {
        if (!list.Contains(psid))
            list.Add(psid);
    }
}
