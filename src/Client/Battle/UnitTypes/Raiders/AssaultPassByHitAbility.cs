using Engine;

namespace GameHost;

/// <summary>During an assault aimed at lightly armoured enemies, the unit hits each enemy that it passes closely, once.</summary>
internal sealed class AssaultPassByHitAbility : UnitAbility
{
    private const float Interval = 0.1f;

    /// <summary>Distance from the unit's edge within which it hits enemies during an assault.</summary>
    private const float PassByMargin = 0.5f;

    private readonly HashSet<uint> hitEnemies = [];
    private float time;

    /// <summary>Allows the same enemies to be hit again. Call at the end of each assault.</summary>
    public void Reset() => hitEnemies.Clear();

    protected internal override void OnReset()
    {
        time = 0f;
        Reset();
    }

    protected internal override void OnStep()
    {
        if (!Unit.m_assault)
            return;
        time += Time.FixedStep;
        if (time < Interval)
            return;
        time = 0f;
        var skill = Unit.Book.GetSkillsMapContainsKey(Unit.m_curSkillId);
        if (skill?._destinationType != (int)DesType.Opposite_Troop_Unit_Require_LittleArmor)
            return;
        foreach (var other in Unit.UnitsWithin(Unit.m_radius + PassByMargin).Values)
        {
            if (!other.UnitIsDead() && other.m_camp != Unit.m_camp && hitEnemies.Add(other.uID))
                Unit.UseSkill_Unit_Useing(skill._sid, other, other.Position, -1, true);
        }
    }
}
