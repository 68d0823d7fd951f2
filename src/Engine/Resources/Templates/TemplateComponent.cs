namespace Engine;

/// <summary>A component of a template: its class and the members that are set before its creation hook runs.</summary>
internal sealed record TemplateComponent(Type Type, IReadOnlyList<TemplateMember> Members)
{
    public Component Make() => (Component)Activator.CreateInstance(Type)!;

    /// <param name="component">The new component.</param>
    /// <param name="root">The object at which paths inside the tree begin.</param>
    public void Fill(Component component, SceneObject root)
    {
        foreach (var member in Members)
        {
            try
            {
                member.Set(component, root);
            }
            catch (Exception failure)
            {
                Log.Failure($"{member.Name} of {component.Describe()}", failure.InnerException ?? failure);
            }
        }
    }
}
