using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>All visible meshes of one view, grouped so that each mesh is drawn once with all its instances.</summary>
internal sealed class RenderBatches : IDisposable
{
    private readonly Dictionary<SurfaceBatchKey, SurfaceBatch> bySurface = [];
    private readonly List<SurfaceBatch> ordered = [];
    private readonly List<Instance> instances = [];

    public DynamicVertexBuffer Buffer { get; } = new();

    /// <summary>All batches in drawing order: by blend mode, and then by the order that their materials set.</summary>
    public IReadOnlyList<SurfaceBatch> Ordered => ordered;

    public SurfaceBatch For(SurfaceBatchKey key)
    {
        if (bySurface.TryGetValue(key, out var known))
            return known;
        var added = bySurface[key] = new SurfaceBatch(key);
        ordered.Add(added);
        ordered.Sort(static (a, b) => (a.Surface.Blending, a.Surface.Order).CompareTo((b.Surface.Blending, b.Surface.Order)));
        return added;
    }

    /// <summary>Uploads all instances to the graphics card in a single buffer.</summary>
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

    /// <summary>Removes the batches of which the last view showed no mesh.</summary>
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

/// <summary>The meshes that share one surface state, each with its instances.</summary>
internal sealed class SurfaceBatch(SurfaceBatchKey key)
{
    private readonly Dictionary<Mesh, InstanceBatch> batches = [];

    public SurfaceBatchKey Surface { get; } = key;

    public Dictionary<Mesh, InstanceBatch>.ValueCollection Batches => batches.Values;

    /// <summary>
    /// Whether the current view shows no mesh with this surface. A scrolling texture changes its surface every frame, and leaves an empty
    /// batch behind each time.
    /// </summary>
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
            batch.FirstInstance = all.Count;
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

/// <summary>A mesh with all its instances in one view.</summary>
internal sealed class InstanceBatch(Mesh mesh)
{
    public Mesh Mesh { get; } = mesh;

    /// <summary>The thick line that is drawn as the mesh's shadow; null if the mesh casts a shadow of its exact shape.</summary>
    public SmallPartShadow? PartShadow { get; } = SmallPartShadow.TryCreate(mesh);

    public List<Instance> Instances { get; } = [];

    /// <summary>Index of this mesh's first instance in the buffer that all batches share.</summary>
    public int FirstInstance { get; set; }

    public void Draw(DynamicVertexBuffer all, GpuResourceCache<Mesh, GpuMesh> meshes)
    {
        if (Instances.Count > 0)
            meshes.Get(Mesh).Draw(all, FirstInstance, Instances.Count);
    }
}
