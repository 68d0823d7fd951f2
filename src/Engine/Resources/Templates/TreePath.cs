namespace Engine;

/// <summary>
/// How a component of a template names another object: by the path from its own object, "Bip/Head"; ".." leads to the parent and
/// "." to the object itself.
/// </summary>
internal static class TreePath
{
    public static SceneObject? Follow(SceneObject from, string path) => Follow(from, path, o => o.Parent, (o, name) => o.Child(name));

    public static TemplateNode? Follow(TemplateNode from, string path) =>
        Follow(from, path, n => n.Parent, (n, name) => n.Children.FirstOrDefault(c => c.Name == name));

    private static T? Follow<T>(T? from, string path, Func<T, T?> parentOf, Func<T, string, T?> childOf) where T : class
    {
        foreach (var name in path.Split('/'))
        {
            if (from is null || name == ".")
                continue;
            from = name == ".." ? parentOf(from) : childOf(from, name);
        }
        return from;
    }
}
