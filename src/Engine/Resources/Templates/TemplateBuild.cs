namespace Engine;

/// <summary>
/// Makes objects from templates in three passes: the whole tree, then the members of all components, then their creation hooks.
/// So every reference leads somewhere and every hook finds the others in place.
/// </summary>
internal sealed class TemplateBuild
{
    private readonly List<(Component Component, TemplateComponent Plan, SceneObject Root)> parts = [];

    public SceneObject Add(TemplateNode node, SceneObject? parent, SceneObject? root = null)
    {
        var made = new SceneObject(node.Name, parent) { Layer = node.Layer, Tag = node.Tag, Active = node.Active };
        made.SetLocal(node.Position, node.Rotation, node.Scale);
        if (root is null || node.IsRoot)
            root = made;
        foreach (var plan in node.Components)
        {
            var component = plan.Make();
            made.Attach(component);
            parts.Add((component, plan, root));
        }
        foreach (var child in node.Children)
            Add(child, made, root);
        return made;
    }

    public void Finish()
    {
        foreach (var (component, plan, root) in parts)
            plan.Fill(component, root);
        foreach (var (component, _, _) in parts)
            component.Create();
    }
}
