namespace Engine;

/// <summary>A hierarchy of objects with components, read from a data file, that can be instantiated any number of times.</summary>
public sealed class Template : Asset
{
    internal Template(TemplateNode root) => Root = root;

    internal TemplateNode Root { get; }

    /// <summary>Whether the root object has a component of exactly this class.</summary>
    public bool Has(Type component) => Root.Components.Exists(c => c.Type == component);

    /// <summary>
    /// Creates an instance in the scene, named after the template with "(Clone)" appended. References inside the template point to the
    /// instance's own objects; assets are shared. All <see cref="Component.OnCreate"/> hooks have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null) => InstantiateMany(1, parent)[0];

    /// <summary>
    /// Creates several instances whose data is close together in memory, which makes loops over them faster than over instances created one
    /// by one.
    /// </summary>
    public SceneObject[] InstantiateMany(int count, SceneObject? parent = null)
    {
        var (instantiation, name) = (new TemplateInstantiation(), Name + "(Clone)");
        var instances = instantiation.Add(Root, parent, count);
        foreach (var instance in instances)
            instance.Name = name;
        instantiation.InitializeComponents();
        return instances;
    }
}
