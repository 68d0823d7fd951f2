using Engine;

namespace GameHost;

/// <summary>The soldier's entry in the battle's list of soldiers, and the behaviour trees that control it.</summary>
public partial class CUnit
{
    private const int TreeSlots = 11;

    /// <summary>Despite its name, true means that the AI is paused.</summary>
    public bool m_BehaviorTreeReady = true;

    /// <summary>The behaviour tree of a moving skill that the soldier requests to switch to.</summary>
    public SkillTreeChangeType m_skillTreeChangeType;

    public SkillTreeChangeType UnitSkillTreeChangeType { get => m_skillTreeChangeType; set => m_skillTreeChangeType = value; }

    public HeroAI? AI { get; set; }

    /// <summary>Indexed by <see cref="BehaviorTreeType"/>.</summary>
    public BehaviourTree?[] ArrayBehaviorTree { get; } = new BehaviourTree?[TreeSlots];

    /// <summary>The paths of the behaviour trees that the soldier will get.</summary>
    public List<string> BehaviorTreeStrList { get; } = [];

    public void AddBehaviorTreeStrToList(string? nBehaviorTreeStr)
    {
        if (nBehaviorTreeStr is not (null or "null") && !BehaviorTreeStrList.Contains(nBehaviorTreeStr))
            BehaviorTreeStrList.Add(nBehaviorTreeStr);
    }

    /// <summary>Adds the soldier to the fight. <paramref name="nParent"/> is the soldier that summoned it, if any.</summary>
    public bool AddLogicAI(CUnit? nParent)
    {
        if (BFLogic.GetBattleUnitMap().TryAdd(uID, this) && m_SupportUnit)
        {
            BFLogic.SupportDic[m_modeId] = BFLogic.SupportDic.GetValueOrDefault(m_modeId) + 1;
            nParent?.AddChildSummon(this);
        }
        ResetTree();
        return true;
    }

    /// <summary>Restarts the soldier's AI: adds its behaviour trees and starts the default one.</summary>
    internal void ResetTree()
    {
        BFLogic.HeroBehaviorMgr.AddBehaviorTree(this);
        if (m_AIScriptName == AIScriptsName.SimpleAI_Name)
            Owner.GetOrAdd<SimpleAI>().init();
        var isGateDefence = BattleResourcesManager.Instance.BattleType == BattleTypeIds.TowerDefence;
        StartDefaultBehaviorTree(isGateDefence ? BehaviorTreeType.TDMode : BehaviorTreeType.Attack);
    }

    public bool RemoveLogicAI()
    {
        var supports = BFLogic.SupportDic;
        if (BFLogic.GetBattleUnitMap().Remove(uID) && m_SupportUnit && supports.TryGetValue(m_modeId, out var alive))
        {
            if (alive < 1)
                supports.Remove(m_modeId);
            else
                supports[m_modeId] = alive - 1;
        }
        Game.Current.Objects.Destroy(Owner.Get<SimpleAI>());
        BFLogic.HeroBehaviorMgr.RemoveBehaviorTree(this);
        return true;
    }

    public void StartDefaultBehaviorTree(BehaviorTreeType _type)
    {
        if ((uint)_type < TreeSlots)
            ArrayBehaviorTree[(int)_type]?.IsOn = true;
    }

    /// <summary>Switches to a behaviour tree. If the soldier lacks it, none runs afterwards.</summary>
    public void ChangeBehaviorTree(BehaviorTreeType _type)
    {
        if ((uint)_type >= TreeSlots)
            return;
        for (var slot = 0; slot < TreeSlots; slot++)
            ArrayBehaviorTree[slot]?.IsOn = slot == (int)_type;
    }
}
