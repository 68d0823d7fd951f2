using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Whom he is after, and how he finds them.</summary>
public partial class CUnit
{
    /// <summary>In a melee the next enemy is this near, and the rest of his army need not be looked at.</summary>
    private const float MeleeSearchRadius = 4f;

    /// <summary>To search the cells further off than this costs more than to look at the whole army.</summary>
    private const float GridSearchRadius = 8f * MeleeSearchRadius;

    private UnitRef curTargetObj, charmTargetObj, strikeBackTarget;

    /// <summary>Whom he can strike back.</summary>
    public CUnit? m_strikeBackTarget { get => strikeBackTarget.Unit; set => strikeBackTarget = value; }

    /// <summary>The soldier whose share of HP is kept equal to his.</summary>
    public CUnit? m_sharedUnit;

    /// <summary>Where the chosen skill is aimed.</summary>
    public Vector3 m_curTargetPos;

    public CUnit? CurTargetUnit { get => curTargetObj.Unit; set => curTargetObj = value; }

    /// <summary>Whom he walks to while charmed.</summary>
    public CUnit? CharmTargetUnit { get => charmTargetObj.Unit; set => charmTargetObj = value; }

    /// <summary>What he heads for when a gate is defended.</summary>
    public CBuilding? CurTargetBuilding { get; set; }

    public float SqrAttDistance { get; set; }

    /// <summary>Whether he is the kind of target that a skill of this aim asks for.</summary>
    public bool IsFindDestType(DesType _type) => _type switch
    {
        DesType.Opposite_Troop_Unit_Require_Leader => (MilitaryRank)m_leader
            is MilitaryRank.Platoon or MilitaryRank.CompanyCommander or MilitaryRank.BattalionCommander or MilitaryRank.brigadier,
        DesType.Opposite_Troop_Unit_Require_LittleArmor or DesType.Enemy_LittleArmor_Leader => IsLightlyArmoured,
        DesType.Aromor_Leader_Uuit => IsLightlyArmoured && m_leader > 0,
        _ => true,
    };

    public bool IsSkillFindDestType(int _skillId, DesType _type) =>
        Skill_Unit_List().GetValueOrDefault(_skillId)?._destinationType == (int)_type;

    public bool IsSkillFindTargetDestTypeNormal(int _skillId) => IsSkillFindDestType(_skillId, DesType.Enemy);

    /// <summary>The nearest enemy of the kind that his common attack asks for, or else the nearest at all.</summary>
    public CUnit? FindTargetInAllEnemy()
    {
        var aim = (DesType?)m_InitiativenessManager.GetCommonSkill()?._destinationType ?? DesType.Enemy;
        for (var range = MeleeSearchRadius; range <= GridSearchRadius;)
        {
            var near = new TargetSelector(Position, aim);
            BFLogic.m_battleGridMgr.OfferLiving(ref near, Position.ToGround(), range, CampIds.Other(m_camp));
            if (near.IsTied)
                break; // the earlier in the army wins, and the cells do not know who that is
            if (near.DecisiveRange <= range)
                return near.Best;
            range = MathF.Min(2f * range, near.DecisiveRange);
        }
        var selector = new TargetSelector(Position, aim);
        foreach (var troop in new TroopsOfCamp(BFLogic.TroopObjDic, CampIds.Other(m_camp)))
            foreach (var enemy in troop.UnitsMap.Values)
                if (!enemy.UnitIsDead() && !enemy.Unit_Void())
                    selector.Consider(enemy);
        return selector.Best;
    }

    /// <summary>The best enemy within the radius, if there are at least <paramref name="_desCnt"/>.</summary>
    public CUnit? FindSkillTarget(int _skillId, float _radius, DesType _desType, int campFlag, int _desCnt, bool nPriorityLeader)
    {
        var (position, around) = (Position, BFLogic.GetScratchMap());
        if (!BFLogic.CollectRound(position.X, position.Z, _radius, around, campFlag))
            return null;
        var isForAnyone = IsSkillFindTargetDestTypeNormal(_skillId);
        var leaders = !nPriorityLeader ? LeaderPreference.None : isForAnyone ? LeaderPreference.UnlessNearer : LeaderPreference.Always;
        var selector = new TargetSelector(position, isForAnyone ? DesType.Enemy : _desType, leaders);
        foreach (var other in around.Values)
            if (other.m_camp != m_camp && !other.Unit_Void())
                selector.Consider(other);
        return selector.Count >= _desCnt ? selector.Best : null;
    }

    public bool AddSelfToGridManager()
    {
        BFLogic?.m_battleGridMgr.AddObjToCell(this);
        return true;
    }

    public bool RemoveSelfToGridManager()
    {
        BFLogic?.m_battleGridMgr.RemoveObjFromCell(this);
        return true;
    }

    private bool IsLightlyArmoured => (Army_Type)m_numbering is Army_Type.Army_Shoot or Army_Type.Army_Magic;
}
