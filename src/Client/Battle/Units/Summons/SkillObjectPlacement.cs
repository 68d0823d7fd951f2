using System.Numerics;

namespace GameHost;

/// <summary>Where to place a skill object, for which soldier or commander, and at which target.</summary>
public readonly record struct SkillObjectPlacement(CUnit? Parent, CHero? Hero, CUnit? Target, Vector3 Position, bool Skip);
