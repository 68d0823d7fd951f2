using Engine;

namespace GameHost;

/// <summary>
/// A soldier's passive skills, and the effects of their results. The skill executor and the soldier's unit type
/// decide when a result is active.
/// </summary>
public sealed partial class PassivenessManager : Component
{
    private readonly Dictionary<int, BattleSequenceSkillInfo_Pas> passives = [];
    private CUnit unit = null!;
    private BattleSequenceSkillInfo_Pas[]? snapshot;

    /// <summary>
    /// The soldier's passive skills as an array that stays the same while skills are added or removed. Use it to iterate.
    /// </summary>
    internal BattleSequenceSkillInfo_Pas[] Snapshot => snapshot ??= [.. passives.Values];

    /// <summary>Prepares for a new life of the soldier. The unit type then loads the passive skills.</summary>
    public void Init()
    {
        ClearData();
        appliedStrengthenings.Clear();
    }

    /// <summary>Forgets which passive results are active, without reverting them. The soldier keeps its passive skills.</summary>
    public void ClearData()
    {
        unit.PassivesAreDue = true;
        activeResults.Clear();
        timedResults.Clear();
        waitingResults.Clear();
        HideAllVisuals();
    }

    /// <summary>Prepares the next wave, in which the results that wait for a change of HP can be triggered again.</summary>
    public void ResetData()
    {
        ClearData();
        foreach (var passive in passives.Values)
            InitConditionPassivitySkill(passive);
    }

    /// <summary>Learns the passives of the spawn record that have a level, and the passive of the soldier's profession.</summary>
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
        passives.Clear();
        OnBookChanged();
        waitingResults.Clear();
    }

    /// <summary>
    /// Teaches the soldier a passive skill; <paramref name="value"/> contains its packed upgrade levels. A known skill keeps its levels.
    /// Returns false if the id does not belong to a passive skill.
    /// </summary>
    public bool AddOnePassivitySkill(int psid, int value)
    {
        if (IsPassivityContainsKey(psid))
            return true;
        var passive = BattleSkillsManager.Instance.CopyPassiveAtLevel(psid, SkillUpgradeLevels.Unpack(value));
        if (passive is not { _utype: (int)SkillsType.Passive })
            return false;
        passives[psid] = passive;
        OnBookChanged();
        InitConditionPassivitySkill(passive);
        return true;
    }

    /// <summary>
    /// Removes a passive skill of the soldier. Its active results are not reverted, and still count as active if
    /// the skill is learned again.
    /// </summary>
    public void RemoveOnePassivitySkill(int psid)
    {
        OnBookChanged();
        if (passives.Remove(psid))
            waitingResults.RemoveAll(waiting => waiting.Psid == psid);
    }

    public Dictionary<int, BattleSequenceSkillInfo_Pas> GetPassivitySkillTreeDic() => passives;

    public BattleSequenceSkillInfo_Pas? PassivityContainsKey(int psid) => passives.GetValueOrDefault(psid);

    public bool IsPassivityContainsKey(int psid) => passives.ContainsKey(psid);

    public bool IsPassivityExist() => passives.Count > 0;

    protected override void OnCreate() => unit = Owner.Get<CUnit>()!;

    private void OnBookChanged()
    {
        snapshot = null;
        unit.PassivesAreDue = true;
    }
}
