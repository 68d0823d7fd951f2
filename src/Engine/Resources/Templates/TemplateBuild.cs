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
        var made = new SceneObject(node.Name, parent) { Layer = node.Layer, Tag = node.Tag, Active = node.Active };
        made.SetLocal(node.Position, node.Rotation, node.Scale);
        foreach (var plan in node.Components)
        {
            var component = plan.Make();
            made.Attach(component);
            parts.Add((component, plan));
        }
        foreach (var child in node.Children)
            Add(child, made);
        return made;
    }

    public void Finish()
    {
        foreach (var (component, plan) in parts)
            plan.Fill(component);
        foreach (var (component, _) in parts)
            component.Create();
    }
}
