using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Whom he is after, and how he finds them.</summary>
public partial class CUnit
{
    private readonly Dictionary<uint, CUnit> mCollecDic = [];

    public CUnit? m_strikeBackTarget;

    /// <summary>The soldier whose share of HP is kept equal to his.</summary>
    public CUnit? m_sharedUnit;

    /// <summary>Where the chosen skill is aimed.</summary>
    public Vector3 m_curTargetPos;

    public CUnit? CurTargetUnit { get; set; }

    /// <summary>Whom he walks to while charmed.</summary>
    public CUnit? CharmTargetUnit { get; set; }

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

    public bool IsAttackFindDestType(DesType _type) => throw new NotImplementedException();

    public bool IsAttackFindTargetDestTypeNormal() => IsAttackFindDestType(DesType.Enemy);

    public bool IsSkillFindDestType(int _skillId, DesType _type) =>
        Skill_Unit_List()?.GetValueOrDefault(_skillId)?._destinationType == (int)_type;

    public bool IsSkillFindTargetDestTypeNormal(int _skillId) => IsSkillFindDestType(_skillId, DesType.Enemy);

    public bool AStarMapIgnoreDiffCamp() => !IsAttackFindDestType(DesType.Opposite_Troop_Unit_Require_LittleArmor);

    /// <summary>The nearest enemy of the kind that his common attack asks for, or else the nearest at all.</summary>
    public CUnit? FindTargetInAllEnemy() => throw new NotImplementedException();

    /// <summary>The best enemy within the radius, if there are at least <paramref name="_desCnt"/>.</summary>
    public CUnit? FindSkillTarget(int _skillId, float _radius, DesType _desType, int campFlag, int _desCnt, bool nPriorityLeader) =>
        throw new NotImplementedException();

    public virtual bool AddSelfToGridManager() => throw new NotImplementedException();

    public virtual bool RemoveSelfToGridManager() => throw new NotImplementedException();

    private bool IsLightlyArmoured => (Army_Type)m_numbering is Army_Type.Army_Shoot or Army_Type.Army_Magic;
}
