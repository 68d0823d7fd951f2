using System.Numerics;

namespace GameHost;

/// <summary>The delivery of one effect unit: the data that is the same for all its receivers.</summary>
/// <param name="Point">The point aimed at.</param>
/// <param name="Index">Index of the delivery within its cast, from 0.</param>
/// <param name="Extra">Attribute entries that the caster adds to the harm.</param>
public readonly record struct SkillEffectContext(
    SkillCasterRef Caster, BattleSkillInfo Effect, Vector3 Point, int Index, List<SattributeData>? Extra = null);
