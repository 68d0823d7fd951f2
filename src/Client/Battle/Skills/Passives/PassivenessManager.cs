using Engine;

namespace GameHost;

/// <summary>
/// A soldier's book of passive skills, and what their results do to him. When a result is on is decided elsewhere: by the
/// executor, and by his kind.
/// </summary>
public sealed partial class PassivenessManager : Component
{
    private readonly Dictionary<int, BattleSequenceSkillInfo_Pas> passivitySkillTreeDic = [];
    private CUnit unit = null!;
    private BattleSequenceSkillInfo_Pas[]? snapshot;

    /// <summary>The book as it is now. A walk over it is not disturbed by what he learns or forgets meanwhile.</summary>
    internal BattleSequenceSkillInfo_Pas[] Snapshot => snapshot ??= [.. passivitySkillTreeDic.Values];

    /// <summary>Begins a life. The book is filled by his kind.</summary>
    public void Init()
    {
        ClearData();
        strengthened.Clear();
    }

    /// <summary>Forgets which results are on, without undoing them. The book stays.</summary>
    public void ClearData()
    {
        unit.PassivesAreDue = true;
        passivenessFlagDic.Clear();
        passivitySkillCountDownDic.Clear();
        conditionPassivitySkillList.Clear();
        HideAllVisuals();
    }

    /// <summary>For the next wave, in which the passives that wait for his HP can fire again.</summary>
    public void ResetData()
    {
        ClearData();
        foreach (var passive in passivitySkillTreeDic.Values)
            InitConditionPassivitySkill(passive);
    }

    /// <summary>Learns the passives of the spawn record that have a level, and that of his profession.</summary>
    public void InitPassivitySkillTree(UnitInfo nUnitInfo)
    {
        UnInitPassivitySkillTree();
        if (nUnitInfo is { _passivitySkillTreeDic: { } tree, _skillInfoExtDic: { } levels })
            foreach (var psid in tree.Values.Where(levels.ContainsKey))
                AddOnePassivitySkill(psid, levels[psid]);
        if (nUnitInfo._ProfessionalSkill > 0)
            AddOnePassivitySkill(nUnitInfo._ProfessionalSkill, 0);
    }

    public void UnInitPassivitySkillTree()
    {
        passivitySkillTreeDic.Clear();
        OnBookChanged();
        conditionPassivitySkillList.Clear();
    }

    /// <summary>Learns a passive at a packed level; one that he knows stays as it is. False for an id that is no passive skill.</summary>
    public bool AddOnePassivitySkill(int psid, int value)
    {
        if (IsPassivityContainsKey(psid))
            return true;
        var passive = BattleSkillsManager.Instance.CopyPassiveAtLevel(psid, PackedLevel.Unpack(value));
        if (passive is not { _utype: (int)SkillsType.Passive })
            return false;
        passivitySkillTreeDic[psid] = passive;
        OnBookChanged();
        InitConditionPassivitySkill(passive);
        return true;
    }

    /// <summary>What its results have done stays, and they count as on if he learns it again.</summary>
    public void RemoveOnePassivitySkill(int psid)
    {
        OnBookChanged();
        if (passivitySkillTreeDic.Remove(psid))
            conditionPassivitySkillList.RemoveAll(waiting => waiting.Psid == psid);
    }

    public Dictionary<int, BattleSequenceSkillInfo_Pas> GetPassivitySkillTreeDic() => passivitySkillTreeDic;

    public BattleSequenceSkillInfo_Pas? PassivityContainsKey(int psid) => passivitySkillTreeDic.GetValueOrDefault(psid);

    public bool IsPassivityContainsKey(int psid) => passivitySkillTreeDic.ContainsKey(psid);

    public bool IsPassivityExist() => passivitySkillTreeDic.Count > 0;

    protected override void OnCreate() => unit = Owner.Get<CUnit>()!;

    private void OnBookChanged()
    {
        snapshot = null;
        unit.PassivesAreDue = true;
    }
}
