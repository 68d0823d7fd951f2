using Engine;

namespace GameHost;

/// <summary>Marks an object whose mesh, model or terrain counts when the walkable ground is built.</summary>
public sealed class NavMeshSourceTag : Component
{
    private static readonly PerGame<List<NavMeshSourceTag>> Sources = new(() => []);
    private static readonly PerGame<List<int>> Areas = new(() => []);

    /// <summary>The navigation area of the mesh.</summary>
    public int mAeasIndex;

    /// <summary>One area for each enabled mark.</summary>
    public static IReadOnlyList<int> m_AeasIndexsList => Areas.Value;

    /// <summary>
    /// What all enabled marks give: their meshes, and then their terrains, which lie in area 0. The meshes take the areas in turn, also
    /// those of marks without a mesh: maps in which areas matter enable their terrains last.
    /// </summary>
    public static List<NavMeshSource> Collect()
    {
        var sources = new List<NavMeshSource>();
        foreach (var (i, mark) in Sources.Value.Where(mark => mark.HasMesh).Index())
            if (mark.Exists())
                sources.AddRange(mark.Meshes()
                    .Select(part => NavMeshSource.Create(part.Mesh, part.Node.WorldMatrix, Areas.Value.ElementAtOrDefault(i))));
        foreach (var mark in Sources.Value.Where(mark => mark.Exists()))
            if (mark.Owner.Get<Terrain>()?.Data is { } terrain)
                sources.Add(NavMeshSource.Create(terrain, mark.Owner.Position));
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

    private IReadOnlyList<ModelPart> Meshes() =>
        Owner.Get<MeshRenderer>()?.Mesh is { } mesh ? [new ModelPart(Owner, mesh)] : Owner.Get<ModelRenderer>()?.Parts ?? [];
}
