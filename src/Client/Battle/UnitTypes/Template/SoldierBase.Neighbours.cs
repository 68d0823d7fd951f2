using System.Numerics;

namespace GameHost;

// Queries for nearby units. They share one result map, which is valid until the next query.
public abstract partial class SoldierBase
{
    /// <summary>Skills with this radius or a larger one reach as far as the unit's common attack instead.</summary>
    private const float AttackDistanceRadius = 9999f;

    private readonly Dictionary<uint, CUnit> neighbours = [];

    /// <summary>
    /// Returns the units whose body overlaps a circle around this unit, by id: dead ones too,
    /// but none that is hidden, inactive or invincible. The next search reuses the dictionary.
    /// </summary>
    /// <param name="camp">Only units of this camp are returned; 0 returns those of both camps.</param>
    protected internal Dictionary<uint, CUnit> UnitsWithin(float radius, int camp = CampIds.Both)
    {
        neighbours.Clear();
        BFLogic.CollectRound(Position.X, Position.Z, radius, neighbours, camp);
        return neighbours;
    }

    /// <summary>
    /// Returns the units of both camps in a sector in front of this unit, by id: dead ones too,
    /// but none that is hidden, inactive or invincible. The next search reuses the dictionary.
    /// </summary>
    /// <param name="angle">Full opening of the sector in degrees.</param>
    protected internal Dictionary<uint, CUnit> UnitsAhead(float radius, float angle)
    {
        neighbours.Clear();
        Executor.GetSectorDestinationObjects(Position, radius, neighbours, Owner, angle, CampIds.Both);
        return neighbours;
    }

    /// <summary>
    /// Returns the skill that defines the range and valid targets of an effect unit: the current skill or, if there is none, the skill to
    /// which the effect unit belongs.
    /// </summary>
    protected internal BattleSequenceSkillInfo? SkillForRange(BattleSkillInfo effect) =>
        Book.GetSkillsMapContainsKey(m_curSkillId) ?? Book.GetSkillsMapContainsKey(effect._sid);

    /// <summary>Returns the maximum distance from the unit's centre at which a skill finds further targets.</summary>
    protected internal float SkillRange(BattleSequenceSkillInfo? skill) =>
        m_radius + (skill?.GetRadius() < AttackDistanceRadius ? skill.GetRadius() : m_attackDistance);

    /// <summary>
    /// Whether a skill that is aimed at one unit can also hit the <paramref name="other"/> unit: a living enemy of a type that the skill
    /// can target.
    /// </summary>
    protected internal bool SpreadsTo(CUnit other, UnitRef aimedAt, BattleSequenceSkillInfo? skill) =>
        !other.UnitIsDead()
        && other.m_camp != m_camp
        && other != aimedAt.Unit
        && (skill is null || other.IsFindDestType((DesType)skill._destinationType));

    /// <summary>Whether a position is within the radius of a passive result, ignoring height. A radius of 0 is unlimited.</summary>
    protected internal bool Reaches(PassiveResults result, Vector3 point) =>
        result._radius == 0f || Vector3.Distance(Position, point with { Y = Position.Y }) <= result._radius;
}
