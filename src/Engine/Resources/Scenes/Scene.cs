namespace Engine;

/// <summary>The objects with which a scene begins, and how it looks.</summary>
public sealed class Scene : Asset
{
    private readonly TemplateNode[] roots;

    internal Scene(SceneLook look, TemplateNode[] roots) => (Look, this.roots) = (look, roots);

    public SceneLook Look { get; }

    /// <summary>Puts all objects into the running game; their creation hooks have run when this returns.</summary>
    internal void Place()
    {
        var build = new TemplateBuild();
        foreach (var root in roots)
            build.Add(root, parent: null);
        build.Finish();
    }
}
