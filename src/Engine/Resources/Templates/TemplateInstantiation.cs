namespace Engine;

/// <summary>
/// Makes objects from templates in three passes: the whole tree, then the members of all components, then their creation hooks.
/// So every reference leads somewhere and every hook finds the others in place.
/// </summary>
internal sealed class TemplateInstantiation
{
    private readonly List<(Component Component, TemplateComponent Plan)> parts = [];

    public SceneObject Add(TemplateNode node, SceneObject? parent) => Add(node, parent, 1)[0];

    /// <summary>
    /// The roots are made first, and then their components kind by kind, so that like lies beside like in memory: a fixed step goes over
    /// the places or the animators of all, and seldom over the rest.
    /// </summary>
    public SceneObject[] Add(TemplateNode node, SceneObject? parent, int count)
    {
        var roots = new SceneObject[count];
        for (var i = 0; i < count; i++)
        {
            roots[i] = new SceneObject(node.Name, parent) { Layer = node.Layer, Tag = node.Tag, Active = node.Active };
            roots[i].SetLocal(node.Position, node.Rotation, node.Scale);
        }
        foreach (var plan in node.Components)
            foreach (var root in roots)
                Attach(plan, root);
        foreach (var root in roots)
            foreach (var child in node.Children)
                Add(child, root);
        return roots;
    }

    public void FillComponents()
    {
        foreach (var (component, plan) in parts)
            plan.Fill(component);
        foreach (var (component, _) in parts)
            component.Create();
    }

    private void Attach(TemplateComponent plan, SceneObject owner)
    {
        var component = plan.Make();
        owner.Attach(component);
        parts.Add((component, plan));
    }
}
