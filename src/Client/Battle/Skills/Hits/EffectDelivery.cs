using System.Numerics;

namespace GameHost;

/// <summary>One effect unit as it is being delivered: all that is the same for each of its receivers.</summary>
/// <param name="Point">Where it was aimed.</param>
/// <param name="Index">Which delivery of its cast it is, from 0.</param>
/// <param name="Extra">Attribute entries that the caster adds to its harm.</param>
public readonly record struct EffectDelivery(Caster Caster, BattleSkillInfo Effect,
    Vector3 Point, int Index, List<SattributeData>? Extra = null);
