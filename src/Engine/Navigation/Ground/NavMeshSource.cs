using System.Numerics;

namespace Engine;

/// <summary>A thing that counts when the walkable ground is built: its upper faces carry, all of it stands in the way.</summary>
public sealed class NavMeshSource
{
    private NavMeshSource(int area) => Area = area;

    /// <summary>0 to 31; agents name the areas they may walk by a mask.</summary>
    public int Area { get; }

    internal Mesh? Mesh { get; private init; }

    internal Matrix4x4 Placement { get; private init; }

    internal TerrainData? Terrain { get; private init; }

    internal Vector3 Corner { get; private init; }

    public static NavMeshSource Create(Mesh mesh, Matrix4x4 placement, int area = 0) => new(area) { Mesh = mesh, Placement = placement };

    /// <param name="terrain">The land.</param>
    /// <param name="corner">Where its lower left corner lies.</param>
    /// <param name="area">Its area.</param>
    public static NavMeshSource Create(TerrainData terrain, Vector3 corner, int area = 0) =>
        new(area) { Terrain = terrain, Corner = corner };
}
