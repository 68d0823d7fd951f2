namespace Engine;

/// <summary>The initial objects of a scene, with its ambient light, sky and fog.</summary>
public sealed class SceneAsset : Asset
{
    private readonly TemplateNode[] roots;

    internal SceneAsset(SceneEnvironment environment, TemplateNode[] roots) => (Environment, this.roots) = (environment, roots);

    public SceneEnvironment Environment { get; }

    /// <summary>
    /// Creates all objects of the scene in the running game, and calls the <see cref="Component.OnCreate"/> hooks of their components.
    /// </summary>
    internal void Instantiate()
    {
        var instantiator = new TemplateInstantiator();
        foreach (var root in roots)
            instantiator.Add(root, parent: null);
        instantiator.InitializeComponents();
    }
}
