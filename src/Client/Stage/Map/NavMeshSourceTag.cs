using Engine;

namespace GameHost;

/// <summary>Includes an object's mesh, model or terrain in the navigation mesh.</summary>
public sealed class NavMeshSourceTag : Component
{
    private static readonly PerGame<List<NavMeshSourceTag>> Sources = new(() => []);
    private static readonly PerGame<List<int>> Areas = new(() => []);

    /// <summary>The navigation area of the mesh.</summary>
    public int mAeasIndex;

    /// <summary>The areas of all enabled tags, in the order in which they were enabled.</summary>
    public static IReadOnlyList<int> m_AeasIndexsList => Areas.Value;

    /// <summary>
    /// The meshes of all enabled tags, followed by their terrains, which get area 0. The nth tag with a mesh gets the area of the nth tag
    /// of all, so maps that rely on areas must enable their terrains last.
    /// </summary>
    public static List<NavMeshSource> Collect()
    {
        var sources = new List<NavMeshSource>();
        foreach (var (i, tag) in Sources.Value.Where(tag => tag.HasMesh).Index())
            if (tag.Exists())
                sources.AddRange(tag.Meshes()
                    .Select(mesh => NavMeshSource.Create(mesh.Mesh, mesh.Node.WorldMatrix, Areas.Value.ElementAtOrDefault(i))));
        foreach (var tag in Sources.Value.Where(tag => tag.Exists()))
            if (tag.Owner.Get<Terrain>()?.Data is { } terrain)
                sources.Add(NavMeshSource.Create(terrain, tag.Owner.Position));
        return sources;
    }

    private bool HasMesh { get; set; }

    protected override void OnEnabled()
    {
        HasMesh = Owner.Get<ModelRenderer>() is not null || Owner.Get<MeshRenderer>() is not (null or Terrain);
        Sources.Value.Add(this);
        Areas.Value.Add(mAeasIndex);
    }

    protected override void OnDisabled()
    {
        Sources.Value.Remove(this);
        Areas.Value.Remove(mAeasIndex);
    }

    private IReadOnlyList<ModelNodeMesh> Meshes() =>
        Owner.Get<MeshRenderer>()?.Mesh is { } mesh ? [new ModelNodeMesh(Owner, mesh)] : Owner.Get<ModelRenderer>()?.Meshes ?? [];
}
