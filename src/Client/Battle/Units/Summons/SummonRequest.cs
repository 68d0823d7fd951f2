using System.Numerics;

namespace GameHost;

/// <summary>Who sets a skill object down, a soldier or else a commander; at whom, and where.</summary>
public readonly record struct SummonRequest(CUnit? Parent, CHero? Hero, CUnit? Target, Vector3 Position, bool Skip);
