namespace Engine;

/// <summary>A tree of objects with components, read from a data file, from which any number of instances are made.</summary>
public sealed class Template : Asset
{
    internal Template(TemplateNode root) => Root = root;

    internal TemplateNode Root { get; }

    /// <summary>
    /// Puts a new instance into the scene, named like the template with "(Clone)" behind it. References inside the tree
    /// lead to the instance's own parts; assets are shared. All creation hooks have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        var build = new TemplateBuild();
        var instance = build.Add(Root, parent);
        instance.Name = Name + "(Clone)";
        build.Finish();
        return instance;
    }
}
