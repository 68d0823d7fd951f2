using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Everything solid that one view shows, sorted so that copies of a mesh are drawn at once.</summary>
internal sealed class Batches : IDisposable
{
    private readonly Dictionary<Surface, SurfaceBatches> bySurface = [];
    private readonly List<SurfaceBatches> ordered = [];
    private readonly List<Instance> instances = [];

    public StreamBuffer Buffer { get; } = new();

    /// <summary>In the order in which they are drawn.</summary>
    public IReadOnlyList<SurfaceBatches> Ordered => ordered;

    public SurfaceBatches For(Surface surface)
    {
        if (bySurface.TryGetValue(surface, out var known))
            return known;
        var added = bySurface[surface] = new SurfaceBatches(surface);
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
    public void Sweep()
    {
        foreach (var surface in ordered)
            surface.Sweep();
        foreach (var empty in ordered.Where(s => s.IsEmpty))
            bySurface.Remove(empty.Surface);
        ordered.RemoveAll(static s => s.IsEmpty);
    }

    public void Dispose() => Buffer.Dispose();
}

/// <summary>The meshes of one surface, each with its copies.</summary>
internal sealed class SurfaceBatches(Surface surface)
{
    private readonly Dictionary<Mesh, Batch> batches = [];

    public Surface Surface { get; } = surface;

    public Dictionary<Mesh, Batch>.ValueCollection Batches => batches.Values;

    /// <summary>This view shows nothing of it. A texture that slides leaves one such surface behind in every frame.</summary>
    public bool IsEmpty { get; private set; } = true;

    public Batch For(Mesh mesh)
    {
        IsEmpty = false;
        if (!batches.TryGetValue(mesh, out var batch))
            batches[mesh] = batch = new Batch(mesh);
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

    public void Sweep()
    {
        foreach (var (mesh, batch) in batches)
            if (batch.Instances.Count == 0)
                batches.Remove(mesh);
    }
}

internal sealed class Batch(Mesh mesh)
{
    public Mesh Mesh { get; } = mesh;

    /// <summary>How it throws its shadow, if a line will do for that.</summary>
    public Stroke? Stroke { get; } = Desktop.Stroke.Of(mesh);

    public List<Instance> Instances { get; } = [];

    /// <summary>Place of the first instance among those of all batches.</summary>
    public int First { get; set; }

    public void Draw(StreamBuffer all, CardStore<Mesh, CardMesh> meshes)
    {
        if (Instances.Count > 0)
            meshes.Get(Mesh).Draw(all, First, Instances.Count);
    }
}
