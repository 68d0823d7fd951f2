using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Makes a unit's combat decisions for its behaviour trees: whether it can attack, whether its target is in range, and which skill to cast
/// at which target. "Hero" means any soldier here, not a commander.
/// </summary>
public partial class HeroAI
{
    /// <summary>
    /// Largest radius of a skill that is also the distance at which the skill can be cast. Skills with a larger radius have the range of
    /// the common attack.
    /// </summary>
    private const float MaxRadiusAsRange = 9000f;

    private CUnit unit = null!;

    /// <summary>
    /// The unit's skills by id. This is the dictionary of its skill book, not a copy, so it includes skills that the unit learns later.
    /// </summary>
    private Dictionary<int, BattleSequenceSkillInfo> skillMap = null!;

    private BattlefieldLogic Battlefield => unit.BFLogic!;

    public virtual bool Init(CUnit? unit)
    {
        if (unit is null)
            return false;
        this.unit = unit;
        skillMap = unit.Skill_Unit_List();
        return true;
    }

    /// <summary>Whether a common attack can begin now. Sets <paramref name="nTarget"/> to null if it can no longer be targeted.</summary>
    public virtual bool CanAttack(ref CUnit? nTarget)
    {
        if (unit.iActionSkilling || unit.UnitIsDead() || CannotAttack() || ChangeTarget(ref nTarget))
            return false;
        var book = unit.GetInitiativenessManager();
        return book.GetAtkCurTime() * 1000f >= book.GetCommonAtkCD();
    }

    public bool CannotAttack() => unit.Unmovable() || unit.UnAffect() || unit.Cooperate() || unit.UnitIsEffective();

    /// <summary>Whether a new target is needed. Sets <paramref name="nTarget"/> to null if it can no longer be targeted.</summary>
    public virtual bool ChangeTarget(ref CUnit? nTarget)
    {
        if (nTarget.Exists() && !nTarget.Unit_Void())
            return false;
        nTarget = null;
        return true;
    }

    /// <summary>Whether the current target belongs to the camp that the skill is meant for.</summary>
    public virtual bool CheckTargetAndSkillNocuity(BattleSequenceSkillInfo? skill) => (Nocuity?)skill?._nocuity switch
    {
        null => false,
        Nocuity.Opposite => unit.CurTargetUnit is { } target && target.m_camp != unit.m_camp,
        Nocuity.Friendly => unit.CurTargetUnit is { } target && target.m_camp == unit.m_camp,
        _ => true,
    };

    /// <summary>
    /// Whether the common attack reaches the target. The range is measured from the unit's centre or, if <paramref name="operation"/> is
    /// true, from its edge.
    /// </summary>
    public virtual bool IsInAttackDistance(bool operation) =>
        ReachesTarget(unit.m_attackDistance + (operation ? unit.m_radius : 0f));

    public virtual bool IsInSkillDistance(int nSkillID) => ReachesTarget(GetSkillRadius(nSkillID) + unit.m_radius);

    public float GetSkillRadius(int skillId) => skillMap.TryGetValue(skillId, out var skill) ? RadiusOf(skill) : 0f;

    public BattleSequenceSkillInfo? FindSkill(int skillId) => skillMap.GetValueOrDefault(skillId);

    public int GetCooperateSkillID() => FirstSkillOf(ConditionType.Cooperate_Skill);

    public int GetZoariumSkillID() => FirstSkillOf(ConditionType.Zoarium_Skill);

    private int FirstSkillOf(ConditionType condition)
    {
        foreach (var (sid, skill) in skillMap)
            if (skill._conditionType == (int)condition)
                return sid;
        return 0;
    }

    private float RadiusOf(BattleSequenceSkillInfo skill) =>
        skill.GetRadius() is var radius and <= MaxRadiusAsRange ? radius : unit.m_attackDistance;

    private bool ReachesTarget(float reach) => unit.CurTargetUnit is { } target && Reaches(target, reach) && !target.Unit_Void();

    /// <summary>
    /// Whether the distance on the ground from this unit's centre to the other unit's edge is at most <paramref name="reach"/>.
    /// </summary>
    private bool Reaches(CUnit other, float reach) =>
        Vector2.Distance(unit.Position.ToGround(), other.Position.ToGround()) <= reach + other.m_radius;
}
