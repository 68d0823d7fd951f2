using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The soldier's targets, and the search for them.</summary>
public partial class CUnit
{
    /// <summary>
    /// Radius of the first search for a target. In a melee it finds the next enemy, so the rest of the army need not be examined.
    /// </summary>
    private const float MeleeSearchRadius = 4f;

    /// <summary>
    /// Largest radius for which targets are searched in the grid. Beyond it, this costs more than examining the whole army.
    /// </summary>
    private const float GridSearchRadius = 8f * MeleeSearchRadius;

    private UnitRef curTargetObj, charmTargetObj, strikeBackTarget;

    /// <summary>The soldier that can be struck back at.</summary>
    public CUnit? m_strikeBackTarget { get => strikeBackTarget.Unit; set => strikeBackTarget = value; }

    /// <summary>The soldier whose fraction of HP is kept equal to that of this soldier.</summary>
    public CUnit? m_sharedUnit;

    /// <summary>The point that the selected skill is aimed at.</summary>
    public Vector3 m_curTargetPos;

    public CUnit? CurTargetUnit { get => curTargetObj.Unit; set => curTargetObj = value; }

    /// <summary>The soldier to walk to while charmed.</summary>
    public CUnit? CharmTargetUnit { get => charmTargetObj.Unit; set => charmTargetObj = value; }

    /// <summary>The building that the soldier heads for when a gate is defended.</summary>
    public CBuilding? CurTargetBuilding { get; set; }

    public float SqrAttDistance { get; set; }

    /// <summary>Tests whether this soldier is a target for skills of the given target type.</summary>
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

    /// <summary>Finds the nearest enemy of the type that the common attack prefers, or else the nearest of any type.</summary>
    public CUnit? FindTargetInAllEnemy()
    {
        var aim = (DesType?)m_InitiativenessManager.GetCommonSkill()?._destinationType ?? DesType.Enemy;
        for (var range = MeleeSearchRadius; range <= GridSearchRadius;)
        {
            var near = new NearestTargetSelector(Position, aim);
            BFLogic.m_battleGridMgr.OfferLivingUnits(ref near, Position.ToGround(), range, CampIds.Other(m_camp));
            if (near.IsTied)
                break; // the first in the army wins, and the grid does not know their order
            if (near.DecisiveRange <= range)
                return near.Best;
            range = MathF.Min(2f * range, near.DecisiveRange);
        }
        var selector = new NearestTargetSelector(Position, aim);
        foreach (var troop in new CampTroopEnumerator(BFLogic.TroopObjDic, CampIds.Other(m_camp)))
            foreach (var enemy in troop.UnitsMap.Values)
                if (!enemy.UnitIsDead() && !enemy.Unit_Void())
                    selector.Consider(enemy);
        return selector.Best;
    }

    /// <summary>Finds the best enemy within the radius. Returns null if there are fewer than <paramref name="_desCnt"/>.</summary>
    public CUnit? FindSkillTarget(int _skillId, float _radius, DesType _desType, int campFlag, int _desCnt, bool nPriorityLeader)
    {
        var (position, around) = (Position, BFLogic.GetScratchMap());
        if (!BFLogic.CollectRound(position.X, position.Z, _radius, around, campFlag))
            return null;
        var isForAnyone = IsSkillFindTargetDestTypeNormal(_skillId);
        var leaders = !nPriorityLeader ? LeaderPriorityInTargeting.None
            : isForAnyone ? LeaderPriorityInTargeting.UnlessNearer
            : LeaderPriorityInTargeting.Always;
        var selector = new NearestTargetSelector(position, isForAnyone ? DesType.Enemy : _desType, leaders);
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
