namespace Engine;

/// <summary>The objects with which a scene begins, and how it looks.</summary>
public sealed class Scene : Asset
{
    private readonly TemplateNode[] roots;

    internal Scene(SceneEnvironment environment, TemplateNode[] roots) => (Look, this.roots) = (environment, roots);

    public SceneEnvironment Look { get; }

    /// <summary>Puts all objects into the running game; their creation hooks have run when this returns.</summary>
    internal void Place()
    {
        var instantiation = new TemplateInstantiation();
        foreach (var root in roots)
            instantiation.Add(root, parent: null);
        instantiation.FillComponents();
    }
}
