using System.Numerics;

namespace GameHost;

/// <summary>What a shot carries, and how it looks.</summary>
/// <param name="Look">The pool of its look; without one it flies unseen.</param>
/// <param name="Effect">Handed back to the sender when a skill's shot arrives. It also names the effect at the end of the flight.</param>
/// <param name="Index">Which effect unit of its skill it is.</param>
/// <param name="Offset">Where it starts from a sender who faces forward.</param>
/// <param name="CommonSkill">Makes it a common attack, which lands by itself and then reports to the sender.</param>
/// <param name="Addition">Reported with a common attack.</param>
public readonly record struct ProjectilePayload(
    string? Look, BattleSkillInfo? Effect, int Index, Vector3 Offset, BattleSequenceSkillInfo? CommonSkill = null, int Addition = 0);
