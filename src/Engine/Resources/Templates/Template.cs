namespace Engine;

/// <summary>A tree of objects with components, read from a data file, from which any number of instances are made.</summary>
public sealed class Template : Asset
{
    internal Template(TemplateNode root) => Root = root;

    internal TemplateNode Root { get; }

    /// <summary>Whether its root has a component of this class.</summary>
    public bool Has(Type component) => Root.Components.Exists(c => c.Type == component);

    /// <summary>
    /// Puts a new instance into the scene, named like the template with "(Clone)" behind it. References inside the tree
    /// lead to the instance's own parts; assets are shared. All creation hooks have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null) => InstantiateMany(1, parent)[0];

    /// <summary>Instances that are made together are quicker to go over than as many made one by one.</summary>
    public SceneObject[] InstantiateMany(int count, SceneObject? parent = null)
    {
        var (instantiation, name) = (new TemplateInstantiation(), Name + "(Clone)");
        var instances = instantiation.Add(Root, parent, count);
        foreach (var instance in instances)
            instance.Name = name;
        instantiation.FillComponents();
        return instances;
    }
}
