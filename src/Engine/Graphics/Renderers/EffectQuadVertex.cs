/*
 * Holds one corner of a world-space quad; QuadList appends four per quad, in order around its
 * edge.
 */
using System.Numerics;

namespace Engine;

public readonly record struct EffectQuadVertex(Vector3 Position, Vector2 Uv, uint Rgba);
