namespace Engine;

/// <summary>The initial objects of a scene, with its ambient light, sky and fog.</summary>
public sealed class Scene : Asset
{
    private readonly TemplateNode[] roots;

    internal Scene(SceneEnvironment environment, TemplateNode[] roots) => (Environment, this.roots) = (environment, roots);

    public SceneEnvironment Environment { get; }

    /// <summary>Creates all objects in the running game. Their <see cref="Component.OnCreate"/> hooks have run when this returns.</summary>
    internal void Instantiate()
    {
        var instantiation = new TemplateInstantiation();
        foreach (var root in roots)
            instantiation.Add(root, parent: null);
        instantiation.InitializeComponents();
    }
}
