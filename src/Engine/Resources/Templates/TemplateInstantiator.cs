namespace Engine;

/// <summary>
/// Instantiates templates in three passes: all objects, then the members of all components, then their <see cref="Component.OnCreate"/>
/// hooks. References can therefore always be resolved, and hooks can use the other components.
/// </summary>
internal sealed class TemplateInstantiator
{
    private readonly List<(Component Component, TemplateComponent Template)> parts = [];

    public SceneObject Add(TemplateNode node, SceneObject? parent) => Add(node, parent, 1)[0];

    /// <summary>
    /// Creates several instances: first the root objects, then their components type by type. Components of the same type are then adjacent
    /// in memory, which suits fixed steps, as they loop over one type at a time.
    /// </summary>
    public SceneObject[] Add(TemplateNode node, SceneObject? parent, int count)
    {
        var roots = new SceneObject[count];
        for (var i = 0; i < count; i++)
        {
            roots[i] = new SceneObject(node.Name, parent) { Layer = node.Layer, Tag = node.Tag, Active = node.Active };
            roots[i].SetLocal(node.Position, node.Rotation, node.Scale);
        }
        foreach (var template in node.Components)
            foreach (var root in roots)
                Attach(template, root);
        foreach (var root in roots)
            foreach (var child in node.Children)
                Add(child, root);
        return roots;
    }

    public void InitializeComponents()
    {
        foreach (var (component, template) in parts)
            template.SetMembers(component);
        foreach (var (component, _) in parts)
            component.Create();
    }

    private void Attach(TemplateComponent template, SceneObject owner)
    {
        var component = template.Make();
        owner.Attach(component);
        parts.Add((component, template));
    }
}
