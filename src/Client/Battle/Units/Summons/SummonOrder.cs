using System.Numerics;

namespace GameHost;

/// <summary>Who sets a skill object down, at whom and where. Either <paramref name="Parent"/> or <paramref name="Hero"/> is given.</summary>
public readonly record struct SummonOrder(CUnit? Parent, CHero? Hero, CUnit? Target, Vector3 Position, bool Skip);
