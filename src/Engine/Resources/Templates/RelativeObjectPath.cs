namespace Engine;

/// <summary>
/// How a component of a template names another object: by the path from its own object, "Bip/Head"; ".." leads to the parent and
/// "." to the object itself.
/// </summary>
internal static class RelativeObjectPath
{
    public static SceneObject? Resolve(SceneObject from, string path) => Resolve(from, path, o => o.Parent, (o, name) => o.Child(name));

    public static TemplateNode? Resolve(TemplateNode from, string path) =>
        Resolve(from, path, n => n.Parent, (n, name) => n.Children.FirstOrDefault(c => c.Name == name));

    private static T? Resolve<T>(T? from, string path, Func<T, T?> parentOf, Func<T, string, T?> childOf) where T : class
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
