namespace Engine;

/// <summary>
/// How a component of a template names another object: by the path from its own object, "Bip/Head"; ".." leads to the parent and
/// "." to the object itself.
/// </summary>
internal static class TreePath
{
    public static SceneObject? Follow(SceneObject from, string path) => Follow(from, path, o => o.Parent, o => o.Children, o => o.Name);

    public static TemplateNode? Follow(TemplateNode from, string path) => Follow(from, path, n => n.Parent, n => n.Children, n => n.Name);

    private static T? Follow<T>(T from, string path, Func<T, T?> parentOf, Func<T, IReadOnlyList<T>> childrenOf, Func<T, string> nameOf) where T : class
    {
        T? found = from;
        foreach (var name in path.Split('/'))
        {
            if (found is null)
                return null;
            if (name == "..")
                found = parentOf(found);
            else if (name != ".")
                found = childrenOf(found).FirstOrDefault(c => nameOf(c) == name);
        }
        return found;
    }
}
