using Engine;

namespace GameHost;

/// <summary>Marks an object whose mesh, model or terrain counts when the walkable ground is built.</summary>
public sealed class NavMeshSourceTag : Component
{
    private static readonly PerGame<List<NavMeshSourceTag>> Marks = new(() => []);

    /// <summary>The navigation area of the mesh.</summary>
    public int mAeasIndex;

    /// <summary>The area of each enabled mark.</summary>
    public static IEnumerable<int> m_AeasIndexsList => Marks.Value.Select(mark => mark.mAeasIndex);

    /// <summary>What all enabled marks give: their meshes, and then their terrains, which lie in area 0.</summary>
    public static List<NavSource> Collect()
    {
        var marks = Marks.Value.Where(mark => mark.Exists()).ToList();
        var sources = marks
            .SelectMany(mark => mark.Meshes(), (mark, part) => NavSource.Of(part.Mesh, part.Node.WorldMatrix, mark.mAeasIndex))
            .ToList();
        foreach (var mark in marks)
            if (mark.Owner.Get<TerrainCollider>()?.Data is { } terrain)
                sources.Add(NavSource.Of(terrain, mark.Owner.Position));
        return sources;
    }

    protected override void OnEnabled() => Marks.Value.Add(this);

    protected override void OnDisabled() => Marks.Value.Remove(this);

    private IReadOnlyList<ModelPart> Meshes() =>
        Owner.Get<MeshRenderer>()?.Mesh is { } mesh ? [new ModelPart(Owner, mesh)] : Owner.Get<ModelRenderer>()?.Parts ?? [];
}
