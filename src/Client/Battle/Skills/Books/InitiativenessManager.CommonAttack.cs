namespace GameHost;

/// <summary>The common attack, its interval, and the addition skill that it can trigger.</summary>
public sealed partial class InitiativenessManager
{
    /// <summary>
    /// Key of the common attack in the dictionary <c>_skillTreeDic</c> of a soldier's spawn record, which contains the ids of its skills.
    /// </summary>
    private const int CommonAttackSlot = 0;

    /// <summary>
    /// The soldier's common attack. When the soldier is reused, this record is refilled and not replaced: every step reads it, so it must
    /// stay near the soldier in memory.
    /// </summary>
    private readonly BattleSequenceSkillInfo commonSkill = new();

    private BattleSequenceSkillInfo? commonSkillAddition;
    private int commonAtkCD;
    private int basecommonAtkCD;
    private int commonAtkOffset;
    private int commonAtkOffsetExt;
    private float atkCurTime;

    /// <summary>Loads the common attack. Its radius becomes the soldier's attack distance, and its cooldown the attack speed.</summary>
    public void InitCommonSkillTree(UnitInfo nUnitInfo)
    {
        var tree = nUnitInfo._skillTreeDic ?? [];
        commonSkill.ResetExceptLevels();
        commonSkillAddition = null;
        Catalogue.GetSequenceSkillInfo(tree.GetValueOrDefault(CommonAttackSlot), commonSkill);
        (commonAtkOffset, commonAtkOffsetExt) = (commonSkill.CD, 0);
        RefreshCommonAtkCD();
        basecommonAtkCD = commonAtkCD;
        unit.m_attackDistance = commonSkill.GetRadius();
        DetachUnlearnedPassives(commonSkill, onlyFirst: true);
        if (commonSkill._battleSkillInfoExtVec is null)
            return;
        commonSkill._battleSkillInfoExtVec = [.. tree.Values.Where(IsAddition)];
        commonSkillAddition = commonSkill._battleSkillInfoExtVec is [.., var sid]
            ? CopyAdditionSkill(sid, nUnitInfo._skillInfoExtDic?.GetValueOrDefault(sid) ?? 0)
            : new BattleSequenceSkillInfo();
    }

    /// <summary>The soldier's common attack. If the soldier has none, this is a blank skill, not null.</summary>
    public BattleSequenceSkillInfo GetCommonSkill() => commonSkill;

    /// <summary>
    /// The soldier's addition skill, which can replace a common attack. Null if the common attack does not allow one, and a blank skill if
    /// the soldier has none.
    /// </summary>
    public BattleSequenceSkillInfo? GetCommonSkill_Addition() => commonSkillAddition;

    /// <summary>Whether <paramref name="sid"/> is the id of the soldier's addition skill.</summary>
    public bool iCommonSkill_Additioning(int sid) => commonSkillAddition?._sid == sid;

    public void SetCommonAtkValue(int value) => unit.Atk = value;

    /// <summary>Interval between two common attacks, in milliseconds.</summary>
    public int GetCommonAtkCD() => commonAtkCD;

    /// <summary>Interval between two common attacks at the start of the soldier's life, in milliseconds.</summary>
    public int GetBaseCommonAtkCD() => basecommonAtkCD;

    /// <summary>Adds to the attack speed, which takes effect with the next <see cref="RefreshCommonAtkCD"/>.</summary>
    public void UpdateCommonAtkOffset(int offset) => commonAtkOffset += offset;

    /// <summary>Adds to the correction of the attack speed, which takes effect with the next <see cref="RefreshCommonAtkCD"/>.</summary>
    public void UpdateCommonAtkExtOffset(int offset) => commonAtkOffsetExt += offset;

    /// <summary>
    /// Recalculates the interval between two common attacks. Call this after changing the base attack speed or
    /// one of the two speed offsets.
    /// </summary>
    public void RefreshCommonAtkCD()
    {
        var seconds = BattleAlgorithm.GetAttactFrequency(unit.Attributes.GetBaseAtkSpeed(), commonAtkOffset, commonAtkOffsetExt);
        commonAtkCD = (int)(seconds * 1000);
    }

    /// <summary>Seconds since the soldier's last common attack began.</summary>
    public float GetAtkCurTime() => atkCurTime;

    public void SetAtkCurTime(float seconds) => atkCurTime = seconds;

    public void UpdateAtkCurTime(float seconds) => atkCurTime += seconds;

    /// <summary>
    /// Makes a passive affect the common attack; adding it twice has no further effect. Returns false when <paramref name="influenced"/> is
    /// below 1.
    /// </summary>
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

    /// <summary>
    /// Returns the soldier's own copy of its addition skill, which can replace a common attack, with the upgrades in
    /// <paramref name="packedLevels"/> applied. Passives affect the copy only if the soldier has all those that the skill lists.
    /// </summary>
    private BattleSequenceSkillInfo CopyAdditionSkill(int sid, int packedLevels)
    {
        var addition = Catalogue.CopyAtLevel(sid, SkillUpgradeLevels.Unpack(packedLevels)) ?? new BattleSequenceSkillInfo();
        DetachUnlearnedPassives(addition, onlyFirst: true);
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
