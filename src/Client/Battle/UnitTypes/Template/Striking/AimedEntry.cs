using System.Numerics;

namespace GameHost;

/// <summary>One entry of a skill on its way to a target.</summary>
/// <param name="Point">Where it is aimed: as a rule, where the target stood when the skill was cast.</param>
/// <param name="Index">The entry's place in its list.</param>
public readonly record struct AimedEntry(BattleSkillInfo Entry, UnitRef Target, Vector3 Point, int Index = 0)
{
    /// <summary>Aimed at where the target stands now.</summary>
    public AimedEntry(BattleSkillInfo entry, CUnit target, int index = 0) : this(entry, target, target.Position, index) { }

    /// <summary>It shows its effect on the way, if the caster's kind does that at all.</summary>
    public bool ShowsCourse { get; init; }

    /// <summary>The skill whose cast began it; none for morale, follow-ups and passives.</summary>
    public BattleSequenceSkillInfo? Skill { get; init; }

    /// <summary>The entry's time in the caster's hand and on the way.</summary>
    public float HitTime => Entry._sDelay_takeHand + Entry._sDelay_hithand;

    /// <summary>The same entry for another target, where he stands now.</summary>
    public AimedEntry At(CUnit other) => this with { Target = other, Point = other.Position };
}
