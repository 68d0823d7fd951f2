using System.Numerics;

namespace Engine;

/// <summary>Geometry from which the navigation mesh is built. Agents walk on its upward faces; every part of it is an obstacle.</summary>
public sealed class NavMeshSource
{
    private NavMeshSource(int area) => Area = area;

    /// <summary>
    /// Number of the navigation area that this ground belongs to, 0 to 31. Each agent has a mask of the areas that it may enter.
    /// </summary>
    public int Area { get; }

    internal Mesh? Mesh { get; private init; }

    internal Matrix4x4 Placement { get; private init; }

    internal TerrainData? Terrain { get; private init; }

    internal Vector3 Corner { get; private init; }

    public static NavMeshSource Create(Mesh mesh, Matrix4x4 placement, int area = 0) => new(area) { Mesh = mesh, Placement = placement };

    /// <param name="terrain">Heights of the terrain.</param>
    /// <param name="corner">World position of the terrain's lower left corner.</param>
    /// <param name="area">See <see cref="Area"/>.</param>
    public static NavMeshSource Create(TerrainData terrain, Vector3 corner, int area = 0) =>
        new(area) { Terrain = terrain, Corner = corner };
}
