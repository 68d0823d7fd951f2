namespace Engine;

/// <summary>
/// Makes objects from templates in three passes: the whole tree, then the members of all components, then their creation hooks.
/// So every reference leads somewhere and every hook finds the others in place.
/// </summary>
internal sealed class TemplateBuild
{
    private readonly List<(Component Component, TemplateComponent Plan)> parts = [];

    public SceneObject Add(TemplateNode node, SceneObject? parent)
    {
        var made = AddAlone(node, parent);
        AddChildren(node, made);
        return made;
    }

    /// <summary>The roots are made first, so that they lie side by side in memory: a fixed step visits them and seldom what is below.</summary>
    public SceneObject[] Add(TemplateNode node, SceneObject? parent, int count)
    {
        var roots = new SceneObject[count];
        for (var i = 0; i < count; i++)
            roots[i] = AddAlone(node, parent);
        foreach (var root in roots)
            AddChildren(node, root);
        return roots;
    }

    public void Finish()
    {
        foreach (var (component, plan) in parts)
            plan.Fill(component);
        foreach (var (component, _) in parts)
            component.Create();
    }

    private SceneObject AddAlone(TemplateNode node, SceneObject? parent)
    {
        var made = new SceneObject(node.Name, parent) { Layer = node.Layer, Tag = node.Tag, Active = node.Active };
        made.SetLocal(node.Position, node.Rotation, node.Scale);
        foreach (var plan in node.Components)
        {
            var component = plan.Make();
            made.Attach(component);
            parts.Add((component, plan));
        }
        return made;
    }

    private void AddChildren(TemplateNode node, SceneObject made)
    {
        foreach (var child in node.Children)
            Add(child, made);
    }
}
