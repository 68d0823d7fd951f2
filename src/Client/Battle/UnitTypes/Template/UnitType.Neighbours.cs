using System.Numerics;

namespace GameHost;

// Who stands around the soldier. The answers share one map: each is good until the next question.
public abstract partial class UnitType
{
    /// <summary>A skill's radius from this on stands for the soldier's attack distance.</summary>
    private const float AttackDistanceRadius = 9999f;

    private readonly Dictionary<uint, CUnit> neighbours = [];

    /// <summary>All whose body reaches into a circle around him.</summary>
    protected internal Dictionary<uint, CUnit> UnitsWithin(float radius, int camp = CampIds.Both)
    {
        neighbours.Clear();
        BFLogic.CollectRound(Position.X, Position.Z, radius, neighbours, camp);
        return neighbours;
    }

    /// <summary>All who stand in a sector that opens by so many degrees around the way he faces.</summary>
    protected internal Dictionary<uint, CUnit> UnitsAhead(float radius, float angle)
    {
        neighbours.Clear();
        Executor.GetSectorDestinationObjects(Position, radius, neighbours, Owner, angle, CampIds.Both);
        return neighbours;
    }

    /// <summary>The skill that lends an entry its reach and its choice of targets: the one being cast, else the entry's own.</summary>
    protected internal BattleSequenceSkillInfo? SkillForRange(BattleSkillInfo entry) =>
        Book.GetSkillsMapContainsKey(m_curSkillId) ?? Book.GetSkillsMapContainsKey(entry._sid);

    /// <summary>How far from his centre a skill finds further targets.</summary>
    protected internal float SkillRange(BattleSequenceSkillInfo? skill) =>
        m_radius + (skill?.GetRadius() < AttackDistanceRadius ? skill.GetRadius() : m_attackDistance);

    /// <summary>Whether a skill that is aimed at one unit may spread to another.</summary>
    protected internal bool SpreadsTo(CUnit other, UnitRef aimedAt, BattleSequenceSkillInfo? skill) =>
        !other.UnitIsDead()
        && other.m_camp != m_camp
        && other != aimedAt.Unit
        && (skill is null || other.IsFindDestType((DesType)skill._destinationType));

    /// <summary>Whether a point on the ground lies within the radius of a passive result; a radius of 0 reaches everywhere.</summary>
    protected internal bool Reaches(PassiveResults result, Vector3 point) =>
        result._radius == 0f || Vector3.Distance(Position, point with { Y = Position.Y }) <= result._radius;
}
