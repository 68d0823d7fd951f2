using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Everything solid that one view shows, sorted so that copies of a mesh are drawn at once.</summary>
internal sealed class RenderBatches : IDisposable
{
    private readonly Dictionary<SurfaceState, SurfaceMeshBatches> bySurface = [];
    private readonly List<SurfaceMeshBatches> ordered = [];
    private readonly List<Instance> instances = [];

    public StreamBuffer Buffer { get; } = new();

    /// <summary>In the order in which they are drawn.</summary>
    public IReadOnlyList<SurfaceMeshBatches> Ordered => ordered;

    public SurfaceMeshBatches For(SurfaceState surfaceState)
    {
        if (bySurface.TryGetValue(surfaceState, out var known))
            return known;
        var added = bySurface[surfaceState] = new SurfaceMeshBatches(surfaceState);
        ordered.Add(added);
        ordered.Sort(static (a, b) => (a.Surface.Blending, a.Surface.Order).CompareTo((b.Surface.Blending, b.Surface.Order)));
        return added;
    }

    /// <summary>Hands all instances to the graphics card in one piece.</summary>
    public void Send()
    {
        instances.Clear();
        foreach (var surface in ordered)
            surface.CopyTo(instances);
        Buffer.Write<Instance>(CollectionsMarshal.AsSpan(instances));
    }

    public void Clear()
    {
        foreach (var surface in ordered)
            surface.Clear();
    }

    /// <summary>Forgets what the last view did not show.</summary>
    public void RemoveUnused()
    {
        foreach (var surface in ordered)
            surface.RemoveUnused();
        foreach (var empty in ordered.Where(s => s.IsEmpty))
            bySurface.Remove(empty.Surface);
        ordered.RemoveAll(static s => s.IsEmpty);
    }

    public void Dispose() => Buffer.Dispose();
}

/// <summary>The meshes of one surface, each with its copies.</summary>
internal sealed class SurfaceMeshBatches(SurfaceState surfaceState)
{
    private readonly Dictionary<Mesh, InstanceBatch> batches = [];

    public SurfaceState Surface { get; } = surfaceState;

    public Dictionary<Mesh, InstanceBatch>.ValueCollection Batches => batches.Values;

    /// <summary>This view shows nothing of it. A texture that slides leaves one such surface behind in every frame.</summary>
    public bool IsEmpty { get; private set; } = true;

    public InstanceBatch For(Mesh mesh)
    {
        IsEmpty = false;
        if (!batches.TryGetValue(mesh, out var batch))
            batches[mesh] = batch = new InstanceBatch(mesh);
        return batch;
    }

    public void CopyTo(List<Instance> all)
    {
        foreach (var batch in batches.Values)
        {
            batch.First = all.Count;
            all.AddRange(batch.Instances);
        }
    }

    public void Clear()
    {
        IsEmpty = true;
        foreach (var (mesh, batch) in batches)
        {
            batch.Instances.Clear();
            if (mesh.IsDestroyed)
                batches.Remove(mesh);
        }
    }

    public void RemoveUnused()
    {
        foreach (var (mesh, batch) in batches)
            if (batch.Instances.Count == 0)
                batches.Remove(mesh);
    }
}

internal sealed class InstanceBatch(Mesh mesh)
{
    public Mesh Mesh { get; } = mesh;

    /// <summary>How it throws its shadow, if a line will do for that.</summary>
    public ShadowStroke? ShadowStroke { get; } = Desktop.ShadowStroke.TryCreate(mesh);

    public List<Instance> Instances { get; } = [];

    /// <summary>Place of the first instance among those of all batches.</summary>
    public int First { get; set; }

    public void Draw(StreamBuffer all, GpuResourceCache<Mesh, GpuMesh> meshes)
    {
        if (Instances.Count > 0)
            meshes.Get(Mesh).Draw(all, First, Instances.Count);
    }
}
