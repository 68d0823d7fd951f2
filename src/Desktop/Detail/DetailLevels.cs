using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>A figure's part and its coarser copies. They are made in the background; until then the part is drawn as it is.</summary>
internal sealed class DetailLevels
{
    /// <summary>Fewer would leave no body.</summary>
    private const int FewestTriangles = 8;

    /// <summary>Triangles worth drawing for each pixel of the square around half the part.</summary>
    private const float TrianglesPerPixel = 0.18f;

    private static readonly ConditionalWeakTable<Mesh, DetailLevels> Known = [];

    private volatile Mesh[] levels;

    private DetailLevels(Mesh mesh)
    {
        levels = [mesh];
        Task.Run(() => levels = MakeLevels(mesh));
    }

    /// <summary>The copy with as many triangles as a part of this size on the screen can show.</summary>
    public static Mesh For(Mesh mesh, float pixels)
    {
        var wanted = pixels * pixels * TrianglesPerPixel;
        if (mesh.Indices.Length / 3 <= Math.Max(wanted, FewestTriangles))
            return mesh;
        var levels = Known.GetValue(mesh, static m => new DetailLevels(m)).levels;
        for (var i = levels.Length - 1; i > 0; i--)
            if (levels[i].Indices.Length / 3 >= wanted)
                return levels[i];
        return levels[0];
    }

    private static Mesh[] MakeLevels(Mesh mesh)
    {
        var made = new List<Mesh> { mesh };
        var simplifier = new Simplifier(mesh);
        for (var triangles = mesh.Indices.Length / 3 * 2 / 3; triangles >= FewestTriangles; triangles = triangles * 2 / 3)
            made.Add(simplifier.Reduce(triangles));
        return [.. made];
    }
}
