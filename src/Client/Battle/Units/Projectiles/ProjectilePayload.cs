using System.Numerics;

namespace GameHost;

/// <summary>The effects and visuals of a shot.</summary>
/// <param name="VisualsName">The pool of the visuals; null makes the shot invisible.</param>
/// <param name="Effect">Passed to the sender when a skill's shot arrives. It also names the visual effect at the end of the flight.</param>
/// <param name="Index">Index of the effect unit in its skill.</param>
/// <param name="Offset">Start point relative to the sender: right, up and forward.</param>
/// <param name="CommonSkill">If set, the shot is a common attack, which is applied on arrival before the sender is notified.</param>
/// <param name="Addition">Passed to the sender with a common attack.</param>
public readonly record struct ProjectilePayload(
    string? VisualsName, BattleSkillInfo? Effect, int Index, Vector3 Offset, BattleSequenceSkillInfo? CommonSkill = null, int Addition = 0);
