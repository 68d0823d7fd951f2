using System.Numerics;

namespace GameHost;

/// <summary>An effect unit aimed at a target.</summary>
/// <param name="Point">Target position; usually where the target stood when the skill was cast.</param>
/// <param name="Index">Index of the effect unit in its list.</param>
public readonly record struct SkillDeliveryRequest(BattleSkillInfo Effect, UnitRef Target, Vector3 Point, int Index = 0)
{
    /// <summary>Aims at the target's current position.</summary>
    public SkillDeliveryRequest(BattleSkillInfo effect, CUnit target, int index = 0) : this(effect, target, target.Position, index) { }

    /// <summary>
    /// Whether the visual effect of the effect unit is shown on its way to the target, if the caster's profile enables that.
    /// </summary>
    public bool ShowsEffect { get; init; }

    /// <summary>The skill that was cast; null for morale, follow-up effect units and passives.</summary>
    public BattleSequenceSkillInfo? Skill { get; init; }

    /// <summary>Seconds until the effect unit hits: its time in the caster's hand plus its travel time.</summary>
    public float HitTime => Effect._sDelay_takeHand + Effect._sDelay_hithand;

    /// <summary>Returns the same effect unit aimed at another unit's current position.</summary>
    public SkillDeliveryRequest At(CUnit other) => this with { Target = other, Point = other.Position };
}
