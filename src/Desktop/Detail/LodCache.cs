using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Levels of detail of a mesh. They are built in the background; until then the mesh is drawn in full detail.</summary>
internal sealed class LodCache
{
    /// <summary>Minimum number of triangles of a simplified mesh: with fewer, no solid shape is left.</summary>
    private const int MinTriangles = 8;

    /// <summary>Maximum average area of a mesh's triangles on the screen, in square pixels. Larger ones would look too coarse.</summary>
    private const float PixelsPerTriangle = 48f;

    private static readonly ConditionalWeakTable<Mesh, LodCache> Cache = [];

    /// <summary>Simplifies meshes in the background, at most two at a time: with software rendering the other cores are drawing.</summary>
    private static readonly TaskFactory Workers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 2).ConcurrentScheduler);

    private readonly float area;
    private volatile Mesh[] levels;

    private LodCache(Mesh mesh)
    {
        area = AreaOf(mesh);
        levels = [mesh];
        if (mesh.Indices.Length / 3 > MinTriangles)
            Workers.StartNew(() => levels = BuildLevels(mesh));
    }

    /// <summary>
    /// Returns the coarsest version of the mesh that still looks detailed when one unit of length covers this number of pixels on the
    /// screen. The first call starts to create the versions in the background; until they are ready, the mesh itself is returned.
    /// </summary>
    public static Mesh Select(Mesh mesh, float pixelsPerUnit)
    {
        var known = Cache.GetValue(mesh, static m => new LodCache(m));
        var wanted = known.area * pixelsPerUnit * pixelsPerUnit / PixelsPerTriangle;
        var levels = known.levels;
        for (var i = levels.Length - 1; i > 0; i--)
            if (levels[i].Indices.Length / 3 >= wanted)
                return levels[i];
        return levels[0];
    }

    private static float AreaOf(Mesh mesh)
    {
        var area = 0f;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            area += Vector3.Cross(At(i + 1) - At(i), At(i + 2) - At(i)).Length() / 2f;
        return area;

        Vector3 At(int index) => mesh.Vertices[mesh.Indices[index]].Position;
    }

    private static Mesh[] BuildLevels(Mesh mesh)
    {
        var created = new List<Mesh> { mesh };
        var simplifier = new MeshSimplifier(mesh);
        for (var triangles = mesh.Indices.Length / 3 * 2 / 3; triangles >= MinTriangles; triangles = triangles * 2 / 3)
            created.Add(simplifier.Reduce(triangles));
        return [.. created];
    }
}
