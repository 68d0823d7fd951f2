namespace Engine;

/// <summary>A tree of objects with components, read from a data file, from which any number of instances are made.</summary>
public sealed class Template : Asset
{
    internal Template()
    {
    }

    /// <summary>
    /// Puts a new instance into the scene, named like the template with "(Clone)" behind it. References inside the tree
    /// lead to the instance's own parts; assets are shared. All creation hooks have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null) => throw new NotImplementedException();
}
