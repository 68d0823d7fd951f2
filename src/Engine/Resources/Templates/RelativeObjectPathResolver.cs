namespace Engine;

/// <summary>
/// Resolves references between objects of a template: paths relative to the object that contains the reference, such as "Bip/Head". ".." is
/// the parent and "." the object itself.
/// </summary>
internal static class RelativeObjectPathResolver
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
