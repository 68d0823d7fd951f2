namespace Engine;

/// <summary>A hierarchy of objects with components, read from a data file, that can be instantiated any number of times.</summary>
public sealed class Template : Asset
{
    internal Template(TemplateNode root) => Root = root;

    internal TemplateNode Root { get; }

    /// <summary>Whether the root object has a component of exactly this class.</summary>
    public bool Has(Type component) => Root.Components.Exists(c => c.Type == component);

    /// <summary>
    /// Creates a copy of the template's objects in the scene, and returns the root object, named after the template with "(Clone)"
    /// appended. References inside the template point to the copy's own objects; assets are shared. All <see cref="Component.OnCreate"/>
    /// hooks have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null) => InstantiateMany(1, parent)[0];

    /// <summary>
    /// Like <see cref="Instantiate"/>, for several copies at once. Their data is close together in memory, so that loops over them are
    /// faster than over copies that were created one by one.
    /// </summary>
    public SceneObject[] InstantiateMany(int count, SceneObject? parent = null)
    {
        var (instantiator, name) = (new TemplateInstantiator(), Name + "(Clone)");
        var instances = instantiator.Add(Root, parent, count);
        foreach (var instance in instances)
            instance.Name = name;
        instantiator.InitializeComponents();
        return instances;
    }
}
