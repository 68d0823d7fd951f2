namespace GameHost;

/// <summary>The common attack, its pace, and the addition skill that it may set off.</summary>
public sealed partial class InitiativenessManager
{
    /// <summary>The place of the common attack in a spawn record's skill tree.</summary>
    private const int CommonSlot = 0;

    /// <summary>Filled anew for each life. It is asked in every step, and so stays beside the soldier in memory.</summary>
    private readonly BattleSequenceSkillInfo m_commonSkill = new();

    private BattleSequenceSkillInfo? m_commonSkill_addition;
    private int _commonAtkCD;
    private int _basecommonAtkCD;
    private int _commonAtkOffset;
    private int _commonAtkOffsetExt;
    private float m_atkCurTime;

    /// <summary>The common attack has no level. Its radius is the soldier's reach, and its cooldown value his attack speed.</summary>
    public void InitCommonSkillTree(UnitInfo nUnitInfo)
    {
        var tree = nUnitInfo._skillTreeDic ?? [];
        m_commonSkill.MakeBlank();
        m_commonSkill_addition = null;
        Catalogue.GetSequenceSkillInfo(tree.GetValueOrDefault(CommonSlot), m_commonSkill);
        (_commonAtkOffset, _commonAtkOffsetExt) = (m_commonSkill.CD, 0);
        RefreshCommonAtkCD();
        _basecommonAtkCD = _commonAtkCD;
        Attributes.SetAttackDistance(m_commonSkill.GetRadius());
        ForgetUnknownPassives(m_commonSkill, onlyFirst: true);
        if (m_commonSkill._battleSkillInfoExtVec is null)
            return;
        m_commonSkill._battleSkillInfoExtVec = [.. tree.Values.Where(IsAddition)];
        m_commonSkill_addition = m_commonSkill._battleSkillInfoExtVec is [.., var sid]
            ? LearnAddition(sid, nUnitInfo._skillInfoExtDic?.GetValueOrDefault(sid) ?? 0)
            : new BattleSequenceSkillInfo();
    }

    /// <summary>A blank skill when he has none.</summary>
    public BattleSequenceSkillInfo GetCommonSkill() => m_commonSkill;

    /// <summary>Null when his common attack allows no addition; a blank skill when he has learned none.</summary>
    public BattleSequenceSkillInfo? GetCommonSkill_Addition() => m_commonSkill_addition;

    public bool IsInitiativenessExist() => m_commonSkill._battleSkillInfoVec is { Count: > 0 };

    public bool iCommonSkill_Additioning(int sid) => m_commonSkill_addition?._sid == sid;

    public void SetCommonAtkValue(int value) => Attributes.SetATK(value);

    /// <summary>Milliseconds from one attack to the next.</summary>
    public int GetCommonAtkCD() => _commonAtkCD;

    public void SetCommonAtkCD(int milliseconds) => _commonAtkCD = milliseconds;

    /// <summary>The interval with which he began.</summary>
    public int GetBaseCommonAtkCD() => _basecommonAtkCD;

    public int GetCommonAtkOffset() => _commonAtkOffset;

    public void UpdateCommonAtkOffset(int offset) => _commonAtkOffset += offset;

    public int GetCommonAtkExtOffset() => _commonAtkOffsetExt;

    public void UpdateCommonAtkExtOffset(int offset) => _commonAtkOffsetExt += offset;

    /// <summary>Makes the interval follow a change of the two offsets or of his base speed.</summary>
    public void RefreshCommonAtkCD()
    {
        var seconds = BattleAlgorithm.GetAttactFrequency(Attributes.GetBaseAtkSpeed(), _commonAtkOffset, _commonAtkOffsetExt);
        _commonAtkCD = (int)(seconds * 1000);
    }

    /// <summary>Seconds since the last attack began.</summary>
    public float GetAtkCurTime() => m_atkCurTime;

    public void SetAtkCurTime(float seconds) => m_atkCurTime = seconds;

    public void UpdateAtkCurTime(float seconds) => m_atkCurTime += seconds;

    /// <summary>Lets a passive act on the common attack, once however often it is given. False when it is not meant to.</summary>
    public bool AddOnePassivitySkill_To_Common(int psid, int influenced)
    {
        if (influenced < 1)
            return false;
        AddOnce(m_commonSkill._battlePassivenessVec ??= [], psid);
        foreach (var effect in m_commonSkill._battleSkillInfoVec.OrNone())
            AddOnce(effect._passivenessList ??= [], psid);
        return true;
    }

    public void RemoveOnePassivitySkill_To_Common(int psid)
    {
        m_commonSkill._battlePassivenessVec?.Remove(psid);
        UnbindPassive(m_commonSkill, psid);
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
